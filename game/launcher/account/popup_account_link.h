// Links the game account to the publisher's sign-in channels, and unlinks it.
#pragma once
#include "game/app/core/callback.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class PopupAccountLink : public Popup {
    POPUP(PopupAccountLink, ACCOUNT_LINK)
  public:
    // Shows the channels' states. The action, if any, runs after every result and when the popup closes.
    void Init(Callback backAction);
    void OnBackKeyPress() override;

    // Takes a channel's result: whether the account is linked to it now.
    void AccountLinkCB(int channelCode, bool isConnected);
    // Shows whether the account is linked to the game centre.
    void CheckGameCenterAuthenticated();

  private:
    // The buttons of one channel: the first connects it, the second disconnects it.
    struct ChannelButtons {
        Ref<Button> off, on;
    };

    void OnStart() override;
    ChannelButtons ButtonsOf(const std::string& channelName) const;
    void ShowChannelState(const std::string& channelName, bool isConnected);
    void AccountLinkButtonStatus(int channelCode, bool isConnected);
    Async<> OnChannelButton(int channelCode, bool connect);
    Async<> ChangeChannel(int channelCode, bool connect);
    Async<> OnEmailSetting();
    Async<> OnClose();

    Ref<Button> BtnClose, EmailSettingObject;
    Ref<Object> BtnConnectChannelRootObject, titleObject;
    Callback backAction;
};

} // namespace game
