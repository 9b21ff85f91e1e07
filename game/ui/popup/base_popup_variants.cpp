/*
 * Registers the forms of the standard popup and holds the few behaviours that differ from
 * BasePopup: the back key of a question, the close button of an alert and the labels of a title
 * notice.
 */
#include "game/ui/popup/base_popup_variants.h"
#include "engine/core/describe.h"
#include "game/ui/popup/popup_type.h"

namespace game {

DESCRIBE(PopupBaseOneButton, BasePopup);
DESCRIBE(PopupBaseTwoButton, BasePopup);
DESCRIBE(PopupGiveUp, BasePopup);
DESCRIBE(PopupBaseThreeButton, BasePopup);
DESCRIBE(PopupAlert, BasePopup);
DESCRIBE(PopupTitleNotice, BasePopup);

// ThirdButton is the accepting one in a two-button layout, so on the pause popup the back key
// counts as a yes.
PopupButton PopupBaseTwoButton::BackKeyButton() const { return PopupType == POPUP_TYPE::PAUSE ? ThirdButton : SecondButton; }

void PopupAlert::SetCloseButton() { SetButton1("Common_OK"); }

void PopupTitleNotice::SetTitleNotice(std::string titleID, ButtonLayOutType btnType, std::string btn1Text, std::string btn2Text) {
    SetTitle(titleID);
    SetButtonLayoutType(btnType);
    // The two-button layout uses buttons 2 and 3, so the first label is left empty and both texts
    // move up by one. With one button, btn2Text is ignored.
    if (btnType == ButtonLayOutType::ONE) m_ButtonLayOut->SetButtonText(btn1Text);
    else m_ButtonLayOut->SetButtonText("", btn1Text, btn2Text);
}

} // namespace game
