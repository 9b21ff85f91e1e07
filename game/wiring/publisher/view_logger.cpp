// What the view logger needs of the missions.
#include "game/publisher/crash/view_logger.h"
#include "engine/text/format.h"
#include "game/app/helpers/extensions.h"
#include "game/common/types/main_stream_type.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/missions/mission_manager.h"
#include <cctype>

namespace game {

std::shared_ptr<const MissionData> ViewLogger::MissionInPlay() { return MissionManager::Instance().Current.Data; }

// During an event stage with data, the title comes from the event alone and the given mission is
// not used. Otherwise it is the member's name in capitals, an underscore and the full title: "abc"
// and "1-2" give "ABC_1-2".
std::string ViewLogger::TitleOf(const MissionData& mission) {
    const EventStageMissionManager& event = EventStageMissionManager::Instance();
    if (IsEventStage() && event.MissionEventStageData)
        return Format("Main_{0}-None {1}", event.MissionEventStageData->chapter, event.MissionEventStageData->main_title);

    // A mission without a chapter has no member to ask for, so it is logged under MEMBER_QUELT.
    std::string member = Extensions::ToMemberString(mission.Chapter ? mission.Chapter->GetChapterMemberType() : MEMBER_TYPE::MEMBER_QUELT);
    for (char& letter : member) letter = char(std::toupper(letter));
    return member + "_" + mission.GetFullTitle();
}

} // namespace game
