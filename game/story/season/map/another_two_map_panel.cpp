/*
 * Builds the wheel of one chapter and leads on to its neighbours. InitMap goes through the
 * chapter's missions in order, adds a marker for each, marks the newest one and turns the wheel to
 * the open part. If the chapter's last mission has just been cleared, it then starts the end
 * effect, whose callback moves on to the next chapter. The chapter buttons depend on the season's
 * current chapter and on how far the story has come, not on the markers.
 */
#include "game/story/season/map/another_two_map_panel.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/story/map/wheel/circle_scroll_view_control.h"
#include "game/story/season/another_two_data.h"
#include "game/story/season/another_two_data_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/story/season/map/another_two_circle_scroll_view_control.h"
#include "game/story/season/map/another_two_map_object_control.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

using Season = AnotherTwoMissionManager;

DESCRIBE(AnotherTwoMapPanel, MapPanelBase, FIELD(MapScroll));

// This ends the looping sound of the newest marker.
void AnotherTwoMapPanel::OnDisable() {
    if (!Stage::IsQuitting()) CSoundManager::StopSound(SoundCategory::Effect);
}

// Building a chapter.

void AnotherTwoMapPanel::InitMap(long chapterIndex) {
    auto chapter = AnotherTwoDataManager::GetChapterData(chapterIndex);
    if (!chapter) return;
    CSharedParameter::SetChapterNumber(true, chapter->Chapter_No);
    MapScroll->Init();
    MapScroll->AddToFunc(this, &Self::ObjectsRotate);
    std::vector<Ref<AnotherTwoMapObjectControl>> markers;
    int openCount = 0;
    for (const auto& mission : AnotherTwoDataManager::GetMissionDataListByChapter(chapterIndex)) {
        // The first mission counts as open whatever the season reports, because no marker exists
        // yet when it is checked.
        bool isOpen = markers.empty() || Season::IsOpenedMissionInChapter(mission->Index);
        openCount += isOpen;
        markers.push_back(AddMarker(mission, isOpen));
    }
    if (openCount > 0) {
        // This relies on the open missions standing at the front of the list: with 3 open out of
        // 8, the newest is markers[2]. It is marked only if it is also the story's next mission
        // and has no stars, so an older chapter gets no opening sequence.
        long newest = markers[openCount - 1]->GetData()->Index;
        if (newest == Season::GetNextMission() && Season::GetPlayLog(newest).stars == 0) markers[openCount - 1]->SetNew();
    }
    MapScroll->RotateToMaxPosition(openCount);
    // Reading the flag also clears it, so building the chapter again does not repeat the
    // celebration.
    if (std::exchange(Season::GetCurrentChapterPlayData().isLastMissionClear, false))
        LastChapterMissionEffect(chapter->Chapter_No, {this, &Self::GoOnToNextChapter});
}

void AnotherTwoMapPanel::InitMap() {
    // If the last arrived mission belongs to no chapter, the wheel is left alone, but the buttons
    // are still hidden.
    if (auto chapter = AnotherTwoDataManager::GetChapterOfMission(Season::GetLastArrivedMissionIndex())) InitMap(chapter->Index);
    HideChapterButtons();
}

Ref<AnotherTwoMapObjectControl> AnotherTwoMapPanel::AddMarker(std::shared_ptr<const AnotherTwoData> mission, bool isOpen) {
    Ref<Object> item = MapScroll->CreateAndGetNewItem();
    MapScroll->AddItem(item);
    // The marker sits inside the wheel's item. Init, SetData and SetMapStageSlot must follow in
    // this order, since the last one reads the mission. Each marker starts as not new, and InitMap
    // calls SetNew afterwards where it applies.
    Ref<AnotherTwoMapObjectControl> marker = item->InChildren<AnotherTwoMapObjectControl>(true);
    marker->PlaceIn(*item, mission->Stage_Position);
    marker->Init();
    marker->SetData(mission);
    marker->SetMapStageSlot(AnotherTwoMapObjectControl::SlotState(mission->Mission_Att), isOpen, false);
    return marker;
}

void AnotherTwoMapPanel::SetMapMoveObj(Ref<Object> background) { MapScroll->SetMapMoveObj(background); }

void AnotherTwoMapPanel::Remove() {
    for (Ref<AnotherTwoMapObjectControl> marker : MapScroll->GetContainer()->AllInChildren<AnotherTwoMapObjectControl>(true))
        marker->Remove();
}

// The ends of the wheel.

static void ShowButtonTo(Season::Chapter target, Button& button, bool show) {
    // Without a target chapter the button is hidden even if show is true, and the label is skipped
    // because it needs the chapter's number.
    button.SetActive(target && show);
    if (target && show) button.GetObject().InChildren<Text>(true)->SetText(GetStringFormat("QueltStory_Title_002", target->Chapter_No));
}

void AnotherTwoMapPanel::ShowNextChapterButton(bool show) {
    Season::Chapter next = Season::GetCurrentChapter()->GetNextChapter();
    Season::Chapter reached = AnotherTwoDataManager::GetChapterOfMission(Season::GetNextMission());
    // The story must have reached the next chapter or gone beyond it. If the next chapter has
    // index 3, a next mission in chapter 2 keeps the button hidden, and one in chapter 3 or 4 lets
    // it show.
    ShowButtonTo(next, *NextChapterButton, show && next && reached && reached->Index >= next->Index);
}

void AnotherTwoMapPanel::ShowPrevChapterButton(bool show) {
    ShowButtonTo(Season::GetCurrentChapter()->GetPrevChapter(), *PrevChapterButton, show);
}

// The end of a chapter.

void AnotherTwoMapPanel::LastChapterMissionEffect(long chapterNumber, Callback action) { ShowChapterEndEffect(chapterNumber, action); }

void AnotherTwoMapPanel::GoOnToNextChapter() {
    Season::Chapter next = Season::GetCurrentChapter()->GetNextChapter();
    // Clicking the button takes the same path as a player's tap. A chapter that cannot be entered
    // yet gives its message instead, and after the last chapter nothing happens.
    if (next && next->CheckEnterableByArrive()) NextChapterButton->Click();
    else if (next) CPopupManager::Alert(next->GetNotArrivedMsg());
}

} // namespace game
