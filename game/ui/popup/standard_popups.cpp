/*
 * Opens the stock message and question popups, and turns their answers into the outcome of a
 * coroutine. The openers get their popup from OpenForm, which picks the layer and sets the
 * message, and then add host, title and labels; they return null if nothing opened. The awaiting
 * methods build on these openers. A question finishes normally if the player accepts and throws
 * UserCancelException if not, while a notice finishes with whatever answer closes it.
 */
#include "game/data/resources/resource_manager.h"
#include "game/ui/popup/base_popup_variants.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {
using enum ButtonLayOutType;
using enum POPUP_TYPE;

constexpr const char* ErrorHost = "members/error";
constexpr const char* QuestionHost = "members/question";

// Opens one form of the standard popup with its message. Returns null if the type has no layout.
template <class Form> static Ref<Form> OpenForm(POPUP_TYPE type, bool isOnScreenTop, std::string message, std::string message2 = "") {
    Ref<Form> popup = CPopupManager::SetPopupUI<Form>(type, isOnScreenTop ? PopupPlace::Errors : PopupPlace::Popups);
    // It is also null while the game has no static canvas, and so no layer to hold the popup.
    if (!popup) return {};
    popup->SetMsg(message, message2);
    if (isOnScreenTop) popup->SetHost(ErrorHost);
    return popup;
}

Ref<BasePopup> StandardPopups::ShowOneButton(std::string MsgID, std::string btn1Text, POPUP_TYPE ePopupType, bool isOnScreenTop,
                                             std::string MsgID2) {
    auto popup = OpenForm<PopupBaseOneButton>(ePopupType, isOnScreenTop, MsgID, MsgID2);
    if (!popup) return {};
    popup->Init();
    popup->SetButton1(btn1Text);
    return popup;
}

Ref<BasePopup> StandardPopups::ShowTwoButton(std::string MsgID, std::string btn2Text, std::string btn3Text, POPUP_TYPE ePopupType,
                                             bool isOnScreenTop) {
    auto popup = OpenForm<PopupBaseTwoButton>(ePopupType, isOnScreenTop, MsgID);
    if (!popup) return {};
    // On the error layer OpenForm has already set ErrorHost, so the question host is only for the
    // ordinary layer.
    if (!isOnScreenTop) popup->SetHost(QuestionHost);
    popup->Init();
    popup->SetButton2(btn2Text);
    popup->SetButton3(btn3Text);
    return popup;
}

Ref<BasePopup> StandardPopups::ShowTwoButtonCallCancelCallbackWhenBackKeyProcess(std::string MsgID, std::string btn2Text,
                                                                                 std::string btn3Text) {
    // Only the type differs from a plain question. It selects the layout and is what FindShowPopup
    // will match.
    return ShowTwoButton(MsgID, btn2Text, btn3Text, CONFIRM_CALL_CANCEL_CALLBACK_WHEN_BACK_KEY_PRESSED);
}

Ref<BasePopup> StandardPopups::AskToGiveUp(std::string MsgID, std::string title) {
    auto popup = OpenForm<PopupGiveUp>(BASE_POPUP, false, MsgID);
    if (!popup) return {};
    popup->SetHost(QuestionHost);
    popup->Init();
    popup->SetTitle(title);
    // The title key serves twice, as the heading and as the label of the second button.
    popup->SetButton2(title);
    popup->SetButton3("Common_Continue");
    return popup;
}

Ref<BasePopup> StandardPopups::TutorialSkipPopup(std::string MsgID, std::string btn2Text, std::string btn3Text) {
    // While one is on the stack, a second request gets null, so here null does not have to mean
    // that opening failed.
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
    // The error layer lies above the phone's, so the alert goes there while a phone notification
    // shows, and otherwise among the ordinary popups.
    bool isAbovePhonePopup = CPopupManager::HasMobileNoti();
    auto popup = OpenForm<PopupAlert>(CAPTURE_ALERT, isAbovePhonePopup, msg);
    if (!popup) return {};
    popup->Init();
    popup->SetCloseButton();
    return popup;
}

