#include "game/data/resources/resource_manager.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"

namespace game {
using enum ButtonLayOutType;
using enum POPUP_TYPE;

Ref<BasePopup> StandardPopups::ShowOneButton(std::string MsgID, std::string btn1Text, POPUP_TYPE ePopupType, bool isOnScreenTop,
                                             std::string MsgID2) {
    Ref<BasePopup> popup = CPopupManager::SetPopupUI<BasePopup>(ePopupType, isOnScreenTop ? PopupPlace::Errors : PopupPlace::Popups);
    if (!popup) return {};
    popup->SetMsg(MsgID, MsgID2);
    if (isOnScreenTop) popup->SetHost("members/error");
    popup->m_ButtonLayOut->SetLayOutType(ONE);
    popup->m_ButtonLayOut->SetButtonText(btn1Text);
    return popup;
}

Ref<BasePopup> StandardPopups::ShowTwoButton(std::string MsgID, std::string btn2Text, std::string btn3Text, POPUP_TYPE ePopupType,
                                             bool isOnScreenTop) {
    Ref<BasePopup> popup = ShowOneButton(MsgID, "", ePopupType, isOnScreenTop);
    if (!popup) return {};
    if (!isOnScreenTop) popup->SetHost("members/question");
    popup->m_ButtonLayOut->SetLayOutType(TWO);
    popup->m_ButtonLayOut->SetButtonText("", btn2Text, btn3Text);
    return popup;
}

Ref<BasePopup> StandardPopups::TutorialSkipPopup(std::string MsgID, std::string btn2Text, std::string btn3Text) {
    if (CPopupManager::FindShowPopup(TUTORIAL_SKIP)) return {};
    return ShowTwoButton(MsgID, btn2Text, btn3Text, TUTORIAL_SKIP);
}

Ref<BasePopup> StandardPopups::Alert(std::string msg, std::string btn, std::string title, POPUP_TYPE ePopupType, bool isOnScreenTop,
                                     std::string msg2) {
    Ref<BasePopup> popup = ShowOneButton(msg, btn, ePopupType, isOnScreenTop, msg2);
    if (popup) popup->SetTitle(title);
    return popup;
}

Ref<BasePopup> StandardPopups::CaptureAlert(std::string msg) {
    return ShowOneButton(msg, "Common_OK", CAPTURE_ALERT, CPopupManager::HasMobileNoti()); // above an announced phone event
}

Ref<BasePopup> StandardPopups::ShowTitleNotice(std::string titleID, std::string MsgID, ButtonLayOutType btnType, std::string btn1Text,
                                               std::string btn2Text, bool IsScreenTop) {
    Ref<BasePopup> popup = btnType == ONE ? ShowOneButton(MsgID, btn1Text, BASE_POPUP, IsScreenTop)
                                          : ShowTwoButton(MsgID, btn1Text, btn2Text, BASE_POPUP, IsScreenTop);
    if (popup) popup->SetTitle(titleID);
    return popup;
}

static Async<> Ask(Ref<BasePopup> popup, std::string title) {
    if (!popup) co_await End(); // The failure has been logged, and there is no answer.
    popup->SetTitle(title);
    if (!co_await popup->Confirmed()) throw UserCancelException();
}

Async<> StandardPopups::AlertAsObservable(std::string msg, std::string btn1Text, std::string title, POPUP_TYPE ePopupType,
                                          bool isOnScreenTop) {
    Ref<BasePopup> notice = Alert(msg, btn1Text, title, ePopupType, isOnScreenTop);
    if (!notice) co_await End();
    co_await notice->Answer(); // A notice cannot be refused.
}

Async<Ref<BasePopup>> StandardPopups::ShowOneButtonAsObservable(std::string MsgID, std::string btn1Text) {
    Ref<BasePopup> popup = ShowOneButton(MsgID, btn1Text);
    if (!popup) co_await End();
    co_await popup->WaitForButton();
    co_return popup;
}

Async<> StandardPopups::ConfirmAsObservable(std::string msg, std::string title, std::string btn1Text, std::string btn2Text) {
    co_await Ask(ShowTwoButton(msg, btn1Text, btn2Text), title);
}

Async<> StandardPopups::ConfirmWithMessageDataAsObservable(std::string title, StringData messageData, std::string btn1Text,
                                                           std::string btn2Text) {
    return ConfirmAsObservable(CResourceManager::GetString(messageData), title, btn1Text, btn2Text);
}

Async<> StandardPopups::ConfirmCallCancelWhenBackKeyPressedAsObservable(std::string msg, std::string title, std::string btn1Text,
                                                                        std::string btn2Text) {
    co_await Ask(ShowTwoButton(msg, btn1Text, btn2Text, CONFIRM_CALL_CANCEL_CALLBACK_WHEN_BACK_KEY_PRESSED), title);
}

Async<> StandardPopups::ShowPausePopup(std::string msg, std::string title, std::string btn1Text, std::string btn2Text) {
    Ref<BasePopup> popup = btn2Text.empty() ? ShowOneButton(msg, btn1Text) : ShowTwoButton(msg, btn1Text, btn2Text);
    if (popup) popup->PopupType = PAUSE;
    co_await Ask(popup, title);
}

} // namespace game
