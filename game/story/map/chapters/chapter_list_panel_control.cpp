/*
 * Keeps the story map's head in step with the chapter in play and lets the player move to another
 * one. A change of the manager's chapter index calls Init, which redraws everything from
 * MissionManager. A tapped row or an arrow leads to OnSelectChapter instead, which first has the
 * manager select the chapter and then opens a pending mission or redraws the head and the list.
 * The map itself follows through MapSelectFunc. List, stars and colours are read from the
 * manager's current state, so they may be redrawn only after the selection has succeeded.
 */
#include "game/story/map/chapters/chapter_list_panel_control.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/core/director.h"
#include "game/common/types/ids.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_exception.h"
#include "game/scenario/scenario_director.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/story/main_stream_manager.h"
#include "game/story/map/chapters/map_total_score_control.h"
#include "game/story/map/main_stream_map_canvas_manager.h"
#include "game/story/map/map_helpers.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/openers/story_popups.h"
#include <algorithm>
#include <utility>

namespace game {

DESCRIBE(ChapterListPanelControl, ChapterHeaderBase);

// Buttons.

void ChapterListPanelControl::OnStart() {
    // The base class binds the show button and hides the list here; without this call the list
    // could not be unfolded.
    ChapterHeaderBase::OnStart();
    MissionManager::Instance().Chapter_Index_Property.BindChanges(this, &Self::Init);
    MemberChangeButton->Bind(this, &Self::ShowSeasonSelection);
    ChapterInfoButton->Bind(this, &Self::ShowDescription);
    ChapterRewardPopupButton->Bind(this, &Self::ShowRewards);
    // The neighbour is looked up at the tap, so the arrows need no new binding when the chapter
    // changes.
    NextChapterButton->Bind(this, [this] { return StepTo(MissionManager::GetCurrentChapter()->GetNextChapter()); });
    PrevChapterButton->Bind(this, [this] { return StepTo(MissionManager::GetCurrentChapter()->GetPrevChapter()); });
}

void ChapterListPanelControl::ShowSeasonSelection() {
    MissionManager& missions = MissionManager::Instance();
    // Noted before the popup opens, so that the popup already finds the member whose story is in
    // play.
    missions._playingMember = missions.MemberType;
    StoryPopups::ShowAnotherSeasonSelectPopup();
}

void ChapterListPanelControl::ShowDescription() {
    if (!IsMemberStory()) {
        StoryPopups::ShowPopupCurrentStoryDesc();
        return;
    }
    Ref<CMainStreamMapCanvasManager> map = CMainStreamMapCanvasManager::Instance();
    // The popup gets null for the map when no map screen exists.
    StoryPopups::ShowPopupMemeberHistory(MissionManager::GetCurrentChapter()->GetChapterMemberType(), map ? map->ObjectRef() : nullptr);
}

void ChapterListPanelControl::ShowRewards() {
    // The popup receives the score panel's UpdateBadge as a callback, so the badge can be worked
    // out again without the popup knowing the panel.
    StoryPopups::ShowChapterRewardPopup({TotalScorePanel.Get(), &MapTotalScoreControl::UpdateBadge});
}

Async<> ChapterListPanelControl::StepTo(Chapter neighbour) {
    // The first and the last chapter have no neighbour on one side; a tap there does nothing.
    if (!neighbour) return {};
    return OnSelectChapter(neighbour); // It hides the button, unless the chapter is refused.
}

// The chapter in play.

void ChapterListPanelControl::Init() {
    // This returns early when there is no chapter in play, but the list is folded in either case.
    InitLoadedChapter();
    CloseList();
}

void ChapterListPanelControl::InitLoadedChapter() {
    Chapter chapter = MissionManager::GetCurrentChapter();
    if (!chapter) return;
    FocusChapter(chapter->Index);
    SetChapterTitle(*chapter);
    // Comes after the chapter is known to exist, because ListChapters reads the current chapter's
    // index without a check.
    InitChapterListPanel();
    MapSelectFunc(chapter->Index);
    TotalScorePanel->SetScore(MissionManager::StarMax(), MissionManager::StarScore());
    HideChapterButtons();
    ShowStoryHeader();
}

void ChapterListPanelControl::SetChapterTitle(const ChapterData& chapter) {
    // The story's kind is read once, and each call then names two styles: first the one for a
    // member's story, then the one for the group's.
    auto paint = [isMemberStory = IsMemberStory()](Ref<Graphic> graphic, const char* inMemberStory, const char* inGroupStory) {
        graphic->SetColor(StyleColor(isMemberStory ? inMemberStory : inGroupStory));
    };
    paint(ChapterNumberText, "paper", "map-number");
    paint(ChapterTitleText, "paper", "map-title");
    paint(CurrentScore, "map-score-light", "map-score");
    paint(TotalScore, "map-score-light", "map-score");
    paint(RewardIcon, "map-score-light", "map-score");
    paint(ShowButton->Find<Image>("Caption/Icon_open"), "map-score-light", "map-list-icon");
    for (Ref<Button> button : {NextChapterButton, PrevChapterButton}) paint(button->Find<Image>("Deco/Image"), "paper", "map-score");

    int number = int(chapter.Chapter_No);
    ChapterTitleText->SetText(GetString(chapter.GetChapterTitle()));
    ChapterNumberText->SetText(GetStringFormat("QueltStory_Title_002", number));
    CardImages::GetChapterMapTopImage(ChapterImage, chapter.IsMemberScenario(), int(chapter.GetChapterMemberType()), number);
}

Async<> ChapterListPanelControl::OnSelectChapter(Chapter chapter) {
    try {
        // Both ways out lie before the first redraw, so a failed selection never leaves the head
        // half changed.
        if (!co_await MissionManager::SelectChapter(chapter)) co_return;
    } catch (const PacketException&) {
        co_return; // The player has been told.
    }
    TotalScorePanel->SetScore(MissionManager::StarMax(), MissionManager::StarScore());
    // A pending mission leads away from the map, so the rest of the redraw is skipped. Only the
    // stars have been updated by then.
    if (auto pending = MissionManager::TakePendingMission()) co_return co_await OpenMission(pending);
    ShowStoryHeader();
    FocusChapter(chapter->Index);
    SetChapterTitle(*chapter);
    InitChapterListPanel();
    HideChapterButtons();
    MapSelectFunc(chapter->Index);
}

// A card mission opens its own UI and ends here, without Mission_Start. Other missions need the
// server's consent before the scene changes; a refusal leaves the player on the map.
Async<> ChapterListPanelControl::OpenMission(std::shared_ptr<const MissionData> mission) {
    if (mission->IsCardMission()) co_return CMainStreamManager::EnableMissionUI(mission->Index);
    // Mission_Start is called without arguments, so the mission has to be in Current before it.
    MissionManager::Instance().Current.SetData(mission);
    if (!co_await IsGranted(MissionManager::Mission_Start())) co_return;
    // The scene's name is set before the change, so that it is in place when the scenario scene
    // starts.
    ScenarioDirector::SetSceneName(mission);
    CDirector::ChangeScene(CSceneId::SCENARIO_SCNE);
}

// The list.

void ChapterListPanelControl::InitChapterListPanel() {
    MEMBER_TYPE member = MissionManager::Instance().MemberType;
    // With chapter index 3 in play and 5 next, ListChapters puts a badge on row 5 and on the
    // head's chapter number. When the next chapter is null or already in play, neither has one.
    ListChapters<MissionManager>(MissionDataManager::GetChapterList(MissionManager::Mission_SceneType(), member),
                                 MissionManager::ChapterToContinue(member));
}

// Data is passed by value, so the coroutine shares ownership of the chapter. It needs that,
// because the redraw clears the rows while it is still running.
void ChapterListPanelControl::SelectRow(const ChapterListItemControl& row) { RunWhileAlive(OnSelectChapter(row.Data)); }

} // namespace game