Ref<BasePopup> StandardPopups::ShowTitleNotice(std::string titleID, std::string MsgID, ButtonLayOutType btnType, std::string btn1Text,
                                               std::string btn2Text, bool IsScreenTop) {
    auto popup = OpenForm<PopupTitleNotice>(BASE_POPUP, IsScreenTop, MsgID);
    if (!popup) return {};
    // A notice with one button asks nothing, so it gets no question host.
    if (btnType != ONE && !IsScreenTop) popup->SetHost(QuestionHost);
    popup->SetTitleNotice(titleID, btnType, btn1Text, btn2Text);
    return popup;
}

static Async<> Ask(Ref<BasePopup> popup, std::string title) {
    if (!popup) co_await End(); // The failure has been logged, and there is no answer.
    popup->SetTitle(title);
    // A refusal leaves as an exception, so what follows a caller's co_await runs only after
    // acceptance. If something else removes the popup, the coroutine is cancelled inside Confirmed
    // and this throw is not reached.
    if (!co_await popup->Confirmed()) throw UserCancelException();
}

Async<> StandardPopups::AlertAsObservable(std::string msg, std::string btn1Text, std::string title, POPUP_TYPE ePopupType,
                                          bool isOnScreenTop) {
    Ref<BasePopup> notice = Alert(msg, btn1Text, title, ePopupType, isOnScreenTop);
    // The next line uses the popup unchecked, as Ask does, and so relies on End not returning
    // here.
    if (!notice) co_await End();
    co_await notice->Answer(); // A notice cannot be refused.
}

Async<Ref<BasePopup>> StandardPopups::ShowOneButtonAsObservable(std::string MsgID, std::string btn1Text) {
    Ref<BasePopup> popup = ShowOneButton(MsgID, btn1Text);
    if (!popup) co_await End();
    co_await popup->WaitForButton();
    // The caller gets the popup itself, not an answer, and can go on using the handle.
    co_return popup;
}

Async<> StandardPopups::ConfirmAsObservable(std::string msg, std::string title, std::string btn1Text, std::string btn2Text) {
    // The labels shift by one place: btn1Text goes to the second button, which refuses, and
    // btn2Text to the third, which accepts. Swapping them would turn a yes into a cancel.
    co_await Ask(ShowTwoButton(msg, btn1Text, btn2Text), title);
}

Async<> StandardPopups::ConfirmWithMessageDataAsObservable(std::string title, StringData messageData, std::string btn1Text,
                                                           std::string btn2Text) {
    // The message is made into finished text here, and travels on where the other callers may pass
    // a string key.
    return ConfirmAsObservable(CResourceManager::GetString(messageData), title, btn1Text, btn2Text);
}

Async<> StandardPopups::ConfirmCallCancelWhenBackKeyPressedAsObservable(std::string msg, std::string title, std::string btn1Text,
                                                                        std::string btn2Text) {
    co_await Ask(ShowTwoButtonCallCancelCallbackWhenBackKeyProcess(msg, btn1Text, btn2Text), title);
}

Async<> StandardPopups::ShowPausePopup(std::string msg, std::string title, std::string btn1Text, std::string btn2Text) {
    // If btn2Text is empty, btn1Text labels the only button. Otherwise btn1Text labels the second
    // button and btn2Text the third.
    Ref<BasePopup> popup = btn2Text.empty() ? ShowOneButton(msg, btn1Text) : ShowTwoButton(msg, btn1Text, btn2Text);
    // The opener stored the type whose layout it loaded. Replacing it before the wait lets
    // FindShowPopup and RemovePopupType find this popup as PAUSE while it is open; the layout
    // stays the same.
    if (popup) popup->PopupType = PAUSE;
    co_await Ask(popup, title);
}

} // namespace game
