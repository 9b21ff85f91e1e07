/*
 * Works out how to label the story in play. The event stage is considered first, then the second
 * season, then the ordinary story mission, and the first that applies decides, even when it has no
 * mission to offer. The member and the ended story are filled in only for an ordinary mission.
 */
#include "game/scenario/story_number.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/resources/strings.h"
#include "game/scenario/scenario_director.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/packets.h"
#include "game/story/missions/mission_data.h"
#include "game/story/season/another_two_mission_manager.h"

namespace game {

// Serves both mission types, which share these member names. The album tutorial starts at branch
// 14 of chapter 2 alone; a mission without a chapter never starts it.
template <class Mission> static std::optional<StoryNumber> NumberOf(const std::shared_ptr<const Mission>& mission) {
    constexpr int AlbumChapter = 2, AlbumMission = 14;
    if (!mission) return std::nullopt;
    bool startsAlbum = mission->Chapter && mission->Chapter->Chapter_No == AlbumChapter && mission->Mission_Branch == AlbumMission;
    return StoryNumber{mission->GetMissionNumberTitle(), mission->GetIcon(), startsAlbum};
}

std::optional<StoryNumber> StoryNumber::Current() {
    if (IsEventStage()) {
        SC_EVENT_STAGE_CHAPTER_PLAYDATA stage = EventStageMissionManager::GetEventStageCurrentData();
        return StoryNumber{std::to_string(stage.seq), stage.type};
    }
    if (IsSecondSeason()) return NumberOf(ScenarioDirector::tAnotherTwoMissionData());
    std::shared_ptr<const MissionData> mission = ScenarioDirector::tMissionData();
    std::optional<StoryNumber> number = NumberOf(mission);
    // A number exists only if the mission is not null, so testing the number first also guards the
    // uses of mission below.
    if (number && mission->IsMemberScenario() && mission->Chapter) {
        number->member = mission->Chapter->GetChapterMemberType();
        if (mission->IsClearLastMission()) number->endedStory = GetString(mission->Chapter->GetChapterTitle());
    }
    return number;
}

} // namespace game
