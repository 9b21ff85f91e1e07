/*
 * Lets the player choose a season, and a member or the play button below it. Initialize connects
 * the list and then takes one of three ways: the member story's intro, the unlocking of the second
 * season, or the plain list. The list reports through OnListMoving and OnSeasonFocused, which hide
 * and show the menu, the particles and the looping sound. While IsStartAnother2Tutorial is set, a
 * new focus is only recorded, and the unlocking steps show the menu themselves. Leaving goes
 * through Close, which stops the sound and runs the close action.
 */
#include "game/story/season/select/popup_another_season_select.h"
#include "engine/core/component.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/add_template.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/defines.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/resources/asset_paths.h"
#include "game/mainpage/carousel/main_page_menu_mid_brand_new.h"
#include "game/mainpage/main_page_canvas_manager.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/main_page_records.h"
#include "game/mainpage/menu/main_page_menu_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_object.h"
#include "game/media/sound_type.h"
#include "game/story/map/popups/member_select_intro.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/story/season/select/another_season_menus.h"
#include "game/story/season/select/popup_another_season_tutorial.h"
#include "game/tutorial/kit/overlay_steps.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupAnotherSeasonSelect::Kind = POPUP_TYPE::ANOTHER_SEASON_SELECT_POPUP;
DESCRIBE(PopupAnotherSeasonSelect, Popup, FIELD(content, "Season_Select"), FIELD(SeasonSelect, "Season_Select/Season"),
         FIELD(BottomMenu, "Season_Select/Bottom_Menu"), FIELD(memberMenu, "Season_Select/Bottom_Menu/Members"),
         FIELD(playMenu, "Season_Select/Bottom_Menu/Play"), FIELD(ObjSeasonSelectParticle, "Fx_Popup_Another_SeasonSelect"),
         FIELD(BtnClose, "Season_Select/Btn_Close"), FIELD(_clearFx, "ClearFx"));

static constexpr MEMBER_TYPE NoMember = MEMBER_TYPE::MEMBER_NONE;

// Does nothing when the lobby, its menu manager or the carousel is missing. The flag is set when
// the popup opens and taken back when it is destroyed.
static void TellCarousel(bool isOpen) {
    Ref<CMainPageCanvasManager> lobby = CMainPageCanvasManager::Instance();
    if (!lobby || !lobby->GetMainPageMenuManager()) return;
    if (Ref<MainPageMenuMidBrandNew> carousel = lobby->GetMainPageMenuManager()->GetMidMenu()) carousel->isAnotherStoryOpen = isOpen;
}

// Returns whether the second season is still locked, though every member's story has passed its open point.
static bool IsSecondSeasonDue() {
    const std::optional<MainPageDB>& top = CMainPageDataManager::Instance().MainTopDB;
    // Without the lobby's scenario data the season counts as not due.
    if (TutorialManager::IsCompletedAnotherSeason2Tutorial() || !top || !top->scenario) return false;
    return std::ranges::all_of(CDefines::Member_Show_List, [&top](MEMBER_TYPE member) {
        return CMainPageDataManager::Another2TutorialCheck(top->scenario->GetMember(member).missionData());
    });
}

// Opening.

void PopupAnotherSeasonSelect::Initialize() {
    TellCarousel(true);
    NavigationManager::Instance().IsGotoContent = false;
    InitUI();
    // The intro path returns here, so it doesn't look at the second season in this opening.
    if (TutorialManager::Instance().CurrentStep == TutorialSteps::MemberStory) return RunWhileAlive(PlayIntro());
    // Set before ShowUI, because the scroll in it can report a focus, and OnSeasonFocused would
    // then show a menu ahead of the unlocking.
    IsStartAnother2Tutorial = IsSecondSeasonDue();
    ShowUI();
    if (IsStartAnother2Tutorial) RunWhileAlive(StartAnother2Tutorial());
}

void PopupAnotherSeasonSelect::InitUI() {
    // Both actions are in place before the list is set up, since it calls them without checking
    // who listens.
    SeasonSelect->ActionMoving = {this, &Self::OnListMoving};
    SeasonSelect->SelectAction = {this, &Self::OnSeasonFocused};
    SeasonSelect->Initialize();
    ObjSeasonSelectParticle->SetActive(false);
    BtnClose->Bind(this, [this] { Close(); }, LongRest);
    playMenu->SetButtonEvent({this, &Self::OnPlayTapped});
    // The slots read this while their rows are being filled, which happens when the member menu is
    // first initialized.
    memberMenu->_ClearEffectMember = _clearMemberType;
}

