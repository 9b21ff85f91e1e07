// Links the game account to the publisher's sign-in channels, and unlinks it.
#pragma once
#include "game/app/core/callback.h"
#include "game/settings/channel_buttons.h"
#include "game/ui/popup/popup.h"
#include <map>

namespace engine {
class Button;
} // namespace engine

namespace game {

class PopupAccountLink : public Popup {
    POPUP(PopupAccountLink)
  public:
    // Shows the channels' states. The action, if any, runs after every result and when the popup closes.
    void Init(Callback backAction);
    void OnBackKeyPress() override;

    // Takes a channel's result: whether the account is linked to it now.
    void AccountLinkCB(int channelCode, bool isConnected);
    // Shows whether the account is linked to the game centre.
    void CheckGameCenterAuthenticated();

  private:
    void OnStart() override;
    Ref<Button> ButtonOf(const char* channelName, const char* state) const;
    Async<> OnEmailSetting();
    void OnClose();

    Ref<Button> BtnClose, EmailSettingObject;
    Ref<Object> BtnConnectChannelRootObject;
    Callback backAction;
    std::map<int, ChannelButtons> channels; // by channel code
};

} // namespace game
