/*
 * Asks a question with up to three answers, each button closing the popup with its own value. Init
 * wires the buttons and decides whether the second choice is offered. The title, the info text and
 * the close button are optional, so they are tested before use.
 */
#include "game/patch/screens/popup_data_down.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupDataDown::Kind = POPUP_TYPE::DATA_DAOWNLOAD;
DESCRIBE(PopupDataDown, Popup, FIELD(BtnData, "Box/ButtonLayout/Btn01/Btn01"), FIELD(BtnAll, "Box/ButtonLayout/Btn01/Btn02"),
         FIELD(aboutNeeded, "Box/ButtonLayout/Btn01/AboutNeeded"), FIELD(aboutAll, "Box/ButtonLayout/Btn01/AboutAll"),
         FIELD(BtnNot, "Box/ButtonLayout/Btn01/Btn03"), FIELD(BtnClose, "Box/Title02/CloseBtn", Optional),
         FIELD(TxtTitle, "Box/Title02/Text", Optional), FIELD(TextInfo, "Box/String2/Text", Optional));

void PopupDataDown::Init(const std::string& text1, const std::string& text2, const std::string& text3) {
    BindAnswer(BtnData, text1, FirstButton);
    BindAnswer(BtnAll, text2, SecondButton);
    BindAnswer(BtnNot, text3, ThirdButton);
    bool hasChoice = !text2.empty();
    // The captions explain how two choices differ, so they are hidden together with the second
    // button.
    BtnAll->SetActive(hasChoice);
    aboutNeeded->SetActive(hasChoice);
    aboutAll->SetActive(hasChoice);
    // Closing goes through the back key's handler, so both give ThirdButton.
    if (BtnClose) BtnClose->Bind(this, &Self::OnBackKeyPress);
}

void PopupDataDown::BindAnswer(Ref<Button> button, const std::string& text, PopupButton answer) {
    button->Find<Text>("Text")->SetText(text);
    button->Bind(this, [this, answer] { Close(answer); });
}

void PopupDataDown::SetTitle(const std::string& text) {
    if (TxtTitle) TxtTitle->SetText(text);
}

void PopupDataDown::SetInfo(const std::string& text) {
    if (!TextInfo) return;
    TextInfo->SetText(text);
    // An empty text hides the parent as well, so that no empty box remains.
    TextInfo->GetObject().Parent().SetActive(!text.empty());
}

} // namespace game
