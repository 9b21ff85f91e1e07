#include "game/common/not_built.h"
#include "game/publisher/corvane_log.h"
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
std::string CCorvaneSDK::GetPlayerID() { return NotBuilt("CCorvaneSDK.GetPlayerID"), ""; }
std::string CCorvaneSDK::GetGameToken() { return NotBuilt("CCorvaneSDK.GetGameToken"), ""; }
std::string CCorvaneSDK::GetGameCode() { return CorvaneS::Configuration::GetGameCode(); }
bool CCorvaneSDK::IsExistChannelID(int) { return NotBuilt("CCorvaneSDK.IsExistChannelID"), false; }
Async<bool> CCorvaneSDK::ConnectToChannel(int) { return NotBuilt("CCorvaneSDK.ConnectToChannel"), false; }
Async<bool> CCorvaneSDK::DisconnectFromChannel(int) { return NotBuilt("CCorvaneSDK.DisconnectFromChannel"), false; }
Async<> CCorvaneSDK::SetSelectChannelConnectOptionID(int) { return NotBuilt("CCorvaneSDK.SetSelectChannelConnectOptionID"), Async<>(); }
void CCorvaneSDK::CheckLauncherStateCallback() { NotBuilt("CCorvaneSDK.CheckLauncherStateCallback"); }
Async<> CCorvaneSDK::ShowWebView(std::string) { return NotBuilt("CCorvaneSDK.ShowWebView"), Async<>(); }
Async<> CCorvaneSDK::ShowCoupon() { return NotBuilt("CCorvaneSDK.ShowCoupon"), Async<>(); }
Async<> CCorvaneSDK::ShowChannerlConnectRewardLink() { return NotBuilt("CCorvaneSDK.ShowChannerlConnectRewardLink"), Async<>(); }
Async<> CCorvaneSDK::ShowGameGuide(std::string) { return NotBuilt("CCorvaneSDK.ShowGameGuide"), Async<>(); }
Async<int> CCorvaneSDK::SettingEmailAccount() { return NotBuilt("CCorvaneSDK.SettingEmailAccount"), -1; }
Async<> CCorvaneSDK::ShowCustomerSupport(CorvaneS::Contents::CustomerSupport) {
    return NotBuilt("CCorvaneSDK.ShowCustomerSupport"), Async<>();
}

void CorvaneLog::SendCorvaneLog_Mission_Fail(LogFailAction, LogStageMode) { NotBuilt("CorvaneLog.SendCorvaneLog_Mission_Fail"); }
void CorvaneLog::SendCorvaneLog_Mission_Result(const RewardDB*, LogMissionResult, int) { NotBuilt("CorvaneLog.SendCorvaneLog_Mission_Result"); }
void CorvaneLog::SendCorvaneLog_LevelUp() { NotBuilt("CorvaneLog.SendCorvaneLog_LevelUp"); }
void CorvaneLog::SendCorvaneLog_Cosmetic_ShareCosmetic() { NotBuilt("CorvaneLog.SendCorvaneLog_Cosmetic_ShareCosmetic"); }
void CorvaneLog::SendCorvaneLog_PlayerError(std::string, std::string, bool) { NotBuilt("CorvaneLog.SendCorvaneLog_PlayerError"); }
void CorvaneLog::SendCorvaneLog_IntimacyLevelUp(MEMBER_TYPE, int) { NotBuilt("CorvaneLog.SendCorvaneLog_IntimacyLevelUp"); }
void CorvaneLog::SendCorvaneLog_CreateNickNameStart(LogNicknameOrigin) { NotBuilt("CorvaneLog.SendCorvaneLog_CreateNickNameStart"); }
void CorvaneLog::SendCorvaneLog_MakeNickNameEnd(LogNicknameOrigin) { NotBuilt("CorvaneLog.SendCorvaneLog_MakeNickNameEnd"); }

void CCorvaneCrashReport::Init() { NotBuilt("CCorvaneCrashReport.Init"); }
void CCorvaneCrashReport::ReportCrashLog(std::string name, std::string description) {
    Log(LogLevel::Warning, name + ": " + description);
    NotBuilt("CCorvaneCrashReport.ReportCrashLog");
}

void Bramo_Assets::PlayGameCenterManager::PostToLeaderboard(long, std::string) { NotBuilt("PlayGameCenterManager.PostToLeaderboard"); }
void Bramo_Assets::PlayGameCenterManager::ShowLeaderboardUI() { NotBuilt("PlayGameCenterManager.ShowLeaderboardUI"); }
void Bramo_Assets::PlayGameCenterManager::ShowAchievementsUI() { NotBuilt("PlayGameCenterManager.ShowAchievementsUI"); }

} // namespace game
