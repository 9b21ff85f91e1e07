#include "game/launcher/account/popup_account_link.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/launcher/login/auth_manager.h"
#include "game/media/sound_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/quests/achievement_manager.h"
#include "game/sdk/session/channels.h"
#include "game/sdk/session/session.h"
#include "game/ui/canvas/network_loading.h"
#include "game/ui/widgets/tap_pause.h"

namespace game {

DESCRIBE(PopupAccountLink, Popup, FIELD(BtnClose, "Box/BtnClose"), FIELD(BtnConnectChannelRootObject, "Box/Btn"),
         FIELD(EmailSettingObject, "Box/Btn/emailOn/SettingBtn"), FIELD(titleObject, "Box/Title"));

namespace {

// A button ignores further taps for this many seconds.
constexpr double RepeatPause = 1;
constexpr int NoButtonAction = -1;

struct Channel {
    // Its buttons are called by this name with "Off" and "On".
    const char* name;
    const char *offKey, *onKey;
    int code;
};

constexpr Channel Channels[] = {
    {"GooglePlay", "GooglePlay_NotConnect", "GooglePlay_Connect", CorvaneS::Google::CHANNEL_CODE},
    {"email", "Email_NotConnect", "Email_Connect", CorvaneS::EmailAuth::CHANNEL_CODE},
    {"Facebook", "Facebook_NotConnect", "Facebook_Connect", CorvaneS::Facebook::CHANNEL_CODE},
    {"Twitter", "Twitter_NotConnect", "Twitter_Connect", CorvaneS::Twitter::CHANNEL_CODE},
    {"Apple", "Apple_NotConnect", "Apple_Connect", NoButtonAction},
    {"GameCenter", "GameCenter_NotConnect", "GameCenter_Connect", NoButtonAction},
};

} // namespace

void PopupAccountLink::Init(Callback action) {
    backAction = action;
    for (const Channel& channel : Channels) {
        ChannelButtons buttons = ButtonsOf(channel.name);
        buttons.off->Find<Text>("Group/Text")->SetText(GetString(channel.offKey));
        buttons.on->Find<Text>("Group/Text")->SetText(GetString(channel.onKey));
        if (channel.code == NoButtonAction) continue;
        ShowChannelState(channel.name, CCorvaneSDK::IsExistChannelID(channel.code));
        buttons.on->ShareGate(buttons.off); // They lie at one place, so a double tap would undo what it did.
        buttons.off->Bind(this, [this, code = channel.code] { return OnChannelButton(code, true); });
        buttons.on->Bind(this, [this, code = channel.code] { return OnChannelButton(code, false); });
    }
    EmailSettingObject->Bind(this, &Self::OnEmailSetting);
}

void PopupAccountLink::OnStart() {
    std::vector<Ref<Text>> texts = titleObject->AllInChildren<Text>();
    texts.at(0)->SetText(GetString("Setting_Account_1"));
    texts.at(1)->SetText(GetString("Setting_Account_SNS_Connect"));
    BtnClose->Bind(this, &Self::OnClose);
}

PopupAccountLink::ChannelButtons PopupAccountLink::ButtonsOf(const std::string& channelName) const {
    return {BtnConnectChannelRootObject->Find(channelName + "Off")->Get<Button>(),
            BtnConnectChannelRootObject->Find(channelName + "On")->Get<Button>()};
}

void PopupAccountLink::ShowChannelState(const std::string& channelName, bool isConnected) {
    ChannelButtons buttons = ButtonsOf(channelName);
    buttons.off->SetActive(!isConnected);
    buttons.on->SetActive(isConnected);
}

Async<> PopupAccountLink::OnChannelButton(int channelCode, bool connect) {
    CSoundManager::PlayTouchSound();
    Run(ChangeChannel(channelCode, connect)); // The network indicator takes all taps until that has ended.
    co_await RealSeconds(RepeatPause);
}

Async<> PopupAccountLink::ChangeChannel(int channelCode, bool connect) {
    Async<bool> change = connect ? CCorvaneSDK::ConnectToChannel(channelCode) : CCorvaneSDK::DisconnectFromChannel(channelCode);
    AccountLinkCB(channelCode, co_await change);
}

void PopupAccountLink::AccountLinkCB(int channelCode, bool isConnected) {
    AccountLinkButtonStatus(channelCode, isConnected);
    if (isConnected) CAchievementManager::SetAchieveDataToLeaderBoard(channelCode);
}

void PopupAccountLink::AccountLinkButtonStatus(int channelCode, bool isConnected) {
    for (const Channel& channel : Channels)
        if (channel.code == channelCode && channel.code != NoButtonAction) ShowChannelState(channel.name, isConnected);
    backAction();
}

Async<> PopupAccountLink::OnEmailSetting() {
    CSoundManager::PlayTouchSound();
    double pressed = Time::Real();
    {
        NetworkLoading loading;
        co_await CCorvaneSDK::SettingEmailAccount();
    }
    co_await RealSeconds(pressed + RepeatPause - Time::Real());
}

static bool returnGameCenterState() {
    return CCorvaneSDK::IsExistChannelID(CorvaneS::GameCenter::CHANNEL_CODE) && CorvaneS::GameCenter::IsAuthenticated() &&
           !CorvaneS::Session::GetConnectedChannelsByAuthServer().empty();
}

void PopupAccountLink::CheckGameCenterAuthenticated() { ShowChannelState("GameCenter", returnGameCenterState()); }

Async<> PopupAccountLink::OnClose() {
    if (!CAuthManager::IsConnecting()) {
        Close();
        CSoundManager::PlayTouchSound();
        backAction();
    }
    co_await TapPause();
}

void PopupAccountLink::OnBackKeyPress() {
    Close();
    backAction();
}

} // namespace game
