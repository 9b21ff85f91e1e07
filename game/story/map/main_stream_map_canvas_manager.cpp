/*
 * Brings up the map screen for the group's and the members' stories or for the second season, and
 * starts what is due on arrival. For the first kind it builds or reuses the map, draws it, picks
 * the music and then compares the tutorial step with the last played mission to choose tutorials,
 * hints and offers. Several of these run as coroutines beside the map, and the scene's reward
 * waits until the tutorial overlay is gone. MapGameObject and TutorialObj hold what is on screen,
 * and Release gives up both.
 */
#include "game/story/map/main_stream_map_canvas_manager.h"
#include "engine/data/preferences.h"
#include "game/app/helpers/add_template.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/defines.h"
#include "game/data/resources/asset_paths.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_sdk.h"
#include "game/shared_ui/helpers/account_link_offer.h"
#include "game/story/main_stream_manager.h"
#include "game/story/map/main_stream_map_control.h"
#include "game/story/map/map_helpers.h"
#include "game/story/map/tutorial/tutorial_cards.h"
#include "game/story/map/tutorial/tutorial_get_card.h"
#include "game/story/map/tutorial/tutorial_map.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/map/another_two_map_control.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/scoped_popup.h"
#include <utility>

namespace game {

DESCRIBE(CMainStreamMapCanvasManager, MapScreenBase, METHOD(TutorialMobileContents));

// Null while no map is built, so callers use it after ShowMap or check the result.
Ref<MainStreamMapControl> CMainStreamMapCanvasManager::MapControl() const {
    return MapGameObject ? MapGameObject->InChildren<MainStreamMapControl>(true) : Ref<MainStreamMapControl>();
}

// Arriving.

void CMainStreamMapCanvasManager::PlayMapMusic() {
    // A member's story starts its music only when no voice is playing, whereas the group's story
    // and the second season start theirs at once.
    if (!IsMemberStory()) {
        CSoundManager::PlayBGMSound(IsSecondSeason() ? SoundLocationType::OST_022 : SoundLocationType::MAIN_STREAM);
    } else if (!CSoundManager::CurrentVoicePlayer()) {
        CSoundManager::PlayBGMSound(MusicOfMemberStory(MissionManager::GetCurrentChapter()->GetChapterMemberType()));
    }
}

static bool IsReviewDue(MissionNumber last) {
    constexpr int Chapter = 2, Branch = 6;
    auto chapter = MissionManager::GetCurrentChapter();
    // The chapter is the one in play, and only the branch comes from the last played mission:
    // chapter 2 of the group's story with branch 6 passes, a member's chapter 2 does not.
    return chapter && !chapter->IsMemberScenario() && chapter->Chapter_No == Chapter && last.branch == Branch &&
           CPlayer::GetCoppaState() == COPPA_STATUS::ADULT;
}

void CMainStreamMapCanvasManager::QueltStoryAndMemberInitialize() {
    // These missions of the first chapter are followed by a hint or an offer.
    constexpr int LobbyHintBranch = 14, AccountOfferBranch = 16, AgencyHintBranch = 18;
    // The bar and the colours of a map fit the story for which it was built.
    bool wasMemberMap = std::exchange(isMemberMap, IsMemberStory());
    // A map built for the other kind of story is dropped, so that ShowMap has to build a new one.
    // Moving between two members' stories keeps the map.
    if (isMemberMap != wasMemberMap) Release();
    // Has to come before ShowMap, while an empty MapGameObject still tells that the map is about
    // to be built.
    if (!MapGameObject) CMainStreamManager::GetInstance()->CheckMainPageContentOpen_OnlyClient();
    ShowMap(CPrefabPath::MAIN_STREAM_MAP);
    Hide(true);
    // The map control exists only after ShowMap.
    MapControl()->Init();
    PlayMapMusic();

    MissionNumber last = MissionNumber::LastPlayed();
    const TutorialManager& tutorial = TutorialManager::Instance();
    // The first story step gets the guided overlay; at other steps the last mission may bring
    // cards or a step that still has to be saved.
    if (tutorial.CurrentStep == TutorialSteps::FirstStory) StartMapTutorial();
    else RunCardTutorial();
    if (IsInTutorialBlock(TutorialSteps::FenroAndElvoCards) && last.HasReached(1, LobbyHintBranch)) TutorialPopups::ShowTutorialMainLobby();
    // Compares the exact mission, so the offer comes up only while mission 16 of chapter 1 is the
    // last one played.
    if (last.chapter == 1 && last.branch == AccountOfferBranch) OfferAccountLinkOnce();
    if (IsInTutorialBlock(TutorialSteps::Gacha) && last.HasReached(1, AgencyHintBranch)) TutorialPopups::ShowTutorialAgency();
    if (tutorial.IsTutorial && tutorial.CurrentStep == TutorialSteps::MemberStoryScene) TutorialPopups::ShowPhotoAlbumTutorial();
    if (IsReviewDue(last)) RunWhileAlive(CCorvaneSDK::ShowUIView());
    // Started last, after StartMapTutorial has had its chance to set TutorialObj; the wait would
    // otherwise find no overlay and end at once.
    RunWhileShown(ShowSceneRewardAfterTutorial());
}

void CMainStreamMapCanvasManager::AnotherTwoInInitialize() {
    ShowMap(CPrefabPath::MAIN_STREAM_ANOTHER2);
    MapGameObject->InChildren<AnotherTwoMapControl>(true)->Init();
}

void CMainStreamMapCanvasManager::OfferAccountLinkOnce() {
    // A stored 1 means that the offer was made before, whatever the player answered.
    if (CCorvaneSDK::isChannelConnect() || Preferences::Int(CDefines::KEY_CHANNEL_CONNECT) >= 1) return;
    RunWhileAlive(OfferAccountLink());
    // Written without waiting for the offer to end, so leaving the screen meanwhile still counts
    // as having seen it.
    Preferences::Set(CDefines::KEY_CHANNEL_CONNECT, 1);
    Preferences::Save();
}

// Tutorials.

void CMainStreamMapCanvasManager::StartMapTutorial() {
    // An overlay left from an earlier call is removed first, so that two never lie over the map.
    if (TutorialObj) TutorialObj->Destroy();
    TutorialObj = AddTemplate(safeArea, CPrefabPath::MAIN_STREAM_MAP_TURORIAL);
    if (!TutorialObj) return;
    Ref<TutorialMap> overlay = TutorialObj->InChildren<TutorialMap>(true);
    // The overlay is given the map control before Process starts the tutorial on it.
    overlay->Init(MapControl());
    overlay->Process();
}

// The map's tutorial hides the header, to which the reward flies.
Async<> CMainStreamMapCanvasManager::ShowSceneRewardAfterTutorial() {
    // Passes when there is no overlay or it is inactive, so the reward also appears for players
    // without a map tutorial.
    co_await Until([this] { return !TutorialObj || !TutorialObj->IsActive(); });
    co_await ShowSceneReward();
}

// Returns the step whose save was missed, because the game ended or the server refused it. The next marker opens only with that step.
static std::optional<int> OverdueStep(int step, MissionNumber last) {
    using namespace TutorialSteps;
    constexpr int MemberSelectChapter = 2, LastBranchBeforeMemberSelect = 13;
    // A player still at FirstMission who has reached mission 2 of chapter 1 gets
    // FirstMissionResult saved now.
    if (step == FirstMission && last.HasReached(1, 2)) return FirstMissionResult;
    // Only the branch is compared here, not the chapter.
    if (step == DravoCard && last.branch == TutorialCards::DravoBranch) return DravoCardClosed;
    if (step == MemberStory && last.HasReached(MemberSelectChapter, LastBranchBeforeMemberSelect)) return MemberSelect;
    return std::nullopt;
}

// Returns whether a save was started. Cards come first, and an overdue step is looked for only
// when no cards belong to this step and branch, so one call saves at most one step.
bool CMainStreamMapCanvasManager::RunCardTutorial() {
    int step = TutorialManager::Instance().CurrentStep;
    MissionNumber last = MissionNumber::LastPlayed();
    if (const TutorialCards* cards = TutorialCards::Find(step, last.branch)) {
        RunWhileAlive(GiveTutorialCards(cards->stepToSave, cards->first, cards->second));
    } else if (std::optional<int> overdue = OverdueStep(step, last)) {
        RunWhileAlive(TutorialManager::SaveTutorialStep(*overdue, false, true));
    } else {
        return false;
    }
    return true;
}

Async<> CMainStreamMapCanvasManager::GiveTutorialCards(int step, MEMBER_TYPE first, MEMBER_TYPE second) {
    // A refused save cancels this coroutine. The popup must not cover the map then.
    ScopedPopup opened(TutorialPopups::ShowTutorialCardGet());
    co_await TutorialManager::SaveTutorialStep(step, false, true);
    // Release takes the popup out of the scope's care, so it stays open to show the cards. When it
    // is already gone after the wait, the map plays the slot effect directly.
    if (Ref<TutorialGetCard> popup = opened.Release()) popup->StageMapCardGet(first, second, MapControl());
    else if (MapControl()) MapControl()->PlayLastSlotEffect();
}

void CMainStreamMapCanvasManager::TutorialMobileContents() { NavigationManager::GotoContent(CUIId::MOBILE); }

// Covering and leaving.

void CMainStreamMapCanvasManager::Hide(bool hide) {
    for (const char* path : {"BackGround/Deco", "BackGround/Deco (1)"})
        GameObjectHelperUtils::SetGameObjectActive(safeArea->Find(path), hide);
    ShowMapParts({"MaskBG/Deco", "Fx_MainBG02", "MainStream", "MaskBG", "UI"}, hide);
}

void CMainStreamMapCanvasManager::Release() {
    MapScreenBase::Release();
    // TutorialObj is emptied before the overlay is destroyed, so a second Release finds nothing to
    // destroy and ShowSceneRewardAfterTutorial sees that the overlay is gone.
    if (TutorialObj) std::exchange(TutorialObj, {})->Destroy();
}

// Can be called from anywhere: without a map screen the answer is false.
bool CMainStreamMapCanvasManager::CheckMapBottomUI(bool close) {
    Ref<CMainStreamMapCanvasManager> self = Instance();
    return self && self->IsBottomMenuOpen(close);
}

} // namespace game
