/*
 * Works out which kind of play is under way and sends the rest of the mission code to the manager
 * that holds its data. The answer is not stored: each question reads the flags of
 * EventStageMissionManager and MainStreamTYpe again, so it changes as soon as they do. An event
 * stage keeps its play state and concept in MissionManager, as a story mission does, and differs
 * only in its log mode and in how its chapter is reloaded.
 */
#include "game/missions/play_kind.h"
#include "game/anotherstory/another_two_mission_manager.h"
#include "game/common/types/main_stream_type.h"
#include "game/events/event_stage_mission_manager.h"
#include "game/missions/mission_manager.h"
#include "game/publisher/corvane_log.h"

namespace game {

static LogStageMode StageModeOf(const MissionData& mission) {
    return mission.IsMemberScenario() ? LogStageMode::MemberStory : LogStageMode::GroupStory;
}

bool IsEventStage() { return EventStageMissionManager::Instance().m_isEventStage; }

bool IsSecondSeason() { return MainStreamTYpe::Instance().CurrentMainStreamType == MAIN_STREAM_TYPE::Another_Two; }

PlayKind CurrentPlayKind() {
    // The event stage comes first because both conditions can hold at once; it then wins over the
    // second season.
    if (IsEventStage()) return PlayKind::EventStage;
    return IsSecondSeason() ? PlayKind::SecondSeason : PlayKind::Story;
}

// The reference is to the manager's live state. It stays with that manager even if the kind of
// play changes afterwards, so ask again instead of keeping it.
MissionPlayState& CurrentPlayState() {
    if (CurrentPlayKind() == PlayKind::SecondSeason) return AnotherTwoMissionManager::Instance().Current;
    return MissionManager::Instance().Current;
}

const MissionConceptData& CurrentConcept() {
    std::shared_ptr<const MissionConceptData> selected = MissionManager::Instance().Current.Selected_Concept;
    if (CurrentPlayKind() == PlayKind::SecondSeason) selected = AnotherTwoMissionManager::Instance().Current.Selected_Concept;
    if (!selected) throw NullRefError(typeid(MissionConceptData));
    return *selected;
}

LogStageMode CurrentLogStageMode() {
    switch (CurrentPlayKind()) {
        case PlayKind::EventStage: return LogStageMode::EventStage;
        case PlayKind::SecondSeason: return LogStageMode::SecondSeason;
        default: return StageModeOf(*MissionManager::Instance().Current.Data);
    }
}

// The chapter number is read at the call, so the current mission, or the event stage's data, must
// be set by then.
Async<> ReloadCurrentChapter() {
    switch (CurrentPlayKind()) {
        case PlayKind::EventStage:
            return EventStageMissionManager::Load(EventStageMissionManager::Instance().MissionEventStageData.value().chapter);
        case PlayKind::SecondSeason:
            return AnotherTwoMissionManager::Load(AnotherTwoMissionManager::Instance().Current.Data->Mission_ChapterNo, true);
        default: return MissionManager::Load(MissionManager::Instance().Current.Data->Mission_ChapterNo, true);
    }
}

void EndCurrentMission() {
    if (CurrentPlayKind() == PlayKind::SecondSeason) AnotherTwoMissionManager::Mission_End();
    else MissionManager::Mission_End();
}

void BeginAttempt(const MissionData& mission) {
    MissionManager::MakeGameKey();
    // A mission without a chapter is logged under MEMBER_QUELT.
    MEMBER_TYPE member = mission.Chapter ? mission.Chapter->GetChapterMemberType() : MEMBER_TYPE::MEMBER_QUELT;
    CorvaneLog::SendCorvaneLog_Mission_Start1(StageModeOf(mission), mission.Mission_Att, member, mission.Mission_ChapterNo, mission.Index);
}

} // namespace game
