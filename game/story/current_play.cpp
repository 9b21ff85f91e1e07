/*
 * Routes the mission pages' questions and requests to the manager of the story kind in play. The
 * functions ask IsSecondSeason, IsEventStage or StoryInPlay and then read that manager's state. An
 * event stage plays on the story's state, so where its own data matter it must be tested before
 * the fallback to MissionManager. The play state also carries values from a play to the map after
 * it: the reward kept in SceneReward, and PrevLevel, with which the player's level is compared.
 */
#include "game/story/current_play.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/shared_parameter.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/send.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/player/popup_level_up.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

static LogStageMode StageModeOf(const MissionData& mission) {
    return mission.IsMemberScenario() ? LogStageMode::MemberStory : LogStageMode::GroupStory;
}

// The result refers to the manager's own state, so what a caller writes there stays.
MissionPlayState& CurrentPlayState() {
    if (IsSecondSeason()) return AnotherTwoMissionManager::Instance().Current;
    return MissionManager::Instance().Current;
}

const MissionConceptData& CurrentConcept() {
    // This pointer ends with the call, so the returned reference holds only while the play state
    // still owns the concept.
    std::shared_ptr<const MissionConceptData> selected = CurrentPlayState().Selected_Concept;
    if (!selected) throw NullRefError(typeid(MissionConceptData));
    return *selected;
}

bool IsBonusCard(long cardId) {
    auto holdsCard = [cardId](const std::vector<long>& cards) { return std::ranges::count(cards, cardId) > 0; };
    if (IsEventStage())
        return std::ranges::any_of(EventStageMissionManager::GetEventStageCurrentData().bonus_Info, holdsCard,
                                   &SC_EVENT_STAGE_CHAPTER_PLAYDATA::bonus_info::cards);
    // The mission may be null, and then no card is favoured.
    const auto& mission = AnotherTwoMissionManager::Instance().Current.Data;
    return IsSecondSeason() && mission && std::ranges::any_of(mission->GetHashTagCards(), holdsCard);
}

LogStageMode CurrentLogStageMode() {
    switch (StoryInPlay()) {
        case MAIN_STREAM_TYPE::Event_Stage: return LogStageMode::EventStage;
        case MAIN_STREAM_TYPE::Another_Two: return LogStageMode::SecondSeason;
        default: break;
    }
    // Without a loaded mission the log falls back to the group story.
    const auto& mission = MissionManager::Instance().Current.Data;
    return mission ? StageModeOf(*mission) : LogStageMode::GroupStory;
}

Async<> ReloadCurrentChapter() { return ReloadChapter(StoryInPlay()); }

// The second season and the story take the chapter number from the mission in play, so their Data
// must be set. The event stage passes no chapter.
Async<> ReloadChapter(MAIN_STREAM_TYPE kind) {
    if (kind == MAIN_STREAM_TYPE::Event_Stage) co_await EventStageMissionManager::Load();
    else if (kind == MAIN_STREAM_TYPE::Another_Two)
        co_await AnotherTwoMissionManager::Load(AnotherTwoMissionManager::Instance().Current.Data->Mission_ChapterNo, true);
    else co_await MissionManager::Load(MissionManager::Instance().Current.Data->Mission_ChapterNo, true);
}

void EndCurrentMission() {
    if (IsSecondSeason()) AnotherTwoMissionManager::Mission_End();
    else MissionManager::Mission_End();
}

// A stars_max above 0 is the sign of payment. Without a mission there is nothing to look up, and
// the answer is no.
template <class Missions> static bool HasStars() {
    const auto& mission = Missions::Instance().Current.Data;
    return mission && Missions::GetPlayLog(mission->Index).stars_max > 0;
}

bool HasStoryPaid() {
    if (IsEventStage()) return EventStageMissionManager::GetEventStageCurrentData().stars_max > 0;
    return IsSecondSeason() ? HasStars<AnotherTwoMissionManager>() : HasStars<MissionManager>();
}

// Overwrites a kept reward that nobody has taken. Keeping and taking each look up the state
// afresh, so the season must be the same at both calls.
void KeepSceneReward() { CurrentPlayState().SceneReward = CurrentPlayState().RewardDb; }

std::optional<RewardDB> TakeSceneReward() { return std::exchange(CurrentPlayState().SceneReward, {}); }

Async<> TellOfNewLevel() {
    // Both levels are read before the waits, so the popup shows them as they were at the call.
    // From 12 to 13 it opens; at 12 and 12 the call ends here.
    long before = CurrentPlayState().PrevLevel, level = CPlayer::Instance().Level;
    if (level <= before) co_return;
    constexpr double SettleSeconds = 0.5; // The effects of the answer that brought the level begin first.
    co_await Seconds(SettleSeconds);
    // Checked after the pause, so that a popup opened during it goes first as well.
    co_await Until([] { return !CPopupManager::HasSomePopup(); });
    co_await CPopupManager::WaitUntilClosed(PlayerPopups::ShowPopupLevelUp(level, before));
}

void BeginAttempt(const MissionData& mission) {
    MissionManager::MakeGameKey();
    // A mission without a chapter is logged under this fixed member.
    MEMBER_TYPE member = mission.Chapter ? mission.Chapter->GetChapterMemberType() : MEMBER_TYPE::MEMBER_QUELT;
    CorvaneLog::SendCorvaneLog_Mission_Start1(StageModeOf(mission), mission.Mission_Att, member, mission.Mission_ChapterNo, mission.Index);
}

// Draws 16 characters independently, so one may recur. Those that stand in the pool several times
// come up more often.
std::string NewPlayKey() {
    constexpr std::string_view Pool = "BA1X60R7Z6M8YW6AF4QWTG1Z2B03HA1KTK5D84QPPB29D39N057Z8NX9K1F7GHYN24RGQ3M5";
    constexpr int KeyLength = 16;
    std::string key;
    // The pool's last place is never drawn.
    for (int i = 0; i < KeyLength; ++i) key += Pool[RandomInt(0, int(Pool.size()) - 1)];
    return key;
}

// The badge is on until the player has looked at today's condition, and only then does the condition count.
bool DoesTodayConditionCount() {
    const OptionalBadges& badges = CMainPageDataManager::Instance().Badge;
    // Badges that have not arrived count as seen, so they do not hold the condition back.
    bool isUnseen = badges && badges->cond != 0;
    return CSharedParameter::Instance().CurrentTodayConditionInfo && !isUnseen;
}

// Clears both flags without asking which story kind is in play, so the caller need not know it.
void EndTodayCondition() {
    MissionManager::Instance().isTodayconditionApply = false;
    AnotherTwoMissionManager::Instance().isTodayconditionApply = false;
}

void LogMissionResultOf(const PacketAnswer& answer, int stars) {
    bool isSweep = answer.Id == PACKET_ID::MISSION_AUTO;
    // A sweep sends its start log here, just before its result. It counts as a success even with 0
    // stars, while a played mission with 0 stars is a failure.
    if (isSweep) CorvaneLog::SendCorvaneLog_Mission_Start2(&answer.Reward, 0);
    CorvaneLog::SendCorvaneLog_Mission_Result(&answer.Reward, isSweep || stars > 0 ? LogMissionResult::Success : LogMissionResult::Failure,
                                              stars);
}

} // namespace game
