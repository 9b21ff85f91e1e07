// The logs of achievements, the bingo challenge, attendance and today's condition.
#include "engine/text/format.h"
#include "game/common/records/today_condition_info.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/logs/game_log.h"
#include "game/publisher/marketing_manager.h"

namespace game {
using enum LOG_KEY;

// A null reward ends the call before any log is built. The challenge and attendance logs below
// differ, since they go out with a null reward too.
void CorvaneLog::SendCorvaneLog_Achievements(LogQuestKind type, long id, const RewardDB* reward) {
    if (!reward) return;
    GameLog log(reward);
    log.SetDecimal(MissionIdx, id);
    log.SetLogKey(MissionType, int(type));
    log.WriteQuestReward();
    log.Send(LogIds::Achievements);
}

// Starts each of the four challenge logs with the same two keys and hands the log back for the
// caller to extend and send. ChallengeIdx holds a slot for three of them but a line for the bingo
// reward, so its meaning depends on the log id it is sent under.
static GameLog ChallengeLog(MEMBER_TYPE member, long id, const RewardDB* reward) {
    GameLog log(reward);
    log.SetLogKey(MemberType, int(member));
    log.SetLogKey(ChallengeIdx, id);
    return log;
}

static void WriteChallengeReward(GameLog& log) {
    log.Write({GetMailbox, MailboxMapping, GetFreeCrystal, GetPaidCrystal, GetGold, GetWing, GetDNA, GetItemIdx, MyItemIdx});
    log.Write({MyFreeCrystal, MyPaidCrystal, MyGold, MyWing, MyDNA, MyBefFreeCrystal, MyBefPaidCrystal, MyBefGold, MyBefWing});
}

void CorvaneLog::SendCorvaneLog_Challenge_Select(MEMBER_TYPE member, long slot) {
    ChallengeLog(member, slot, nullptr).Send(LogIds::ChallengeSelect);
}

void CorvaneLog::SendCorvaneLog_Challenge_Reward(MEMBER_TYPE member, long slot, const RewardDB* reward) {
    GameLog log = ChallengeLog(member, slot, reward);
    WriteChallengeReward(log);
    log.Send(LogIds::ChallengeReward);
}

void CorvaneLog::SendCorvaneLog_Challenge_BingoReward(MEMBER_TYPE member, long line, const RewardDB* reward) {
    GameLog log = ChallengeLog(member, line, reward);
    WriteChallengeReward(log);
    log.Send(LogIds::ChallengeBingoReward);
}

void CorvaneLog::SendCorvaneLog_Challange_Immediately(MEMBER_TYPE member, long slot, const RewardDB* reward) {
    GameLog log = ChallengeLog(member, slot, reward);
    // Of the challenge logs, this one alone reports crystals spent, next to the same reward keys
    // as the other two reward logs.
    log.Write({UseFreeCrystal, UsePaidCrystal});
    WriteChallengeReward(log);
    log.Send(LogIds::ChallengeImmediately);
}

// Matches the exact count, not a threshold: 14 sends CHECK_IN_14D, while 13 and 15 match no case
// and send nothing. A repeated call with the same count sends the event again.
static void SendCheckInEvent(int checkIns) {
    switch (checkIns) {
        case 7: return CCorvaneMarketingManager::SendEvents(MARKETING_KEY::CHECK_IN_07D);
        case 14: return CCorvaneMarketingManager::SendEvents(MARKETING_KEY::CHECK_IN_14D);
        case 21: return CCorvaneMarketingManager::SendEvents(MARKETING_KEY::CHECK_IN_21D);
        case 28: return CCorvaneMarketingManager::SendEvents(MARKETING_KEY::CHECK_IN_28D);
    }
}

void CorvaneLog::SendCorvaneLog_Attendance_event(int type, long id, int cnt, const RewardDB* reward) {
    constexpr int FourWeekBoard = 1;
    // The marketing milestones belong to type 1 only. A count of 7 on another type is still logged
    // below but sends no marketing event.
    if (type == FourWeekBoard) SendCheckInEvent(cnt);
    GameLog log(reward);
    log.SetLogKey(Type, type);
    log.SetDecimal(EventIdx, id);
    log.SetLogKey(EventCount, cnt);
    log.Write({MailboxMapping, GetWing, GetGold, GetItemIdx, GetFreeCrystal, GetPaidCrystal, GetDNA});
    log.WriteOwnedItemsAndCostumes();
    log.Write({MyFreeCrystal, MyPaidCrystal, MyWing, MyGold, MyDNA, MyBefFreeCrystal, MyBefPaidCrystal, MyBefGold, MyBefWing});
    log.Write({GetEventMoney, MyBefEventMoney, MyEventMoney});
    log.Send(LogIds::Attendance);
}

// An effect value of 5 becomes "+5" for type 1 and "5%" for type 2. Another effect type yields an
// empty text.
static std::string BonusText(const TodayConditionInfo_SlotInfo& effect) {
    constexpr int FlatBonus = 1, Percentage = 2;
    if (effect.effect_type == FlatBonus) return Format("+{0}", effect.effect_value);
    if (effect.effect_type == Percentage) return Format("{0}%", effect.effect_value);
    return "";
}

void CorvaneLog::SendCorvaneLog_TodayConditionResult(const TodayConditionInfo* today, bool isAd) {
    if (!today) return;
    // Both conditions must hold for a paid result. With reset_cnt 0 the result is free, with
    // reset_cnt 2 it is paid, and with reset_cnt 2 after an advert it is free again.
    bool isPaid = !isAd && today->reset_cnt > 0;
    GameLog log;
    log.SetLogKey(ResultId, today->gdid);
    log.SetLogKey(MemberType, today->member.effect_type);
    log.SetLogKey(TodayPartType, today->state.effect_type);
    log.SetLogKey(TodayPartValue, BonusText(today->effect));
    log.SetLogKey(IsFree, int(isPaid)); // The log service reads 0 as free and 1 as paid.
    log.SetLogKey(ResetCount, today->reset_cnt);
    log.Send(LogIds::TodayConditionResult);
}

void CorvaneLog::SendCorvaneLog_TodayConditionReset(const TodayConditionInfo* today) {
    GameLog log;
    log.WriteGemSpend();
    // Here a null record costs only the ResetCount key, and the gem spend is still sent. The
    // result log above sends nothing in that case.
    if (today) log.SetLogKey(ResetCount, today->reset_cnt);
    log.Send(LogIds::TodayConditionReset);
}

} // namespace game
