/*
 * Builds one chapter's wheel of markers and reacts as it turns. InitMap adds a marker for each
 * mission, marks the newest, turns the wheel to it and, after a chapter's last mission, plays the
 * closing effect. Each turn reported by the wheel moves the decorations and decides which chapter
 * button shows. What is open or reached comes from the mission manager, the rows from the data
 * manager.
 */
#include "game/anotherstory/map/another_two_map_panel.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/anotherstory/another_two_data.h"
#include "game/anotherstory/another_two_data_manager.h"
#include "game/anotherstory/another_two_mission_manager.h"
#include "game/anotherstory/map/another_two_circle_scroll_view_control.h"
#include "game/anotherstory/map/another_two_map_object_control.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/publisher/corvane_sdk.h"
#include "game/storymap/circle_scroll_view_control.h"
#include "game/storymap/map/marker_helpers.h"
#include "game/storymap/map_helpers.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

using Season = AnotherTwoMissionManager;

DESCRIBE(AnotherTwoMapPanel, Component, FIELD(MapScroll), FIELD(Objects), FIELD(NextChapterButton), FIELD(PrevChapterButton));

// This ends the looping sound of the newest marker.
void AnotherTwoMapPanel::OnDisable() {
    if (!Stage::IsQuitting()) CSoundManager::StopSound(SoundCategory::Effect);
}

// The effect lies on the popup layer, which outlives the map.
void AnotherTwoMapPanel::OnDestroy() {
    if (chapterEffect) chapterEffect->Destroy();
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
        // The first mission counts as open whatever the play log says, so a chapter with missions
        // has at least one open marker.
        const bool isOpen = markers.empty() || Season::IsOpenedMissionInChapter(mission->Index);
        openCount += isOpen;
        markers.push_back(AddMarker(mission, isOpen));
    }
    if (openCount > 0) {
        // Takes the open missions to come first in table order: with 3 open out of 5, the newest
        // is the marker at position 2.
        const long newest = markers[openCount - 1]->GetData()->Index;
        // Only the story's next mission counts as new, and only until it has earned a star.
        if (newest == Season::GetNextMission() && Season::GetPlayLog(newest).stars == 0) markers[openCount - 1]->SetNew();
    }
    MapScroll->RotateToMaxPosition(openCount);
    // Reading the flag also clears it, so building the map again does not repeat the effect.
    if (std::exchange(Season::GetCurrentChapterPlayData().isLastMissionClear, false))
        LastChapterMissionEffect(chapter->Chapter_No, {this, &Self::GoOnToNextChapter});
}

void AnotherTwoMapPanel::InitMap() {
    if (auto chapter = AnotherTwoDataManager::GetChapterOfMission(Season::GetLastArrivedMissionIndex())) InitMap(chapter->Index);
    // Hidden after the build, because that registers ObjectsRotate, which can show them. This also
    // happens when no chapter was found.
    for (Ref<Button> button : {NextChapterButton, PrevChapterButton}) button->SetActive(false);
}

Ref<AnotherTwoMapObjectControl> AnotherTwoMapPanel::AddMarker(std::shared_ptr<const AnotherTwoData> mission, bool isOpen) {
    constexpr long LastSlot = 3;
    Ref<Object> item = MapScroll->CreateAndGetNewItem();
    MapScroll->AddItem(item);
    Ref<AnotherTwoMapObjectControl> marker = item->InChildren<AnotherTwoMapObjectControl>(true);
    // Positions outside the slots go to the nearest one: 5 lands in slot3 and -1 in slot0.
    marker->GetObject().SetParent(item->Find(Format("slot{0}", std::clamp(mission->Stage_Position, 0L, LastSlot))));
    // The local position is relative to the parent, so it is zeroed after the marker has moved
    // into its slot.
    GameObjectHelperUtils::SetGameObjectLocalPositionToZero(&marker->GetObject());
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
    // A null target hides the button even if show is true, and its label is then left alone.
    button.SetActive(target && show);
    if (target && show) button.GetObject().InChildren<Text>(true)->SetText(GetStringFormat("QueltStory_Title_002", target->Chapter_No));
}

void AnotherTwoMapPanel::ShowNextChapterButton(bool show) {
    // Needs a loaded current chapter, as the pointer is used unchecked.
    Season::Chapter next = Season::GetCurrentChapter()->GetNextChapter();
    Season::Chapter reached = AnotherTwoDataManager::GetChapterOfMission(Season::GetNextMission());
    // The button also requires the story to have reached the next chapter. Comparing ids works as
    // long as they rise in story order.
    ShowButtonTo(next, *NextChapterButton, show && next && reached && reached->Index >= next->Index);
}

void AnotherTwoMapPanel::ShowPrevChapterButton(bool show) {
    ShowButtonTo(Season::GetCurrentChapter()->GetPrevChapter(), *PrevChapterButton, show);
}

void AnotherTwoMapPanel::ObjectsRotate(WheelTurn turn) {
    constexpr float Slack = 0.01f; // The wheel comes to rest within a thousandth of a degree of its grid.
    TurnDecorations(Objects, turn.delta);
    // Angles fall from 0 at the first marker to maxAngle at the last. With maxAngle at -90, an
    // angle of -90 offers the next chapter, -0.005 the previous one, and -45 neither. If maxAngle
    // is 0, both ends coincide and the end wins, so the previous button stays hidden.
    const bool isAtEnd = turn.angle <= turn.maxAngle;
    ShowNextChapterButton(isAtEnd);
    ShowPrevChapterButton(!isAtEnd && turn.angle >= -Slack);
}

// The end of a chapter.

void AnotherTwoMapPanel::LastChapterMissionEffect(long chapterNumber, Callback action) {
    // Removes an effect still on display, since the field can track just one for OnDestroy.
    if (chapterEffect) chapterEffect->Destroy();
    chapterEffect = ShowChapterEndEffect(chapterNumber, action);
}

void AnotherTwoMapPanel::GoOnToNextChapter() {
    Season::Chapter next = Season::GetCurrentChapter()->GetNextChapter();
    // Clicking the button takes the same path as the player's own tap. A next chapter that cannot
    // be entered yet brings up its message instead, and after the last chapter nothing happens.
    if (next && next->CheckEnterableByArrive()) NextChapterButton->Click();
    else if (next) CPopupManager::Alert(next->GetNotArrivedMsg());
}

void AnotherTwoMapPanel::ChannelConnect() {
    if (!CCorvaneSDK::isChannelConnect()) Run(OfferAccountLink());
}

} // namespace game
