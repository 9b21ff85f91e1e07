/*
 * Answers calls to the publisher's SDK, the crash reporter and the leaderboards without doing
 * their work. Nearly every body passes its own name to NotBuilt and then returns a neutral value:
 * an empty string, false, -1 or an empty Async. Prepare and GetGameCode differ: the first resets
 * two members of the instance, the second reads the configuration. The wrapper folder defines some
 * of the same methods, such as Prepare and GetPlayerID, so one program can link only one of the
 * two sets.
 */
#include "game/common/not_built.h"
#include "game/publisher/corvane_sdk.h"
#include "game/publisher/crash_report.h"
#include "game/publisher/play_game_center_manager.h"
#include "game/sdk/session/configuration.h"

namespace game {

DESCRIBE(CCorvaneSDK, Component);

void CCorvaneSDK::Prepare() {
    Ref<CCorvaneSDK> sdk = Instance();
    sdk->isSelectChannelOption = false;
    sdk->cancel_channel_connection_id = 0;
}

std::string CCorvaneSDK::GetPlayerID() {
    NotBuilt("CCorvaneSDK.GetPlayerID");
    return "";
}

std::string CCorvaneSDK::GetGameToken() {
    NotBuilt("CCorvaneSDK.GetGameToken");
    return "";
}

std::string CCorvaneSDK::GetGameCode() { return CorvaneS::Configuration::GetGameCode(); }

bool CCorvaneSDK::IsExistChannelID(int) {
    NotBuilt("CCorvaneSDK.IsExistChannelID");
    return false;
}

// Nothing here awaits, so this is a plain function and no coroutine: NotBuilt runs during the call
// itself, and false is converted to the returned Async.
Async<bool> CCorvaneSDK::ConnectToChannel(int) {
    NotBuilt("CCorvaneSDK.ConnectToChannel");
    return false;
}

Async<bool> CCorvaneSDK::DisconnectFromChannel(int) {
    NotBuilt("CCorvaneSDK.DisconnectFromChannel");
    return false;
}

Async<> CCorvaneSDK::SetSelectChannelConnectOptionID(int) {
    NotBuilt("CCorvaneSDK.SetSelectChannelConnectOptionID");
    return Async<>();
}

void CCorvaneSDK::CheckLauncherStateCallback() { NotBuilt("CCorvaneSDK.CheckLauncherStateCallback"); }

Async<> CCorvaneSDK::ShowWebView(std::string) {
    NotBuilt("CCorvaneSDK.ShowWebView");
    return Async<>();
}

Async<> CCorvaneSDK::ShowCoupon() {
    NotBuilt("CCorvaneSDK.ShowCoupon");
    return Async<>();
}

Async<> CCorvaneSDK::ShowChannerlConnectRewardLink() {
    NotBuilt("CCorvaneSDK.ShowChannerlConnectRewardLink");
    return Async<>();
}

Async<> CCorvaneSDK::ShowGameGuide(std::string) {
    NotBuilt("CCorvaneSDK.ShowGameGuide");
    return Async<>();
}

Async<int> CCorvaneSDK::SettingEmailAccount() {
    NotBuilt("CCorvaneSDK.SettingEmailAccount");
    return -1;
}

Async<> CCorvaneSDK::ShowCustomerSupport(CorvaneS::Contents::CustomerSupport) {
    NotBuilt("CCorvaneSDK.ShowCustomerSupport");
    return Async<>();
}

void CCorvaneCrashReport::Init() { NotBuilt("CCorvaneCrashReport.Init"); }

// The text goes to the log before NotBuilt is called, so a report leaves a trace whatever NotBuilt
// does. The name "Load" with the description "no file" gives the warning "Load: no file".
void CCorvaneCrashReport::ReportCrashLog(std::string name, std::string description) {
    Log(LogLevel::Warning, name + ": " + description);
    NotBuilt("CCorvaneCrashReport.ReportCrashLog");
}

void Bramo_Assets::PlayGameCenterManager::PostToLeaderboard(long, std::string) { NotBuilt("PlayGameCenterManager.PostToLeaderboard"); }

void Bramo_Assets::PlayGameCenterManager::ShowLeaderboardUI() { NotBuilt("PlayGameCenterManager.ShowLeaderboardUI"); }

void Bramo_Assets::PlayGameCenterManager::ShowAchievementsUI() { NotBuilt("PlayGameCenterManager.ShowAchievementsUI"); }

Async<> CCorvaneSDK::ShowForumWebView() {
    NotBuilt("CCorvaneSDK.ShowForumWebView");
    return {};
}

Async<> CCorvaneSDK::ShowPromotion(int) {
    NotBuilt("CCorvaneSDK.ShowPromotion");
    return {};
}

Async<> CCorvaneSDK::SetWebViewAndStuffSequence() {
    NotBuilt("CCorvaneSDK.SetWebViewAndStuffSequence");
    return {};
}

} // namespace game