Async<> PopupAnotherSeasonSelect::PlayIntro() {
    CSoundManager::PlayBGMSound(SoundLocationType::MEMBER_SCENARIO);
    // If the save is refused, the list appears without the intro.
    if (!co_await IsAccepted(TutorialManager::SaveTutorialStep(TutorialSteps::MemberSelect, false, true))) co_return ShowUI();
    _AnotherIntro = AddTemplate(ObjectRef(), CPrefabPath::ANOTHER_STORY_INTRO)->Get<MemberSelectIntro>();
    co_await _AnotherIntro->StartDirection();
    // While this is set, Close ends only the intro; emptied, it lets Close remove the popup.
    _AnotherIntro = {};
    ShowUI();
}

void PopupAnotherSeasonSelect::ShowUI() {
    CSoundManager::PlayBGMSound(SoundLocationType::MAIN_LOBBY);
    // A season that was just cleared takes precedence; with NONE the list goes to the season
    // already in SelectSeason.
    Another_Season season = _clearSeason != Another_Season::NONE ? _clearSeason : SelectSeason;
    content->SetActive(true);
    SelectSeason = season;
    SeasonSelect->FocusingScroll(season);
}

void PopupAnotherSeasonSelect::ShowTitle(bool show) {
    for (const char* name : {"Title", "Text"}) content->Find(name)->SetActive(show);
}

// The menu below the seasons.

void PopupAnotherSeasonSelect::OnListMoving() {
    ObjSeasonSelectParticle->SetActive(false);
    BottomMenu->Hide();
}

void PopupAnotherSeasonSelect::OnSeasonFocused(SeasonFocus focus) {
    // Recorded even during the unlocking, because UnlockSecondSeason relies on both values.
    SelectSeason = focus.season;
    SelectMenuType = focus.menu;
    if (!IsStartAnother2Tutorial) ShowBottomMenu(focus.isUnlocked, focus.isEffectPlay, false);
}

void PopupAnotherSeasonSelect::ShowBottomMenu(bool isUnlocked, bool isEffectPlay, bool isTutorial) {
    ShowPlayEffect(isEffectPlay, isUnlocked);
    Ref<AnotherSeasonSelectMenu> menu = BottomMenu->ShowMenu(SelectMenuType);
    if (!menu) return;
    menu->Initialize();
    menu->SetDeactivate(!isUnlocked);
    // A locked play button outside the tutorial stays in view with its locked look, so that a tap
    // can explain why. A locked menu of another kind is hidden again.
    if (!isUnlocked && (SelectMenuType != MenuType::PlayButton || isTutorial)) menu->Hide();
    if (isUnlocked && SelectMenuType == MenuType::MemberScroll) PointOutMember();
}

void PopupAnotherSeasonSelect::ShowPlayEffect(bool isEffectPlay, bool isUnlocked) {
    // The particles need all three: a list at rest, an open season and the play button. The second
    // season at rest shines once unlocked; the first never does.
    bool shines = isEffectPlay && isUnlocked && SelectMenuType == MenuType::PlayButton;
    ObjSeasonSelectParticle->SetActive(shines);
    if (!isEffectPlay) StopPlaySound();
    // The loop is started only if none is held, so repeated reports of the same focus don't stack
    // sounds.
    if (shines && !_objPlayEffectSound) _objPlayEffectSound = CSoundManager::PlayEffect(effect_anotherstory_s2_star, Repeat::Loop);
}

Async<> PopupAnotherSeasonSelect::DelayEnableParticle() {
    constexpr double DelaySeconds = 1;
    co_await Seconds(DelaySeconds);
    Ref<AnotherSeasonSelectMenu> menu = BottomMenu->ShowMenu(SelectMenuType);
    ObjSeasonSelectParticle->SetActive(menu && menu->GetMenuType() == MenuType::PlayButton && menu->IsActive());
}

