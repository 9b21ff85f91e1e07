/*
 * Fills a dialogue box with a speaker's name, picture and line, all of which pass through Say. The
 * public methods differ in their source: the concept's text with the current mission's speaker, or
 * the event stage's own record. SetData chooses between the two itself, but for the closing line
 * the caller must pick SetDataCloseMent or EventStageSetDataCloseMent.
 */
#include "game/story/missions/widgets/mission_staff_dialogue_control.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/strings.h"
#include "game/story/current_play.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/packets.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/mission_play_data.h"
#include "game/story/missions/widgets/dialogue_text_control.h"
#include "game/story/season/another_two_mission_manager.h"

namespace game {

DESCRIBE(MissionStaffDialogueControl, Component, FIELD(MaskImage_), FIELD(StaffImage, "StaffImage"), FIELD(NameText, "Box/Name/Text"),
         FIELD(DialogueText, "Box"));

// The lines are those for 0 to 3 stars.
static std::string LineFor(int stars, const std::array<std::string, 4>& lines) {
    // The star count is the index, so 0 picks the failure line and 2 the third one. A count
    // outside 0 to 3 yields an empty key instead of reading past the array.
    return stars >= 0 && stars < int(lines.size()) ? lines[stars] : "";
}

void MissionStaffDialogueControl::Say(const std::string& nameKey, long picture, const std::string& lineKey) {
    SetActive(true);
    NameText->SetText(GetString(nameKey));
    DialogueText->SetActive(true);
    DialogueText->SetText(GetString(lineKey));
    // NextButtonFunc is looked up when the box closes, so it may be set or replaced after the line
    // is shown.
    DialogueText->CloseFunction = {this, [this] { NextButtonFunc(); }};
    ResourceLookups::GetSprite(picture, StaffImage, false);
    // The mask is optional. Where there is one, it is fetched with the same id as the picture, so
    // that the two match.
    if (!MaskImage_) return;
    MaskImage_->SetEnabled(true);
    ResourceLookups::GetMaskSprite(picture, MaskImage_, false);
}

void MissionStaffDialogueControl::SayAsMissionStaff(const std::string& lineKey) {
    // The parameter is `auto` so that one lambda serves the records of both managers, which only
    // need to share these two field names.
    auto sayAsStaffOf = [&](const auto& mission) { Say(mission->Mission_Npc_Title, mission->Mission_Npc_Image, lineKey); };
    if (IsSecondSeason()) sayAsStaffOf(AnotherTwoMissionManager::Instance().Current.Data);
    else sayAsStaffOf(MissionManager::Instance().Current.Data);
}

void MissionStaffDialogueControl::SetData() {
    // The event stage brings its own speaker and text, so the concept is not read for it.
    if (IsEventStage()) return EventStagaSetData();
    SayAsMissionStaff(CurrentConcept().Concept_Npc_Text);
}

void MissionStaffDialogueControl::EventStagaSetData() {
    SC_EVENT_STAGE_CHAPTER_PLAYDATA stage = EventStageMissionManager::GetEventStageCurrentData();
    Say(stage.npc_name, stage.npc_icon, stage.desc);
}

void MissionStaffDialogueControl::SetDataCloseMent() {
    const MissionConceptData& texts = CurrentConcept();
    // The order matters, since LineFor picks by position: failure first, then one, two and three
    // stars.
    SayAsMissionStaff(LineFor(CurrentPlayState().StarScore,
                              {texts.Mission_Fail_Text, texts.Mission_Score1_Text, texts.Mission_Score2_Text, texts.Mission_Score3_Text}));
}

void MissionStaffDialogueControl::EventStageSetDataCloseMent() {
    SC_EVENT_STAGE_CHAPTER_PLAYDATA stage = EventStageMissionManager::GetEventStageCurrentData();
    Say(stage.npc_name, stage.npc_icon, LineFor(stage.stars, {stage.fail_text, stage.clear_text1, stage.clear_text2, stage.clear_text3}));
}

Ref<Object> MissionStaffDialogueControl::GetButtonObject() const { return DialogueText->GetButtonObject(); }

void MissionStaffDialogueControl::Release() {
    // The images go first, while the box is still there as a child. Once it is destroyed the
    // control can no longer speak.
    ResourceLookups::ReleaseChildImg(ObjectRef());
    if (DialogueText) DialogueText->GetObject().Destroy();
}

} // namespace game
