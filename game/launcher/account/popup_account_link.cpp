/*
 * Connects each listed sign-in channel's pair of buttons to one result handler, which redraws the
 * pair and tells the opener. Init must run before a result arrives, because it fills the channel
 * map and stores the action that results and closing both call. The game centre has its own pair,
 * which is switched from a separate state and is not in the map.
 */
#include "game/launcher/account/popup_account_link.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "game/launcher/login/auth_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/quests/achievement_manager.h"
#include "game/sdk/session/channels.h"
#include "game/settings/screens/option_account_ui.h"
#include "game/ui/canvas/network_loading.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupAccountLink::Kind = POPUP_TYPE::ACCOUNT_LINK;
DESCRIBE(PopupAccountLink, Popup, FIELD(BtnClose, "Box/BtnClose"), FIELD(BtnConnectChannelRootObject, "Box/Btn"),
         FIELD(EmailSettingObject, "Box/Btn/emailOn/SettingBtn"));

namespace {

// A button ignores further taps for this many seconds.
constexpr double RepeatPause = 1;

// A channel's buttons are called by this name with "Off" and "On".
struct Channel {
    const char* name;
    int code;
};

constexpr Channel Channels[] = {{"GooglePlay", CorvaneS::Google::CHANNEL_CODE},
                                {"email", CorvaneS::EmailAuth::CHANNEL_CODE},
                                {"Facebook", CorvaneS::Facebook::CHANNEL_CODE},
                                {"Twitter", CorvaneS::Twitter::CHANNEL_CODE}};

} // namespace

void PopupAccountLink::Init(Callback action) {
    backAction = action;
    // A second Init replaces the action but keeps the buttons made the first time, as try_emplace
    // leaves an existing code alone.
    for (auto [name, code] : Channels)
        channels.try_emplace(code, code, ButtonOf(name, "Off"), ButtonOf(name, "On"),
                             [this](int changed, bool isConnected) { AccountLinkCB(changed, isConnected); });
    EmailSettingObject->Bind(this, &Self::OnEmailSetting);
}

void PopupAccountLink::OnStart() { BtnClose->Bind(this, &Self::OnClose, ShortRest); }

// The name and state are joined without a separator, so "email" and "On" find the child "emailOn";
// the spelling must match the layout.
Ref<Button> PopupAccountLink::ButtonOf(const char* channelName, const char* state) const {
    return BtnConnectChannelRootObject->Find(Format("{0}{1}", channelName, state))->Get<Button>();
}

void PopupAccountLink::AccountLinkCB(int channelCode, bool isConnected) {
    // A code without buttons here still runs the action, and if it is linked its achievements are
    // sent.
    if (auto buttons = channels.find(channelCode); buttons != channels.end()) buttons->second.Show(isConnected);
    backAction();
    if (isConnected) CAchievementManager::SetAchieveDataToLeaderBoard(channelCode);
}

Async<> PopupAccountLink::OnEmailSetting() {
    double pressed = Time::Real();
    {
        NetworkLoading loading;
        co_await CCorvaneSDK::SettingEmailAccount();
    }
    co_await RealSeconds(pressed + RepeatPause - Time::Real());
}

void PopupAccountLink::CheckGameCenterAuthenticated() {
    bool isAuthenticated = OptionAccountUI::returnGameCenterState();
    ButtonOf("GameCenter", "Off")->SetActive(!isAuthenticated);
    ButtonOf("GameCenter", "On")->SetActive(isAuthenticated);
}

void PopupAccountLink::OnClose() {
    // While a sign-in is under way the tap is dropped, so the popup stays to receive the result.
    if (CAuthManager::IsConnecting()) return;
    Close();
    backAction();
}

void PopupAccountLink::OnBackKeyPress() {
    Close();
    backAction();
}

} // namespace game
