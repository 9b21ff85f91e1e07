/*
 * Prepares an event mission for pages that work on story mission data. Initialize turns the
 * server's record of the mission in play into a MissionData and a MissionConceptData, stores both
 * in MissionManager's current play, closes the sub pages and opens the enter page. The mission in
 * play and the event must be set in EventStageMissionManager before that.
 */
#include "game/story/event/event_stage_mission_process.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "game/app/system/sys_defines.h"
#include "game/story/event/event_stage_mission_enter_page.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/packets.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/mission_data.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/mission_play_data.h"
#include "game/story/missions/pages/base_mission_sub_page.h"
#include <algorithm>

namespace game {

DESCRIBE(EventStageMissionProcess, Component, FIELD(MissionEnterPage, "EnterPage"));

// Only the fields named here are set from the record; the rest keep their defaults. The event's
// own terms are mapped onto the story's: seq becomes the branch and coin_value the feather.
static std::shared_ptr<MissionData> MissionOf(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& stage, long chapter) {
    auto mission = std::make_shared<MissionData>();
    mission->SetMainStreamMissionData({.Index = stage.gdid,
                                       .Mission_ChapterNo = chapter,
                                       .Mission_Branch = stage.seq,
                                       .Mission_Att = stage.type,
                                       .Mission_Feather = stage.coin_value,
                                       .Mission_Title = stage.title,
                                       .Mission_Npc_Title = stage.npc_name,
                                       .Mission_Npc_Image = stage.npc_icon});
    return mission;
}

// The mission's title doubles as the title of its concept. The three scores and their texts go in
// pairs, so score 2 belongs to text 2.
static std::shared_ptr<MissionConceptData> ConceptOf(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& stage) {
    auto goal =
        std::make_shared<MissionConceptData>(MissionConceptData{.Concept_Title = stage.title,
                                                                .Concept_Params = {stage.para1, stage.para2, stage.para3, stage.para4},
                                                                .Mission_Score1 = stage.clear_score1,
                                                                .Mission_Score2 = stage.clear_score2,
                                                                .Mission_Score3 = stage.clear_score3,
                                                                .Mission_Score1_Text = stage.clear_text1,
                                                                .Mission_Score2_Text = stage.clear_text2,
                                                                .Mission_Score3_Text = stage.clear_text3,
                                                                .Mission_Fail_Text = stage.fail_text});
    // Concept_Para_Name must have room for every entry of ABILITY_NAME_KEY, as the copy does not
    // check the length of its target.
    std::ranges::copy(CSysDefines::ABILITY_NAME_KEY, goal->Concept_Para_Name.begin());
    return goal;
}

void EventStageMissionProcess::Initialize() {
    SC_EVENT_STAGE_CHAPTER_PLAYDATA stage = EventStageMissionManager::GetEventStageCurrentData();
    MissionPlayData& play = MissionManager::Instance().Current;
    // value() throws std::bad_optional_access when no event is stored, before the current play is
    // given its new data.
    play.SetData(MissionOf(stage, EventStageMissionManager::Instance().MissionEventStageData.value().chapter));
    play.Selected_Concept = ConceptOf(stage);
    // Closing comes before the enter page is opened, so that no page of an earlier visit stays
    // open beside it.
    for (Ref<BaseMissionSubPage> page : GetObject().AllInChildren<BaseMissionSubPage>(true)) page->Close();
    MoveToMissionEnterPage();
}

// Leaves the mission data alone, so Initialize must have filled the current play before the page
// reads it.
void EventStageMissionProcess::MoveToMissionEnterPage() {
    MissionEnterPage->Show();
    MissionEnterPage->Init(BaseMissionSubPage::IntroFace);
}

} // namespace game
