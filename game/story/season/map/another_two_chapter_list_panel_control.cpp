/*
 * Draws the head of the season's map and handles the choice of a chapter. The arrow buttons and
 * the rows of the list both end in OnSelectChapter, which asks the season to load the chapter and
 * then either enters a pending mission or redraws the panel. The panel also follows the season's
 * loaded chapter index, so a load begun elsewhere redraws it too. Stars come from the season's
 * state and not from the chapter passed in, so drawing has to follow loading.
 */
#include "game/story/season/map/another_two_chapter_list_panel_control.h"
#include "engine/core/component.h"
#include "engine/core/describe.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/packet_exception.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/main_stream_manager.h"
#include "game/story/season/another_two_data_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/ui/openers/story_popups.h"

namespace game {

using Season = AnotherTwoMissionManager;

DESCRIBE(AnotherTwoMapTotalScoreControl, MapTotalScoreControl);
DESCRIBE(AnotherTwoChapterListPanelControl, ChapterHeaderBase);

StarRewards AnotherTwoMapTotalScoreControl::Rewards() const { return StarRewards::OfSecondSeason(); }

// Returns the chapter with the mission to be played next, or null if the player cannot play it yet.
static Season::Chapter ChapterWithNews() {
    // The next mission is looked up only once a playable one is known to exist.
    return Season::HasPlayableQueltStageMission() ? AnotherTwoDataManager::GetChapterOfMission(Season::GetNextMission()) : nullptr;
}

void AnotherTwoChapterListPanelControl::OnStart() {
    ChapterHeaderBase::OnStart();
    Season::Instance().Chapter_Index_Property.BindChanges(this, &Self::InitLoadedChapter);
    // The current chapter is read at the tap and not at binding, so both arrows stay right after
    // each load without being bound again.
    NextChapterButton->Bind(this, [this] { return StepTo(Season::GetCurrentChapter()->GetNextChapter()); });
    PrevChapterButton->Bind(this, [this] { return StepTo(Season::GetCurrentChapter()->GetPrevChapter()); });
    ChapterInfoButton->Bind(this, [] { StoryPopups::ShowPopupCurrentAnotherTwoStoryDesc(); });
    ChapterRewardPopupButton->Bind(
        this, [this] { StoryPopups::ShowAnotehrTwoChapterRewardPopup({TotalScorePanel.Get(), &MapTotalScoreControl::UpdateBadge}); });
}

Async<> AnotherTwoChapterListPanelControl::StepTo(Chapter neighbour) {
    // At either end of the season there is no neighbour, and the tap finishes without a request.
    if (!neighbour) return {};
    // A chapter that has been loaded hides the button. After a refusal the button stays, and can be tapped again.
    return OnSelectChapter(neighbour);
}

// The chapter in play.

void AnotherTwoChapterListPanelControl::Init() {
    InitLoadedChapter();
    CloseList();
}

// This path puts the chapter's own title in the HUD, whereas OnSelectChapter puts the season's
// title there.
void AnotherTwoChapterListPanelControl::InitLoadedChapter() {
    if (Chapter chapter = Season::GetCurrentChapter()) ShowChapter(*chapter, chapter->ChapterTitle);
}

// The chapter must already be the loaded one: StarMax and StarScore take no chapter, and would
// otherwise show another chapter's stars beside this title.
void AnotherTwoChapterListPanelControl::ShowChapter(const AnotherTwoChapterData& chapter, std::string_view headerTitle) {
    SetChapterTitle(chapter);
    InitChapterListPanel();
    HideChapterButtons();
    TotalScorePanel->SetScore(Season::StarMax(), Season::StarScore());
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Show(HUD_TYPE::SUB, headerTitle);
    MapSelectFunc(chapter.Index);
}

void AnotherTwoChapterListPanelControl::SetChapterTitle(const AnotherTwoChapterData& chapter) {
    for (Ref<Text> text : {ChapterNumberText, ChapterTitleText}) text->SetColor(StyleColor("paper"));
    // The open icon is found by its path below ShowButton, so renaming those objects in the prefab
    // breaks this lookup.
    for (Ref<Graphic> graphic :
         std::initializer_list<Ref<Graphic>>{CurrentScore, TotalScore, RewardIcon, ShowButton->Find<Image>("Caption/Icon_open")})
        graphic->SetColor(StyleColor("map-score-light"));
    ChapterTitleText->SetText(GetString(chapter.GetChapterPopupTitle()));
    ChapterNumberText->SetText(GetStringFormat("QueltStory_Title_002", chapter.Chapter_No));
    if (ChapterImage) CardImages::GetChapterMapTopImage(ChapterImage, false, 0, int(chapter.Chapter_No));
}

// The chapter is taken by value, so the coroutine keeps it alive across its awaits.
Async<> AnotherTwoChapterListPanelControl::OnSelectChapter(Chapter chapter) {
    try {
        // False means that the chapter is closed and SelectChapter has told the player why.
        if (!co_await Season::SelectChapter(chapter)) co_return;
        // The pending mission is taken only after the chapter has loaded, and goes before the
        // redraw: a card mission opens its own page, another kind starts its scene. A refusal of
        // that scene ends in the same catch as a refused load.
        auto pending = Season::TakePendingMission();
        if (!pending) ShowChapter(*chapter, "Another_S2_UI_Title");
        else if (pending->IsCardMission()) CMainStreamManager::AnotherTwoEnableMissionUI(pending->Index);
        else co_await Season::ChangeSceneToScenario(pending->Index);
    } catch (const PacketException&) {} // The player has been told.
}

// The list.

void AnotherTwoChapterListPanelControl::InitChapterListPanel() {
    ListChapters<Season>(AnotherTwoDataManager::GetChapterList(), ChapterWithNews());
}

// Nobody can await this override, so the load runs for as long as the panel lives. The row's
// AnotherTwoData is a chapter here, not a mission.
void AnotherTwoChapterListPanelControl::SelectRow(const ChapterListItemControl& row) { RunWhileAlive(OnSelectChapter(row.AnotherTwoData)); }

} // namespace game
