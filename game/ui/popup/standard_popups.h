// Notices and questions. All texts are string keys; one that is none shows as it is. The questions end when the player agrees
// and throw UserCancelException when he refuses, by the button or the back key.
#pragma once
#include "game/ui/popup/popup_button_layout.h"
#include "game/ui/popup/popup_type.h"

namespace game {

class BasePopup;
struct StringData;

struct StandardPopups {
    // To be awaited with Answer, or not at all. On screen top: above the loading indicators, which do not close it either.
    static Ref<BasePopup> ShowOneButton(std::string MsgID, std::string btn1Text, POPUP_TYPE ePopupType = POPUP_TYPE::BASE_POPUP,
                                        bool isOnScreenTop = false, std::string MsgID2 = "");
    static Ref<BasePopup> ShowTwoButton(std::string MsgID, std::string btn2Text, std::string btn3Text,
                                        POPUP_TYPE ePopupType = POPUP_TYPE::BASE_POPUP, bool isOnScreenTop = false);
    static Ref<BasePopup> TutorialSkipPopup(std::string MsgID, std::string btn2Text, std::string btn3Text); // none: one is open
    static Ref<BasePopup> Alert(std::string msg, std::string btn = "Common_OK", std::string title = "",
                                POPUP_TYPE ePopupType = POPUP_TYPE::BASE_POPUP, bool isOnScreenTop = false, std::string msg2 = "");
    static Ref<BasePopup> CaptureAlert(std::string msg);
    static Ref<BasePopup> ShowTitleNotice(std::string titleID, std::string MsgID, ButtonLayOutType btnType, std::string btn1Text,
                                          std::string btn2Text = "", bool IsScreenTop = false);

    static Async<> AlertAsObservable(std::string msg, std::string btn1Text = "Common_OK", std::string title = "",
                                     POPUP_TYPE ePopupType = POPUP_TYPE::BASE_POPUP, bool isOnScreenTop = false);
    // Ends when the button is pressed, and returns the popup, which is still open: the caller closes it.
    static Async<Ref<BasePopup>> ShowOneButtonAsObservable(std::string MsgID, std::string btn1Text);
    static Async<> ConfirmAsObservable(std::string msg, std::string title = "", std::string btn1Text = "Common_Cancel",
                                       std::string btn2Text = "Common_Ok");
    static Async<> ConfirmWithMessageDataAsObservable(std::string title, StringData messageData, std::string btn1Text,
                                                      std::string btn2Text);
    static Async<> ConfirmCallCancelWhenBackKeyPressedAsObservable(std::string msg, std::string title, std::string btn1Text,
                                                                   std::string btn2Text); // no BASE_POPUP, for who looks for those
    static Async<> ShowPausePopup(std::string msg, std::string title, std::string btn1Text, std::string btn2Text = ""); // back: goes on
};

} // namespace game
