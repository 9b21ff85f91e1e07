/*
 * Turns the table rows of both story kinds into the one mission type, and answers where a mission
 * stands in its story and how it is titled.
 */
#include "game/story/missions/mission_data.h"
#include "engine/text/format.h"
#include "game/data/resources/strings.h"
#include "game/story/missions/mission_data_manager.h"

namespace game {

MissionData& MissionData::SetScenarioMissionData(const Scenario_MissionData& row) {
    Scenario_MissionData::operator=(row);
    isMemberScenario = true;
    // This must be read before the next line replaces the 0 with the mission's own id, which hides
    // the end of the story.
    endsStory = row.Mission_NextMission == 0;
    if (endsStory) Mission_NextMission = Index;
    Chapter = MissionDataManager::GetChapterData(Mission_ChapterNo);
    return *this;
}

MissionData& MissionData::SetMainStreamMissionData(const MainStream_MissionData& row) {
    // The braces wrap the shared columns in a member's row whose own columns stay at their
    // defaults. That call sets the member flag, so it is cleared afterwards.
    SetScenarioMissionData({row});
    isMemberScenario = false;
    return *this;
}

bool MissionData::IsLastMissionOfChapter() const {
    // A story's last mission names itself as next, so the chapter comparison below would wrongly
    // find the same chapter.
    if (endsStory) return true;
    auto next = MissionDataManager::GetMissionData(Mission_NextMission);
    return !next || next->Mission_ChapterNo != Mission_ChapterNo;
}

std::shared_ptr<const MissionData> MissionData::PrevMission() const {
    for (const auto& mission : MissionDataManager::GetAllMissionData())
        if (mission->Mission_NextMission == Index) return mission;
    // The fallback is a new copy, so compare it by Index and not by pointer.
    return std::make_shared<MissionData>(*this);
}

std::string MissionData::GetTitle() const { return GetString(Mission_Title); }

std::string MissionData::GetMissionNumberTitle() const { return Chapter ? Format("{0}-{1}", Chapter->Chapter_No, Mission_Branch) : ""; }

std::string MissionData::GetFullTitle() const { return Format("{0} {1}", GetMissionNumberTitle(), GetTitle()); }

} // namespace game
