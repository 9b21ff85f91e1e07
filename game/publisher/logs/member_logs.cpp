// The logs of what the player does with the members: the agency and the phone.
#include "engine/text/format.h"
#include "game/common/types/mobile_type.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/logs/game_log.h"

namespace game {
using enum LOG_KEY;

// Sends the logs of schedules, condition and phone events. Values that the caller knows are set
// from the arguments, and the rest come through Write from the reward, the player or the log
// context. Intimacy levels and points are read from the member manager while the log is built, so
// a gain shows in them only if it was applied before the call. The logs that begin and end a phone
// event share PhoneEventLog, which writes the type and the member.
void CorvaneLog::SendCorvaneLog_Plan_force(const RewardDB* reward) {
    GameLog log(reward);
    log.Write({SelectPartType, SelectPartLevel, SelectPartExp, ScheduleIdx, UseGold, MyGold, MyBefGold, SelectMember, IsEmergency});
    log.Send(LogIds::PlanForce);
}

static std::string IntimacyText(const CMember& member) { return Format("{0}-{1}", member.IntimacyLevel, long(member.Intimacy)); }

static std::string IntimacyGainText(const RewardDB::intimacyReward& gain) {
    Ref<CMember> member = CMemberManager::GetMemberData(MEMBER_TYPE(gain.btid));
    // A gain of 10 for member 3, now at level 2 with 150 points, gives "3-10-2-150". A member that
    // isn't found gives an empty text, which CommaList leaves out.
    return member ? Format("{0}-{1}-{2}", gain.btid, gain.amount, IntimacyText(*member)) : "";
}

void CorvaneLog::SendCorvaneLog_Plan_PartUpgrade(const RewardDB* reward) {
    GameLog log(reward);
    log.Write({SelectPartType, SelectPartLevel, SelectPartExp, PreSelectPartLevel, PreSelectPartExp});
    log.Write({ScheduleIdx, SelectMember, IsEmergency, IsImmediately});
    log.WriteGemSpend();
    // Lists every gain of the reward, where WriteFirstIntimacyGain would take the first one alone.
    log.SetLogKey(IntimacyMemberAll, CommaList(log.Reward().intimacy, IntimacyGainText));
    log.Send(LogIds::PlanPartUpgrade);
}

void CorvaneLog::SendCorvaneLog_ConditionRecovery(MEMBER_TYPE member, int condition, const RewardDB* reward) {
    GameLog log(reward);
    // The member and the new condition come from the arguments, while the change and the condition
    // before come from the log context.
    log.SetLogKey(MemberType, int(member));
    log.Write({GetConditon});
    log.SetLogKey(MyConditon, condition);
    log.Write({MyBefConditon, UseItemIdx, MyItemIdx});
    log.WriteFirstIntimacyGain();
    log.Send(LogIds::ConditionRecovery);
}

void CorvaneLog::SendCorvaneLog_ScheduleCooltimeDel(long remainSec) {
    GameLog log;
    // There is no reward here; the gems spent come from the log context and the balances after
    // from the player.
    log.WriteGemSpend();
    log.SetLogKey(RemainCoolTime, remainSec);
    log.Send(LogIds::ScheduleCooltimeDel);
}

// The feed belongs to no single member.
static GameLog PhoneEventLog(MOBILE_TYPE type, MEMBER_TYPE member) {
    GameLog log;
    log.SetLogKey(MobileType, int(type));
    // The feed is logged under member 0, whichever member the caller passes.
    log.SetLogKey(MemberType, type == MOBILE_TYPE::SNS ? 0 : int(member));
    return log;
}

void CorvaneLog::SendCorvaneLog_MobileGameStart(MOBILE_TYPE mobileType, MEMBER_TYPE member, long mobileIdx, long resetCount) {
    GameLog log = PhoneEventLog(mobileType, member);
    // A feed event starts without its index, though the log of its result writes one.
    if (mobileType != MOBILE_TYPE::SNS) log.SetDecimal(MobileIndex, mobileIdx);
    int memberType = int(MEMBER_TYPE::MEMBER_BEXO);
    // The keys are matched to members by counting up from MEMBER_BEXO, so their order must follow
    // the enumerators: the third key, IntimacyDravo, gets MEMBER_BEXO + 2. A key inserted or moved
    // here would shift the members after it.
    for (LOG_KEY key : {IntimacyBexo, IntimacyPelun, IntimacyDravo, IntimacyTovik, IntimacyElvo, IntimacyFenro, IntimacyGavro}) {
        log.SetLogKey(key, IntimacyText(*CMemberManager::GetMemberData(MEMBER_TYPE(memberType))));
        ++memberType;
    }
    log.SetLogKey(ResetCount, resetCount);
    log.Send(LogIds::MobileGameStart);
}

static std::string ChoiceText(const LogInfoDB::mobileSelectData& choice) {
    // An absent gdid fails the comparison, so it is read only when it exists. Gdid 7 with seq 1
    // and sel 2 gives "7-1-2", and an absent seq or sel leaves its hyphens in place.
    return choice.gdid > 0 ? Format("{0}-{1}-{2}", *choice.gdid, DecimalText(choice.seq), DecimalText(choice.sel)) : "";
}

void CorvaneLog::SendCorvaneLog_MobileGameResult(MOBILE_TYPE mobileType, MEMBER_TYPE member, long mobileIdx, int getIntimacy,
                                                 long resetCount) {
    constexpr int Answered = 1;
    GameLog log = PhoneEventLog(mobileType, member);
    log.SetLogKey(ResultType, Answered);
    // The choices are read from the log info at this moment; a feed event has none to list.
    if (mobileType != MOBILE_TYPE::SNS) log.SetLogKey(MobileSelectEvent, CommaList(CPlayer::GetLogInfo().MobileSelectEvent, ChoiceText));
    log.SetDecimal(MobileIndex, mobileIdx);
    // The intimacy keys appear only if the manager returns the member. For a feed event
    // IntimacyMember still holds the real member, while MemberType is 0.
    if (Ref<CMember> data = CMemberManager::GetMemberData(member)) {
        log.SetLogKey(IntimacyMember, int(member));
        log.SetLogKey(GetIntimacyExp, getIntimacy);
        log.SetLogKey(MyIntimacyLv, data->IntimacyLevel);
        log.SetLogKey(MyIntimacyExp, long(data->Intimacy));
    }
    log.SetLogKey(ResetCount, resetCount);
    log.Send(LogIds::MobileGameResult);
}

void CorvaneLog::SendCorvaneLog_MobileGameReset(MOBILE_TYPE mobileType, MEMBER_TYPE member, long mobileIdx) {
    GameLog log;
    log.SetLogKey(MobileType, int(mobileType));
    // Written directly and not through PhoneEventLog, so the member is kept for a feed event too.
    log.SetLogKey(MemberType, int(member));
    log.SetDecimal(MobileIndex, mobileIdx);
    log.WriteGemSpend();
    log.Send(LogIds::MobileGameReset);
}

} // namespace game
