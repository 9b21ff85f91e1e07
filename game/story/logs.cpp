// The game logs of missions and stages, for all four kinds of story.
#include "engine/text/format.h"
#include "game/app/system/defines.h"
#include "game/common/types/main_stream_type.h"
#include "game/events/packets.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/logs/game_log.h"
#include "game/story/current_play.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_data_manager.h"
#include "game/story/season/another_two_mission_manager.h"

namespace game {
using enum LOG_KEY;

// One template serves both story seasons, because the records of both data managers carry Chapter
// and Mission_Branch. A null record, or one without its chapter, gives an empty text, so nothing
// is dereferenced unchecked.
template <class Row> static std::string ChapterAndBranch(const std::shared_ptr<const Row>& mission) {
    return mission && mission->Chapter ? Format("{0}-{1}", mission->Chapter->Chapter_No, mission->Mission_Branch) : "";
}

// Returns "3-5" for mission 5 of chapter 3, or an empty text if the mission or the event is unknown.
static std::string MissionNumberText(std::optional<long> mission) {
    const EventStageMissionManager& event = EventStageMissionManager::Instance();
    if (IsEventStage()) {
        // In an event stage the mission argument plays no part: the number comes from the event's
        // chapter and the gdid of its current stage. Chapter 2 with gdid 14 gives "2-14".
        if (!event.MissionEventStageData) return "";
        return Format("{0}-{1}", event.MissionEventStageData->chapter, EventStageMissionManager::GetEventStageCurrentData().gdid);
    }
    // The test must stay ahead of the two lookups below, which dereference the optional.
    if (!mission) return "";
    if (IsSecondSeason()) return ChapterAndBranch(AnotherTwoDataManager::GetMissionData(*mission));
    return ChapterAndBranch(MissionDataManager::GetMissionData(*mission));
}

// The play key ties the logs of one attempt together.
static void WriteAttempt(GameLog& log, std::optional<long> mission = CPlayer::GetLogInfo().MissionNo) {
    // Each mission manager keeps a play key of its own, so the key has to come from the one that
    // runs the present season.
    log.SetLogKey(PlayKey, IsSecondSeason() ? AnotherTwoMissionManager::GetGameKey() : MissionManager::GetGameKey());
    // The default argument in the signature is evaluated at each call. A caller that passes no
    // mission therefore gets the one that the player's log info holds at that moment, or an empty
    // text if it holds none.
    log.SetLogKey(MissionNo, MissionNumberText(mission));
}

static void WriteAccruedCoins(GameLog& log, long amount) {
    // Joins the configured coin and the amount with an underscore: coin 7 and an amount of 120
    // give "7_120". The key is written for an amount of 0 too.
    log.SetLogKey(AccrueEventMoney, Format("{0}_{1}", CDefines::GetConfigureValue(CONFIGURE_TYPE::EVENT_STAGE_COIN), amount));
}

static void WriteSelectedCard(GameLog& log, LOG_KEY slot, const LogInfoDB::card& card) {
    // An empty slot leaves its key out altogether. Otherwise card 12 at level 3 with a score of
    // 450 is written as "12-3-450".
    if (card.idx) log.SetLogKey(slot, Format("{0}-{1}-{2}", *card.idx, DecimalText(card.lv), DecimalText(card.score)));
}

// Each slot is judged alone and keeps its number. With cards in slots 1 and 3 only, the log has
// SelectCardResult1 and SelectCardResult3, and the second key is missing rather than moved up.
static void WriteSelectedCards(GameLog& log) {
    const LogInfoDB& context = CPlayer::GetLogInfo();
    WriteSelectedCard(log, SelectCardResult1, context.SelectCardResult1);
    WriteSelectedCard(log, SelectCardResult2, context.SelectCardResult2);
    WriteSelectedCard(log, SelectCardResult3, context.SelectCardResult3);
    WriteSelectedCard(log, SelectCardResult4, context.SelectCardResult4);
    WriteSelectedCard(log, SelectCardResult5, context.SelectCardResult5);
    WriteSelectedCard(log, SelectCardResult6, context.SelectCardResult6);
    WriteSelectedCard(log, SelectCardResult7, context.SelectCardResult7);
}

static const char* ResultLetter(LogMissionResult result) {
    switch (result) {
        case LogMissionResult::Success: return "S";
        case LogMissionResult::Failure: return "F";
        case LogMissionResult::GivenUp: return "G";
    }
    // Reached by a value that matches no case, so the caller still gets a valid text.
    return "";
}

void CorvaneLog::SendCorvaneLog_Mission_Start1(LogStageMode stageMode, int stageAttribute, MEMBER_TYPE member, long chapterNo,
                                               long missionNo) {
    GameLog log;
    // Through the using enum at the top, StageMode with a capital is the log key, while stageMode
    // is the argument. The other keys and parameters here pair up in the same way.
    log.SetLogKey(StageMode, int(stageMode));
    log.SetLogKey(StageAttribute, stageAttribute);
    log.SetLogKey(MemberType, int(member));
    log.SetDecimal(ChapterNo, chapterNo);
    log.SetDecimal(StageIdx, missionNo);
    // The mission is passed on explicitly, so this log does not depend on the mission number in
    // the player's log info.
    WriteAttempt(log, missionNo);
    // Sending comes last in every function here, after all keys have been set.
    log.Send(LogIds::MissionStart);
}

void CorvaneLog::SendCorvaneLog_Mission_Start2(const RewardDB* reward, long accrueEventMoney) {
    GameLog log(reward);
    log.Write({StageMode, StageAttribute, SotangMode, MemberType, ChapterNo, StageIdx, FirstTry});
    log.Write({UseWing, MyBefWing, UseItemIdx, MyItemIdx, MyWing});
    // No mission is passed, so the number is the one in the player's log info, which must already
    // name the mission being started.
    WriteAttempt(log);
    WriteAccruedCoins(log, accrueEventMoney);
    log.Send(LogIds::MissionStartCost);
}

void CorvaneLog::SendCorvaneLog_Mission_Result(const RewardDB* reward, LogMissionResult result, int starScore) {
    // The stage attribute whose results carry scores, a result letter and stars.
    constexpr int CardMission = 2;
    GameLog log(reward);
    log.Write({StageMode, StageAttribute, SotangMode, MemberType, ChapterNo, StageIdx, FirstTry, FirstClear});
    WriteAttempt(log);
    WriteSelectedCards(log);
    log.Write({PlanPart1Score, PlanPart2Score, PlanPart3Score, PlanPart4Score});
    log.Write({GetFreeCrystal, GetPaidCrystal, GetGold, GetWing, GetExp, GetItemIdx});
    log.WriteOwnedItemsAndCostumes();
    log.Write({GetMailbox, MailboxMapping});
    // For any other stage attribute, the result and starScore arguments are ignored and these keys
    // stay out of the log. Giving up a card mission with no stars writes "G" and 0.
    if (CPlayer::GetLogInfo().StageAttribute == CardMission) {
        log.Write({CompanyScore, MissionScore, AddScore});
        log.SetLogKey(MissionResult, ResultLetter(result));
        log.SetLogKey(MissionStarCount, starScore);
    }
    log.Write({UseFreeCrystal, UsePaidCrystal, UseGold, MyFreeCrystal, MyPaidCrystal, MyGold, MyWing, MyExp});
    log.Write({MyBefFreeCrystal, MyBefPaidCrystal, MyBefGold, MyBefWing, MyBefExp, GetEventMoney, MyBefEventMoney, MyEventMoney});
    log.WriteFirstIntimacyGain();
    log.Send(LogIds::MissionResult);
}

void CorvaneLog::SendCorvaneLog_Mission_Fail(LogFailAction failAction, LogStageMode stageMode) {
    constexpr int FirstFailUnknown = 2;
    GameLog log;
    // The mode comes from the caller, which is why StageMode is missing from the list in the next
    // line.
    log.SetLogKey(StageMode, int(stageMode));
    log.Write({StageAttribute, MemberType, ChapterNo, StageIdx});
    WriteAttempt(log);
    log.SetLogKey(FailAction, int(failAction));
    // An unset FirstFail is logged as 2, which keeps "not known" apart from a stored 0 or 1.
    log.SetDecimal(FirstFail, CPlayer::GetLogInfo().FirstFail.value_or(FirstFailUnknown));
    log.Send(LogIds::MissionFail);
}

void CorvaneLog::SendCorvaneLog_StageChapterReward(const RewardDB* reward, bool isMovieReward, long lMovieIdx) {
    GameLog log(reward);
    log.Write({MemberType, ChapterNo, GetGold, GetItemIdx, GetExp, GetFreeCrystal, GetPaidCrystal, GetCardIdx, MyCardIdx});
    log.WriteOwnedItemsAndCostumes();
    log.Write({MyFreeCrystal, MyPaidCrystal, MyGold, MyExp, MyBefFreeCrystal, MyBefPaidCrystal, MyBefGold, MyBefExp});
    log.Write({StarCount, MyStarCount, GetDNA, MyDNA, StageMode});
    // The movie's index counts only for a movie reward. For other rewards the argument is ignored
    // and the key is left out.
    if (isMovieReward) log.SetDecimal(MovieIdx, lMovieIdx);
    log.Send(LogIds::StageChapterReward);
}

void CorvaneLog::SendCorvaneLog_Mission_CountReset() {
    GameLog log;
    log.Write({StageMode, MemberType, ChapterNo, StageIdx});
    WriteAttempt(log);
    log.WriteGemSpend();
    log.Send(LogIds::MissionCountReset);
}

void CorvaneLog::SendCorvaneLog_StageEnd_Flow(LogStageEndStep num, std::string value) {
    GameLog log;
    log.SetLogKey(StageEndFlowNum, int(num));
    // All steps share these two keys, so a value can be understood only together with the step
    // number logged beside it.
    log.SetLogKey(StageEndFlowValue, value);
    log.Send(LogIds::StageEndFlow);
}

void CorvaneLog::SendCorvaneLog_EventStageReward(int rewardIndex, const RewardDB* reward, long accrueEventMoney) {
    GameLog log(reward);
    // The caller counts rewards from 0 and the log from 1: index 0 is logged as 1.
    log.SetLogKey(RewardIndex, rewardIndex + 1);
    log.Write({GetExp, GetFreeCrystal, GetPaidCrystal, GetGold, GetWing, GetDNA, GetItemIdx, MyItemIdx, GetMailbox, MailboxMapping});
    log.Write({MyFreeCrystal, MyPaidCrystal, MyGold, MyWing, MyExp, MyDNA});
    log.Write({MyBefFreeCrystal, MyBefPaidCrystal, MyBefGold, MyBefWing, MyBefExp, GetEventMoney, MyBefEventMoney, MyEventMoney});
    WriteAccruedCoins(log, accrueEventMoney);
    log.Send(LogIds::EventStageReward);
}

} // namespace game
