/*
 * Fills a panel that shows one mission concept at a time: heading, possible drops and special
 * reward. Both SetData overloads keep their mission, build a list with a single concept code and
 * draw it, while the paging buttons go through MoveTo, which redraws and then reports the change.
 * ShowConcept chooses the layout by the story in play, not by the overload that was called, so the
 * two must agree when SetData runs. The two story layouts share ShowHeading and ShowDrops and
 * differ in their special reward; the event stage reads its drops from the current stage's data.
 */
#include "game/story/missions/pages/mission_reward_page_navigation_control.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/common/types/reward_type.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/drop_table.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/helpers/reward_picture.h"
#include "game/shared_ui/tips/event_tool_tip.h"
#include "game/story/current_play.h"
#include "game/story/event/event_look.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/packets.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/mission_data.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/mission_reward_item_control.h"
#include "game/story/missions/user_chapter_data.h"
#include "game/story/missions/widgets/mission_keyword_panel_control.h"
#include "game/story/season/another_two_data_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/ui/widgets/select_item_control.h"

namespace game {

// RewardList is bound twice, once as the object whose pivot ShowEventStage moves and once as the
// vector of reward slots. The condition and count texts are optional because only ShowRateReward
// writes to them.
DESCRIBE(MissionRewardPageNavigationControl, Component, FIELD(ConceptTitleText, "Title/Text"), FIELD(NextButton), FIELD(PrevButton),
         FIELD(KeywordPanel, "ConceptArea/Row/Keywords"), FIELD(m_Rect_ScrollContent, "RewardArea/RewardList"),
         FIELD(Reward_List, "RewardArea/RewardList"), FIELD(m_Text_Special_Desc3, "Special/Condition", Optional),
         FIELD(m_Text_Special_Count, "Special/Count", Optional), FIELD(m_Image_Special, "Special/Image"),
         FIELD(m_obj_Special_Dim, "Special/Dim"));

void MissionRewardPageNavigationControl::OnWake() {
    if (PrevButton) PrevButton->OnCLickFunc.Bind(this, &Self::Prev);
    if (NextButton) NextButton->OnCLickFunc.Bind(this, &Self::Next);
}

// The mission must not be null. It is stored before drawing because ShowStarReward reads Data.
// With one code in the list, index 0 is the only valid position, and ValueChangeFunction does not
// run here.
void MissionRewardPageNavigationControl::SetData(std::shared_ptr<const MissionData> mission) {
    Data = mission;
    Index_List = {mission->Mission_Concept};
    CurrentIndex = 0;
    ShowConcept();
}

// The concept code is the mission's own Index here, which ShowSecondSeason looks up in
// AnotherTwoDataManager; the other overload takes Mission_Concept instead.
void MissionRewardPageNavigationControl::SetData(std::shared_ptr<const AnotherTwoData> mission) {
    AnothertwoData = mission;
    Index_List = {mission->Index};
    CurrentIndex = 0;
    ShowConcept();
}

// An index outside the list changes nothing and tells nobody: with a single concept, Next asks for
// 1 and Prev for -1, and both return at once. The callback comes last, so a listener that calls
// GetSelectedConceptCode gets the new code.
void MissionRewardPageNavigationControl::MoveTo(int index) {
    if (index < 0 || index >= int(Index_List.size())) return;
    CurrentIndex = index;
    ShowConcept();
    ValueChangeFunction();
}

// Slots count from 1 and the array from 0, so slot 3 reads drops[2], which is drop_index3, while
// slots 0 and 6 give 0.
long MissionRewardPageNavigationControl::GetEventStageDropIndex(int slot) {
    SC_EVENT_STAGE_CHAPTER_PLAYDATA stage = EventStageMissionManager::GetEventStageCurrentData();
    int drops[] = {stage.drop_index1, stage.drop_index2, stage.drop_index3, stage.drop_index4, stage.drop_index5};
    return slot >= 1 && slot <= int(std::size(drops)) ? drops[slot - 1] : 0;
}

void MissionRewardPageNavigationControl::ShowConcept() {
    switch (StoryInPlay()) {
        case MAIN_STREAM_TYPE::Event_Stage: return ShowEventStage();
        case MAIN_STREAM_TYPE::Another_Two: return ShowSecondSeason();
        default: return ShowStory();
    }
}

void MissionRewardPageNavigationControl::ShowHeading(const std::string& titleKey, const MissionConceptData& data) {
    ConceptTitleText->SetText(GetString(titleKey));
    KeywordPanel->ShowConcept(data);
}

// The slot may have been hidden for the mission that the page showed before.
static void ShowDrop(MissionRewardItemControl& slot, std::shared_ptr<const DropTable> box) {
    // The slot is switched on before SetData, so that whatever SetData decides about its
    // visibility stands. ShowEventStage counts the slots by that final state.
    slot.SetActive(true);
    slot.SetData(box, false).ShowCount(false);
}

// A short row of drops is centred, and a long one begins at the left.
void MissionRewardPageNavigationControl::ShowEventStage() {
    constexpr int MostCentred = 3;
    // Without an event colour the title keeps the colour it has.
    if (std::optional<Color> color = EventColor(EVENT_STAGE_DATA_KEY::Event_Stage_List_Font_Color_3)) ConceptTitleText->SetColor(*color);
    ShowHeading(CurrentConcept().Concept_Title, CurrentConcept());
    int shown = 0;
    for (int slot = 0; slot < int(Reward_List.size()); ++slot) {
        ShowDrop(*Reward_List[slot], MissionDataManager::GetDropTable(GetEventStageDropIndex(slot)));
        if (Reward_List[slot]->GetObject().IsActiveSelf()) ++shown;
    }
    // The placement is read, changed and written back, so everything but the pivot is kept. Three
    // visible slots give a horizontal pivot of 0.5, four give 0.
    Placement placement = m_Rect_ScrollContent->GetPlacement();
    placement.pivot = {shown <= MostCentred ? 0.5f : 0.f, 1};
    m_Rect_ScrollContent->Place(placement);
}

void MissionRewardPageNavigationControl::ShowSecondSeason() {
    auto data = AnotherTwoDataManager::GetConceptData(GetSelectedConceptCode());
    // A code without concept data leaves the panel as it was, including the special area.
    if (!data) return;
    ShowHeading(data->GetTitle(), *data);
    ShowDrops(*data, true);
    ShowRateReward();
}

void MissionRewardPageNavigationControl::ShowStory() {
    auto data = MissionDataManager::GetConceptData(GetSelectedConceptCode());
    if (!data) return;
    ShowHeading(data->Concept_Title, *data);
    ShowDrops(*data, false);
    ShowStarReward();
}

// Slot 0 stands for gold, so the list needs at least one slot and the drop tables start at slot 1.
// With hidesRepeats, tables 7, 9 and 7 in slots 1 to 3 show 7 and 9, and slot 3 is given a null
// table; otherwise all three are passed on.
void MissionRewardPageNavigationControl::ShowDrops(const MissionConceptData& data, bool hidesRepeats) {
    Reward_List.at(0)->SetData(REWARD_TYPE::GOLD, int(data.reward_gold_min)).ShowCount(false);
    std::vector<long> shown;
    for (int slot = 1; slot < int(Reward_List.size()); ++slot) {
        auto box = data.GetConceptRewardDropTable(slot);
        if (box && hidesRepeats && std::ranges::count(shown, box->Index) > 0) box = nullptr;
        if (box) shown.push_back(box->Index);
        ShowDrop(*Reward_List[slot], box);
    }
}

// The special reward.

void MissionRewardPageNavigationControl::ShowSpecialArea(bool shown) { m_Image_Special->GetObject().Parent().SetActive(shown); }

// An id of 0 or less means that the mission has no such reward, and the whole area is hidden. The
// dim lies over a reward already earned, which is when the best star count equals StarsPerMission.
void MissionRewardPageNavigationControl::ShowStarReward() {
    long costumeId = Data->Mission_Star_index2;
    ShowSpecialArea(costumeId > 0);
    if (costumeId <= 0) return;
    if (auto costume = CItemManager::GetCosmeticData(costumeId)) ResourceLookups::GetSprite(costume->ThumbnailID, m_Image_Special, false);
    bool isEarned = MissionManager::GetCurrentPlayData().stars_max == UserChapterData::StarsPerMission;
    m_obj_Special_Dim->SetActive(isEarned);
    // GetOrAdd reuses the tooltip from an earlier call, so redrawing does not pile up components.
    m_Image_Special->GetObject().GetOrAdd<EventToolTip>()->SetItemInfo(costumeId, ITEM_TYPE::COSMETIC);
}

void MissionRewardPageNavigationControl::ShowRateReward() {
    const AnotherTwoData& mission = *AnothertwoData;
    ShowSpecialArea(mission.First_Clear_Point >= 1);
    if (mission.First_Clear_Point < 1) return;
    m_Text_Special_Count->SetText(std::to_string(mission.reward_count));
    m_Text_Special_Desc3->SetText(GetStringFormat("Another_S2_Mission_Rate", mission.NeededRate()));
    // The reward counts as earned from the needed rate upwards, the rate itself included.
    m_obj_Special_Dim->SetActive(AnotherTwoMissionManager::GetCurrentPlayData().percent >= float(mission.NeededRate()));
    Ref<EventToolTip> tooltip = m_Image_Special->GetObject().GetOrAdd<EventToolTip>();
    // An item needs its own table entry for the picture and the tooltip; other reward types are
    // shown by the icon of their type.
    if (mission.reward_type != REWARD_TYPE::ITEM) {
        ShowRewardTypeIcon(m_Image_Special, mission.reward_type);
        tooltip->SetItemInfo(mission.reward_type);
    } else if (auto item = CItemManager::GetNormalItemData(mission.reward_id)) {
        ResourceLookups::GetSprite(item->ThumbnailID, m_Image_Special, false);
        tooltip->SetItemInfo(mission.reward_id, ITEM_TYPE::NORMAL_ITEM);
    }
}

} // namespace game