void PopupAnotherSeasonSelect::StopPlaySound() {
    // Emptying the reference lets ShowPlayEffect start the loop anew later.
    if (_objPlayEffectSound) std::exchange(_objPlayEffectSound, {})->SoundStop();
}

void PopupAnotherSeasonSelect::PointOutMember() {
    // Both members are taken out at once, so a later return to the first season neither scrolls
    // nor celebrates again.
    MEMBER_TYPE shown = std::exchange(_playMemberType, NoMember), cleared = std::exchange(_clearMemberType, NoMember);
    if (shown != NoMember) memberMenu->FocusingScroll(shown);
    if (cleared != NoMember) RunWhileAlive(CelebrateMember(cleared));
}

Async<> PopupAnotherSeasonSelect::CelebrateMember(MEMBER_TYPE member) {
    MissionManager::Instance()._clearMemberScenario = NoMember; // The lobby would open this popup for it again.
    // Freezes the list of seasons as well; DelayClearEffect freezes only the member menu.
    SeasonSelect->PlayClearEffect(true);
    co_await memberMenu->DelayClearEffect(member);
    SeasonSelect->PlayClearEffect(false);
}

// Unlocking the second season.

// No menu shows while the save is under way. After a refusal the menus follow the list again.
Async<> PopupAnotherSeasonSelect::StartAnother2Tutorial() {
    IsStartAnother2Tutorial = co_await IsAccepted(TutorialManager::SaveTutorialRandom(SideTutorials::SecondSeasonOpening, false));
    // SelectSeason tells what is open here: the first season gets its member menu, the second its
    // locked play button.
    if (!IsStartAnother2Tutorial) co_return ShowBottomMenu(SelectSeason == Another_Season::SEASON1, true, false);
    ShowTitle(false);
    BtnClose->SetActive(false);
    // If the tutorial popup can't be had, the opening follows directly. Otherwise its steps run on
    // the tutorial itself, while this coroutine waits for its answer.
    if (Ref<PopupAnotherSeasonTutorial> tutorial = StoryPopups::ShowAnotherSeasonTutorialPopup()) {
        tutorial->RunWhileAlive(tutorial->StepAnother2Move(this));
        co_await tutorial->Answer();
    }
    // The opening comes after Close and uses nothing of this popup.
    Close();
    StoryPopups::ShowPopupAnother2Intoro(false);
}

void PopupAnotherSeasonSelect::FocusSecondSeason() {
    // Set at once, without waiting for the list to report, so that the season to unlock is already
    // known.
    SelectSeason = Another_Season::SEASON2;
    SeasonSelect->FocusingScroll(SelectSeason);
}

Async<> PopupAnotherSeasonSelect::UnlockSecondSeason() {
    co_await SeasonSelect->PlayUnLockItem(SelectSeason);
    // Called directly, since OnSeasonFocused shows no menu during the unlocking. The list must
    // have reported the second season by now, or SelectMenuType would still name the member menu.
    ShowBottomMenu(true, true, true);
}

Ref<Object> PopupAnotherSeasonSelect::PlayButton() const { return BottomMenu->GetMenuObject(MenuType::PlayButton); }

// Leaving.

// The game may have ended between the unlocking and the opening, which leads on to the season by itself.
void PopupAnotherSeasonSelect::OnPlayTapped() {
    bool hasSeenIntro = TutorialManager::IsCompletedRandomTutorial(SideTutorials::SecondSeasonIntro);
    // The map is requested before this popup closes, but the opening is shown only afterwards.
    if (hasSeenIntro) AnotherTwoMissionManager::GoToAnother2();
    Close();
    if (!hasSeenIntro) StoryPopups::ShowPopupAnother2Intoro(false);
}

void PopupAnotherSeasonSelect::Close() {
    StopPlaySound();
    if (_AnotherIntro) return _AnotherIntro->Close();
    // The action is taken out before it runs, so it can't run twice if it leads back to Close.
    std::exchange(_closeAction, {})();
    CPopupManager::RemovePopupType(Kind);
}

void PopupAnotherSeasonSelect::OnDestroy() {
    if (Stage::IsQuitting()) return;
    // The popup may be destroyed without Close; if Close has run, no sound is left to stop.
    StopPlaySound();
    TellCarousel(false);
}

} // namespace game
