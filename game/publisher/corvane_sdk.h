// The game's way to the publisher's platform: the session, the sign-in channels and the web pages.
#pragma once
#include "game/app/core/singleton_mono.h"
#include "game/sdk/services/views/contents.h"

namespace game {

class CCorvaneSDK : public SingletonMono<CCorvaneSDK> {
    COMPONENT(CCorvaneSDK)
  public:
    static void Prepare(); // forgets a link to a channel that was under way

    // The session. Without one, the texts are empty.
    static std::string GetPlayerID();
    static std::string GetGameToken();

    static std::string GetRegion() { return Instance()->region; }

    static std::string GetCountryCode() { return Instance()->countryCode; }

    static std::string GetJoinedCountryCode() { return Instance()->joinedCountryCode; }

    static std::string GetGameCode();
    static bool IsExistChannelID(int channel);
    bool isCreateSession = false;
    int CoppaStatus = 0;
    std::string region, countryCode, joinedCountryCode; // where the player is, as the session tells

    // Channels: whether the account is linked to it afterwards.
    static Async<bool> ConnectToChannel(int channel);
    static Async<bool> DisconnectFromChannel(int channel);
    static Async<> SetSelectChannelConnectOptionID(int option);
    static void CheckLauncherStateCallback();
    bool isSelectChannelOption = false; // the player is being asked which save data to keep
    int cancel_channel_connection_id = 0;

    // Pages; each call ends when its page is closed.
    static Async<> ShowWebView(std::string address);
    static Async<> ShowForumWebView();
    static Async<> ShowPromotion(int location);
    static Async<> SetWebViewAndStuffSequence(); // the notices, attendance, the main quest's opening, and offers
    static Async<> ShowCoupon();
    static Async<> ShowChannerlConnectRewardLink();
    static Async<> ShowGameGuide(std::string menuId = "");
    static Async<int> SettingEmailAccount(); // 0: success
    static Async<> ShowCustomerSupport(CorvaneS::Contents::CustomerSupport page = CorvaneS::Contents::CustomerSupport::Home());
};

} // namespace game
