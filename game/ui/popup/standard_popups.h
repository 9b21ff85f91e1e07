// Notices and questions. Each text is a string key, or else shows as it is. An awaited question throws UserCancelException if the player
// refuses it by its button or the back key. The default popup type is BASE_POPUP.
#pragma once
#include "game/ui/popup/popup.h"
#include "game/ui/popup/popup_button_layout.h"

namespace game {

class BasePopup;
struct StringData;

struct StandardPopups {
    // Awaiting the popup's Answer is optional. With isOnScreenTop it lies above the loading screen, which does not close it.
    static Ref<BasePopup> ShowOneButton(std::string MsgID, std::string btn1Text, POPUP_TYPE ePopupType = {}, bool isOnScreenTop = false,
                                        std::string MsgID2 = "");
    static Ref<BasePopup> ShowTwoButton(std::string MsgID, std::string btn2Text, std::string btn3Text, POPUP_TYPE ePopupType = {},
                                        bool isOnScreenTop = false);
    // Asks like ShowTwoButton under a popup type of its own, so that a search for BASE_POPUP does not find it.
    static Ref<BasePopup> ShowTwoButtonCallCancelCallbackWhenBackKeyProcess(std::string MsgID, std::string btn2Text, std::string btn3Text);
    // Asks whether to give something up, as the title says. The other button continues.
    static Ref<BasePopup> AskToGiveUp(std::string MsgID, std::string title);
    // Returns null if the skip question is open already.
    static Ref<BasePopup> TutorialSkipPopup(std::string MsgID, std::string btn2Text, std::string btn3Text);
    static Ref<BasePopup> Alert(std::string msg, std::string btn = "Common_OK", std::string title = "", POPUP_TYPE ePopupType = {},
                                bool isOnScreenTop = false, std::string msg2 = "");
    static Ref<BasePopup> CaptureAlert(std::string msg);
    static Ref<BasePopup> ShowTitleNotice(std::string titleID, std::string MsgID, ButtonLayOutType btnType, std::string btn1Text,
                                          std::string btn2Text = "", bool IsScreenTop = false);

    static Async<> AlertAsObservable(std::string msg, std::string btn1Text = "Common_OK", std::string title = "",
                                     POPUP_TYPE ePopupType = {}, bool isOnScreenTop = false);
    // Ends when the button is pressed, and returns the popup, which is still open: the caller closes it.
    static Async<Ref<BasePopup>> ShowOneButtonAsObservable(std::string MsgID, std::string btn1Text);
    static Async<> ConfirmAsObservable(std::string msg, std::string title = "", std::string btn1Text = "Common_Cancel",
                                       std::string btn2Text = "Common_Ok");
    static Async<> ConfirmWithMessageDataAsObservable(std::string title, StringData messageData, std::string btn1Text,
                                                      std::string btn2Text);
    static Async<> ConfirmCallCancelWhenBackKeyPressedAsObservable(std::string msg, std::string title, std::string btn1Text,
                                                                   std::string btn2Text);
    // The first button quits and the second continues, as does the back key. Without a second text, the only button continues.
    static Async<> ShowPausePopup(std::string msg, std::string title, std::string btn1Text, std::string btn2Text = "");
};

} // namespace game
