// The logs of the account, the launch, tutorials, downloads and media players.
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/logs/game_log.h"
#include "game/publisher/marketing_manager.h"

namespace game {
using enum LOG_KEY;

// Compulsion in the tutorial log takes Y and N instead, so this does not serve every flag.
static const char* Letter(bool flag) { return flag ? "T" : "F"; }

void CorvaneLog::SendCorvaneLog_Account_Funnel() {
    GameLog log = GameLog::WithShortHeader();
    log.Add("LogType", 0);
    log.Send(LogIds::AccountFunnel, "");
}

void CorvaneLog::SendCorvaneLog_Account_Signin() {
    CCorvaneMarketingManager::SendEvents(MARKETING_KEY::REGISTRATION);
    GameLog::WithShortHeader().Send(LogIds::AccountSignIn);
}

void CorvaneLog::SendCorvaneLog_Account_Login() {
    CCorvaneMarketingManager::SendEvents(MARKETING_KEY::LOGIN);
    GameLog::WithShortHeader().Send(LogIds::AccountLogin);
}

void CorvaneLog::SendCorvaneLog_Game_Login(const RewardDB* reward) {
    GameLog log(reward);
    log.Write({GetFreeCrystal, GetPaidCrystal, GetGold, GetWing, GetExp});
    // The items are handed over explicitly, from the reward that the log holds. The keys given to
    // Write come without values, which GameLog has to find itself.
    log.SetLogKey(GetItemIdx, log.Reward().items);
    log.Write({MyItemIdx, GetMailbox, MailboxMapping, MyFreeCrystal, MyPaidCrystal, MyGold, MyWing, MyExp});
    log.Write({MyBefFreeCrystal, MyBefPaidCrystal, MyBefGold, MyBefWing, MyBefExp});
    log.Send(LogIds::GameLogin);
}

void CorvaneLog::SendCorvaneLog_CreateNickNameStart(LogNicknameOrigin makeType) {
    GameLog log = GameLog::WithShortHeader();
    // 1 stands for the first launch and 2 for the profile. The log of the end uses the same key
    // and numbers, so the two can be compared.
    log.SetLogKey(MakeType, int(makeType));
    log.Send(LogIds::CreateNickNameStart);
}

void CorvaneLog::SendCorvaneLog_MakeNickNameEnd(LogNicknameOrigin makeType) {
    GameLog log = GameLog::WithShortHeader();
    // Read from the player's login state at this moment, so the new nickname must be there before
    // the call.
    log.SetLogKey(NickName, CPlayer::GetStatusLoginValue(PLAYER_STATUS::NICK));
    log.SetLogKey(MakeType, int(makeType));
    log.Send(LogIds::MakeNickNameEnd);
}

void CorvaneLog::SendCorvaneLog_Tutorial(long tutorialIdx, bool isSkip, bool isCompulsion) {
    GameLog log;
    // A skipped tutorial that was not compulsory gives SkipState T and Compulsion N.
    log.SetLogKey(SkipState, Letter(isSkip));
    log.SetLogKey(Compulsion, isCompulsion ? "Y" : "N");
    log.SetDecimal(TutorialIdx, tutorialIdx);
    log.Send(LogIds::Tutorial);
}

// The three flags have the same type, so the compiler does not notice a changed order: it is call,
// state, entry.
void CorvaneLog::SendCorvaneLog_ChinaRNAuth_Info(bool isCallAuth, bool isAuthState, bool isEntryStatus, std::string strTraceID,
                                                 std::string strInfo) {
    GameLog log = GameLog::WithShortHeader();
    log.SetLogKey(CallChinaRNAuth, Letter(isCallAuth));
    log.SetLogKey(ChinaRNAuthState, Letter(isAuthState));
    log.SetLogKey(EntryStatus, Letter(isEntryStatus));
    log.SetLogKey(TraceId, strTraceID);
    log.SetLogKey(ChinaRNAuthInfo, strInfo);
    log.Send(LogIds::RealNameAuth);
}

// Both texts are written as given, the state first; swapping them still compiles.
void CorvaneLog::SendCorvaneLog_DownloadCenter(std::string strState, std::string strTag) {
    GameLog log;
    log.SetLogKey(DownloadState, strState);
    log.SetLogKey(DownloadFileInfo, strTag);
    log.Send(LogIds::DownloadCenter);
}

void CorvaneLog::SendCorvaneLog_InvalidResource() { GameLog::WithShortHeader().Send(LogIds::InvalidResource); }

void CorvaneLog::SendCorvaneLog_PatchDetailInfo() { GameLog::WithShortHeader().Send(LogIds::PatchDetailInfo); }

void CorvaneLog::SendCorvaneLog_PlayerError(std::string errorCode, std::string fileName, bool isVideo) {
    // PlayType only tells the video controller from everything else, so it is either 1 or 2.
    constexpr int VideoController = 1, OtherPlayer = 2;
    GameLog log;
    log.SetLogKey(ErrorCode, errorCode);
    log.SetLogKey(PlayFile, fileName);
    log.SetLogKey(PlayType, isVideo ? VideoController : OtherPlayer);
    log.Send(LogIds::PlayerError);
}

void CorvaneLog::SendCorvaneLog_PlayerEnd(std::string fileName) {
    GameLog log;
    log.SetLogKey(PlayFile, fileName);
    log.Send(LogIds::PlayerEnd);
}

void CorvaneLog::SendCorvaneLog_PlayerFlow(LogPlayerFlow num, std::string value) {
    GameLog log;
    // 1 and 2 name the screen, while 999 takes their place if the player could not be set up, so
    // the number then does not tell the screen.
    log.SetLogKey(DRMFlowNumber, int(num));
    log.SetLogKey(DRMFlowValue, value);
    log.Send(LogIds::PlayerFlow);
}

// Both level-up logs write the key LevelUpType, and these numbers tell them apart under it.
static constexpr int PlayerLevelUp = 1, IntimacyLevelUp = 2;

void CorvaneLog::SendCorvaneLog_LevelUp() {
    // Read at the time of the call, so the player's level must already have been raised. The
    // marketing event takes it as text.
    std::string level = std::to_string(CPlayer::GetStatusValue(PLAYER_STATUS::LV));
    CCorvaneMarketingManager::SendEvents(MARKETING_KEY::LEVEL_ACHIEVED, {"level", level});
    GameLog log;
    log.SetLogKey(LevelUpType, PlayerLevelUp);
    log.Send(LogIds::LevelUp);
}

// Unlike the player's level, this one comes from the caller and is not looked up.
void CorvaneLog::SendCorvaneLog_IntimacyLevelUp(MEMBER_TYPE member, int level) {
    GameLog log;
    log.SetLogKey(LevelUpType, IntimacyLevelUp);
    log.SetLogKey(IntimacyMember, int(member));
    log.SetLogKey(MyIntimacyLv, level);
    log.Send(LogIds::IntimacyLevelUp);
}

void CorvaneLog::SendCorvaneLog_SocialConnect(LogSocialType socialType, LogConnectType connectType) {
    // Only linking counts as a social login. Unlinking Google sends no marketing event and logs
    // SocialType 2 with ConnectType 0.
    if (connectType == LogConnectType::Linked) CCorvaneMarketingManager::SendEvents(MARKETING_KEY::SOCIAL_LOGIN);
    GameLog log;
    log.SetLogKey(SocialType, int(socialType));
    log.SetLogKey(ConnectType, int(connectType));
    log.Send(LogIds::SocialConnect);
}

} // namespace game
