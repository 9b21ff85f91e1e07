/*
 * Builds the wheel of one chapter from its mission list and handles what follows when that chapter
 * is finished. A build adds one marker for each mission, joins neighbours with lines, marks the
 * next mission as new and turns the wheel to the last open one. It then either celebrates a
 * finished chapter or checks for a due tutorial. After the celebration, the player's tap leads
 * through DismissChapterEffect to the stored action, which by default tries to enter the next
 * chapter. Chapter and progress come from MissionManager, so its current chapter has to match the
 * one being built.
 */
#include "game/story/map/wheel/map_panel_control.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/add_template.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/data/resources/fx_path.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/settings/alram_manager.h"
#include "game/story/map/map_helpers.h"
#include "game/story/map/tutorial/tutorial_cards.h"
#include "game/story/map/wheel/circle_scroll_view_control.h"
#include "game/story/map/wheel/line_object_control.h"
#include "game/story/map/wheel/new_map_object_control.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/popup_level_not_enough.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/widgets/select_item_control.h"

namespace game {

DESCRIBE(MapPanelControl, MapPanelBase, FIELD(MapScroll), FIELD(ChapterNumPanel), FIELD(ChapterNum), FIELD(ChapterNum2));
DESCRIBE(MemberScenarioMapPanelControl, MapPanelControl);

static bool IsMapTutorial() { return TutorialManager::Instance().CurrentStep == TutorialSteps::FirstStory; }

// Building a chapter.

// Lays the line of a wheel item, if it has one, from its marker to the next. The way to a locked marker is pale.
static void Connect(Ref<Object> item, const NewMapObjectControl& from, const NewMapObjectControl& to) {
    constexpr float LockedAlpha = 0.35f;
    Ref<LineObjectControl> line = item->InChildren<LineObjectControl>(true);
    // An item without a line is simply left unconnected.
    if (!line) return;
    Object& trail = line->GetObject();
    trail.SetActive(true);
    trail.SetWorldPosition(from.GetObject().GetWorldPosition());
    line->LookAt(to.ObjectRef());
    // The length is measured after the line has been placed and turned. Its local x axis then
    // points at the target, so the target's local x is the distance between the two markers.
    line->SetLineLength(trail.ToLocal(to.GetObject().GetWorldPosition()).x);
    GameObjectHelperUtils::SetCanvasGroupAlpha(&trail, to.IsLocked() ? LockedAlpha : 1);
}

void MapPanelControl::InitMap(long chapterIndex) {
    // Forgets the marker of an earlier build, which PlayLastSlotEffect would otherwise still mark.
    MapLastSlot = {};
    MapScroll->Init();
    InitChapterNumber();
    auto chapter = MissionDataManager::GetChapterData(chapterIndex);
    if (!chapter) return;
    CSharedParameter::SetChapterNumber(!chapter->IsMemberScenario(), chapter->Chapter_No);
    MapScroll->AddToFunc(this, &Self::ObjectsRotate);

    std::vector<Ref<NewMapObjectControl>> markers;
    int openCount = 0;
    for (const auto& mission : MissionDataManager::GetMissionDataListByChapter(chapterIndex)) {
        // The first mission is open whatever the progress says. This keeps openCount at 1 or more
        // as soon as there is a marker, and the index openCount - 1 below depends on that.
        bool isOpen = markers.empty() || MissionManager::IsOpenedMissionInChapter(mission->Index);
        if (isOpen) ++openCount;
        markers.push_back(AddMarker(mission, isOpen));
    }
    // Wheel items and markers are added in step, so they share an index. Each line belongs to the
    // item it starts from: five markers get four lines, and the last item's line is not laid.
    for (size_t next = 1; next < markers.size(); ++next) Connect(MapScroll->GetItemList()[next - 1], *markers[next - 1], *markers[next]);
    if (!markers.empty()) {
        if (IsMapTutorial()) m_TutoMoveTargetSlot = markers.front()->ObjectRef();
        // Open missions are expected to come before the locked ones. With four open out of six,
        // the marker at index 3 is the candidate for the new mark.
        MarkIfNext(markers[openCount - 1]);
    }
    // During the map tutorial the wheel stays at the first marker, which is also the tutorial's
    // target, however many missions are open.
    MapScroll->RotateToMaxPosition(IsMapTutorial() ? 1 : openCount);

    // UpdateFunc is raised right after the end effect appears, without waiting for the tap. It is
    // not raised when the tutorial opens here or when the chapter is unknown.
    if (MissionManager::GetCurrentChapterPlayData().isLastMissionClear)
        LastChapterMissionEffect(chapter->Chapter_No, {this, &Self::GoOnToNextChapter});
    else if (CheckAndIsShowMemberStoryTutorial()) return;
    UpdateFunc(true);
}

void MapPanelControl::InitMap() {
    // Without such a mission no wheel is built, but the chapter number and the buttons are still
    // set up below.
    if (auto mission = MissionDataManager::GetMissionData(MissionManager::GetLastArrivedMissionIndex(MEMBER_TYPE::MEMBER_QUELT)))
        InitMap(mission->Mission_ChapterNo);
    InitChapterNumber();
    // The buttons are hidden after the build, which overrides whatever the turn of the wheel has
    // shown.
    ShowNextChapterButton(false);
    ShowPrevChapterButton(false);
    MissionManager::Instance().Chapter_Index_Property.BindChanges(this, &Self::InitChapterNumber);
    m_NextButtonEffect = {};
}

Ref<NewMapObjectControl> MapPanelControl::AddMarker(std::shared_ptr<const MissionData> mission, bool isOpen) {
    Ref<Object> item = MapScroll->CreateAndGetNewItem();
    MapScroll->AddItem(item);

    Ref<NewMapObjectControl> marker = item->InChildren<NewMapObjectControl>(true);
    auto kind = NewMapObjectControl::SlotState(mission->Mission_Att);
    marker->Init();
    marker->SetData(mission);
    // SetData comes before SetMapStageSlot, which reads the marker's mission for the plays left
    // and corrects the badge of a locked one.
    marker->SetMapStageSlot(kind, isOpen, IsMemberStory());
    const UserChapterData& progress = MissionManager::GetCurrentChapterPlayData();
    // Only the first entry of TimeLock holds a marker back, and only while time remains. InitMap
    // still counts the mission as open, so MarkIfNext may call SetNew on it. The lock set by
    // LastLock then keeps the effect from starting.
    if (!progress.TimeLock.empty() && progress.TimeLock.front() == mission->Index && progress.TimeLockSecondsLeft() > 0) {
        marker->SetMapStageSlot(kind, false, IsMemberStory());
        marker->LastLock(progress.TimeLockSecondsLeft(), true);
    }
    // The marker must be in its place before InitMap lays the lines, which read its world
    // position.
    marker->PlaceIn(*item, mission->Mission_CoorX);
    return marker;
}

void MapPanelControl::MarkIfNext(Ref<NewMapObjectControl> marker) {
    const MissionData& mission = *marker->GetData();
    if (mission.Index != MissionManager::GetNextMission(mission.Chapter->GetChapterMemberType())) return;
    // At the end of a story, the last mission stays the next one after it has been cleared.
    if (MissionManager::GetPlayLog(mission.Index).stars_max > 0) return;
    int branch = MissionNumber::LastPlayed().branch;
    // The tutorial takes over in two cases: the map tutorial after branch 1, or a tutorial card
    // for the current step and branch. The marker is then only remembered until
    // PlayLastSlotEffect.
    bool tutorialRevealsIt = (IsMapTutorial() && branch == 1) || TutorialCards::Find(TutorialManager::Instance().CurrentStep, branch);
    if (tutorialRevealsIt) MapLastSlot = marker;
    else marker->SetNew();
}

void MapPanelControl::PlayLastSlotEffect() {
    if (MapLastSlot) MapLastSlot->SetNew();
}

void MapPanelControl::InitChapterNumber() {
    auto chapter = MissionManager::GetCurrentChapter();
    if (!chapter) return;
    auto writeNumber = [&](Ref<Object> frame) { frame->Find("Num")->Get<Text>()->SetText(Format("#{0}", chapter->Chapter_No)); };
    ChapterNumPanel->Select(chapter->IsMemberScenario() ? 1 : 0);
    writeNumber(ChapterNumPanel->GetActiveObject());
    for (int frame = 0; frame < int(ChapterNum.size()); ++frame) {
        // Member types count from 1 and frames from 0, so type 3 shows the frame at index 2. A
        // type without a frame hides them all.
        bool isShown = frame + 1 == int(chapter->GetChapterMemberType());
        ChapterNum[frame]->SetActive(isShown);
        if (isShown) writeNumber(ChapterNum[frame]);
    }
    // The group's story is done here. A member's story also gets its header, and ChapterNum2 is
    // hidden.
    if (!chapter->IsMemberScenario()) return;
    ShowStoryHeader();
    ChapterNum2->SetActive(false);
}

// The ends of the wheel.

void MapPanelControl::SetTextColor(Ref<Text> text) { text->SetColor(MapTextColor()); }

static void ShowChapterButton(Ref<Button> button, const ChapterData* target, bool show) {
    // Without a target the button is hidden even if it was asked for, and the chapter's number is
    // not read.
    button->SetActive(target && show);
    Ref<Text> label = button->GetObject().InChildren<Text>(true);
    if (target && show) label->SetText(GetStringFormat("QueltStory_Title_002", target->Chapter_No));
    MapPanelControl::SetTextColor(label);
}

void MapPanelControl::ShowNextChapterButton(bool show) {
    auto current = MissionManager::GetCurrentChapter();
    auto next = current->GetNextChapter();
    auto frontier = MissionDataManager::GetMissionData(MissionManager::GetNextMission(current->GetChapterMemberType()));
    // The next chapter is offered only once the story's next mission lies in it or beyond. If it
    // has index 5, a next mission in chapter 4 keeps the button hidden, and one in chapter 5 shows
    // it.
    bool isReached = next && frontier && frontier->Mission_ChapterNo >= next->Index;
    ShowChapterButton(NextChapterButton, next.get(), show && isReached);
}

void MapPanelControl::ShowPrevChapterButton(bool show) {
    ShowChapterButton(PrevChapterButton, MissionManager::GetCurrentChapter()->GetPrevChapter().get(), show);
}

// The end of a chapter.

void MapPanelControl::LastChapterMissionEffect(int chapterNumber, Callback action) {
    // The flag is cleared as soon as the effect starts, so a rebuild of the map does not celebrate
    // the same chapter again.
    MissionManager::GetCurrentChapterPlayData().isLastMissionClear = false;
    // The action is stored instead of being handed to the effect, because DismissChapterEffect
    // first gives the tutorial its chance. If the tutorial opens, the action does not run.
    afterChapterEffect = action;
    ShowChapterEndEffect(chapterNumber, {this, &Self::DismissChapterEffect});
}

void MapPanelControl::DismissChapterEffect() {
    if (!CheckAndIsShowMemberStoryTutorial() && afterChapterEffect) afterChapterEffect();
}

void MapPanelControl::GoOnToNextChapter() {
    auto next = MissionManager::GetCurrentChapter()->GetNextChapter();
    if (!next) return;
    // Arrival is checked before the requirements, so a player who meets neither hears only about
    // the arrival. The button is lit up only when arrival is fine and a requirement is short.
    if (!next->CheckEnterableByArrive()) {
        CPopupManager::Alert(next->GetNotArrivedMsg());
    } else if (next->CheckEnterableByRequire()) {
        // Entering goes through the button's own click, so it takes the same way as a tap by the
        // player.
        NextChapterButton->Click();
        ChannelConnect();
    } else {
        // A member's chapter names the intimacy it asks for, while a group chapter explains the
        // level in a popup of its own.
        if (next->IsMemberScenario())
            CPopupManager::Alert(GetStringFormat(next->GetShortageLevelMsg(), next->GetMemberScenarioChapter()->ScenarioC_Intimacy));
        else RunWhileAlive(ExplainLevelShortage(next->Chapter_Open));
        LightUpNextButton();
    }
}

Async<> MapPanelControl::ExplainLevelShortage(int level) {
    // The popups follow one another: the shop offer waits for the answer to this one, and the
    // account offer for the shop. The routine ends with the panel.
    co_await PlayerPopups::ShowPopupLevelNotEnough(level)->Answer();
    if (CAlramManager::IsHookShop()) co_await CAlramManager::ShowHookShop();
    ChannelConnect();
}

void MapPanelControl::LightUpNextButton() {
    // Repeated calls keep the one effect instead of stacking copies on the button.
    if (!m_NextButtonEffect) m_NextButtonEffect = AddTemplate(NextChapterButton->ObjectRef(), FxPath::NEXT_CHAPTER);
}

bool MapPanelControl::CheckAndIsShowMemberStoryTutorial() {
    if (!IsMemberStoryTutorialDue()) return false;
    TutorialPopups::ShowTutorialMemberStory();
    return true;
}

} // namespace game
