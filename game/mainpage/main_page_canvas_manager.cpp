/*
 * Runs the lobby around one sequence that can be started again. The sequence loads the data, waits
 * for the flag WaitToMemberSelect, shows the menus, and then either hands over to a tutorial or
 * goes on to notices and unlock effects. CheckAnotherStory sets that flag at once, or lets a
 * season popup close first. A packet failure hides the menus, waits for its message to close and
 * runs the sequence again, and expired data starts it anew once nothing covers the lobby. OnFinish
 * stops the running work before it releases the menus that this work uses.
 */
#include "game/mainpage/main_page_canvas_manager.h"
#include "engine/ui/button.h"
#include "game/app/core/core_services.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/assets/asset_service.h"
#include "game/data/shared_parameter.h"
#include "game/mainpage/carousel/main_page_menu_mid_brand_new.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/main_page_manager.h"
#include "game/mainpage/menu/main_page_menu_manager.h"
#include "game/mainpage/tutorial/tutorial_member_story.h"
#include "game/mainpage/tutorial/tutorial_renewal_main_lobby.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_exception.h"
#include "game/patch/queue/background_download_queue_data_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/quests/achievement_manager.h"
#include "game/sdk/desktop/panel.h"
#include "game/settings/alram_manager.h"
#include "game/settings/option_parameter.h"
#include "game/shared_ui/helpers/data_expiry.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/social/deep_link_manager.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/feedback/fade_fx_animation_control.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

DESCRIBE(CMainPageCanvasManager, ICanvasManager);

static constexpr MEMBER_TYPE NoMember = MEMBER_TYPE::MEMBER_NONE;
static constexpr int SEASON1 = 1, SEASON2 = 2;

Ref<CMainPageCanvasManager> CMainPageCanvasManager::Instance() { return Stage::Find<CMainPageCanvasManager>(true); }

Ref<Object> CMainPageCanvasManager::GetEffectBGFade02() const {
    Ref<Object> layer = GetObject().Find(FadeLayerName);
    return layer ? layer->Find(FadeEffectName) : nullptr;
}

// Returns null if the canvas, the effect's object or its component is missing, so callers must
// check the result.
Ref<FadeFXAnimationControl> CMainPageCanvasManager::FindStoryFade() {
    Ref<CMainPageCanvasManager> canvas = Instance();
    Ref<Object> effect = canvas ? canvas->GetEffectBGFade02() : nullptr;
    return effect ? effect->Get<FadeFXAnimationControl>() : nullptr;
}

void CMainPageCanvasManager::MovingAnotherBetweenMainLobbyEventSystemEnable(bool isOn) {
    if (Ref<Canvas> canvas = GetObject().Get<Canvas>()) canvas->touchable = isOn;
}

void CMainPageCanvasManager::MakeMainPageMidButton() {
    MainMenuManager->Init();
    MainMenuManager->MakeMidButton();
}

void CMainPageCanvasManager::Initialize() {
    COptionParameter::LoadNotiData();
    COptionParameter::LoadVolumeData();
    CSharedParameter::Instance().CurrentScene = CSceneId::MAIN_PAGE_SCENE;
    PlayStory(MAIN_STREAM_TYPE::Main_Stream);
    MainMenuManager->Init();
    HUDManager::Instance()->Show(HUD_TYPE::MAIN);
    DataExpiry::Count().BindChanges(this, &Self::OnDataExpired);
    // This comes last, because the sequence works on the menus that are set up above.
    MainDataLoadAndActionSequence();
}

void CMainPageCanvasManager::OnFinish() {
    DataExpiry::Count().Unbind(this);
    // Both tasks use the menu manager, so they must stop before it is released and cleared.
    renewal.Stop();
    sequence.Stop();
    if (MainMenuManager) MainMenuManager->Release();
    MainMenuManager = {};
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
}

// The sequence.

void CMainPageCanvasManager::MainDataLoadAndActionSequence() {
    // The former run is stopped first, so that two runs never work on the menus together.
    sequence.Stop();
    sequence = RunSequenceUntilLoaded();
    RunWhileAlive(AwaitSequence());
}

// Lets a task of this object wait for the sequence, while the member keeps it within reach for
// stopping it and for asking whether it has ended.
Async<> CMainPageCanvasManager::AwaitSequence() { co_await sequence; }

// A new day brings a check-in, and after an absence schedules have ended and gifts have come. A player who is in another content gets all
// that on the return.
void CMainPageCanvasManager::OnDataExpired() {
    if (GetObject().IsActive()) renewal = RunSequenceAgain();
}

static bool IsCovered() { return CPopupManager::HasSomePopup() || CorvaneS::Desktop::Panel::IsOpen(); }

Async<> CMainPageCanvasManager::RunSequenceAgain() {
    // Starting again stops the present run, so this waits for its end instead of cutting it off.
    // It also waits until no popup or panel is open and no navigation is under way.
    co_await Until([this] { return sequence.Ended() && !IsCovered() && !NavigationManager::IsOnTheWay(); });
    MainDataLoadAndActionSequence();
}

// Some refusals bring no message of their own. Without one the lobby would ask again and again, unseen.
static Async<> AwaitFailureMessage() {
    Ref<Popup> message = CPopupManager::GetCurrentPopup();
    // A popup that is open counts as the message only if it has a BasePopup. In every other case
    // an alert is shown, so there is something to wait for.
    if (!message || !message->GetObject().Get<BasePopup>()) message = CPopupManager::Alert("Lobby_Load_Failed");
    co_await CPopupManager::WaitUntilClosed(message);
    // A message that restarts the game does so within this frame.
    co_await NextFrame();
}

Async<> CMainPageCanvasManager::RunSequenceUntilLoaded() {
    for (;;) {
        try {
            co_await RunSequence();
            co_return;
        } catch (const PacketException&) {
            // The menus stay hidden until ShowMenus in a later run, while the HUD returns as soon
            // as the message has closed.
            MainMenuManager->SetActive(false);
            HUDManager::Instance()->Hide();
            // The failed run did not reach its own reset of this flag.
            NavigationManager::Instance().IsGotoContent = false;
        }
        // This stands outside the handler because C++ does not allow co_await inside a catch
        // block.
        co_await AwaitFailureMessage();
        // When the game is about to restart, the loop ends without asking the server again or
        // bringing the HUD back.
        if (CSharedParameter::Instance().isRestartApplication) co_return;
        HUDManager::Instance()->Show(HUD_TYPE::MAIN);
    }
}

Async<> CMainPageCanvasManager::RunSequence() {
    // The optional lets the guard end early, before the deep links and the upload below. If the
    // run returns or throws sooner, the guard ends with it.
    std::optional<AlarmsHeldBack> alarms(std::in_place);
    // This must come before CheckAnotherStory, which may set the flag at once. Clearing it
    // afterwards would lose that, and the wait below would not end.
    WaitToMemberSelect = false;
    Async<> dataLoad = CMainPageManager::GetInstance()->MainDataLoad();
    Async<> publisherNotices = CCorvaneSDK::SetWebViewAndStuffSequence();

    for (const ContentOpenData& content : CMainPageDataManager::Instance().AlreadyOpenedContentList) MainMenuManager->OpenContent(content);
    MainMenuManager->SetMidButtonLockState();
    CheckAnotherStory();
    co_await dataLoad;
    co_await BackgroundDownloadQueueDataManager::Restore();
    // At least one frame passes here, even if the flag is already set.
    do co_await NextFrame();
    while (!WaitToMemberSelect);
    WaitToMemberSelect = false;
    ShowMenus();

    // A tutorial takes over the lobby, so this run leaves out the music, the unlock effects and
    // the deep links. Contents waiting in the queue stay there for a later run.
    if (TutorialSequence()) {
        NavigationManager::Instance().IsGotoContent = false;
        co_return;
    }
    const TutorialManager& tutorial = TutorialManager::Instance();
    if (tutorial.Temp_MemberStoryTutorialContiuning && !tutorial.Temp_MemberStoryTutorialSKip)
        CSoundManager::PlayBGMSound(SoundLocationType::MAIN_STREAM);
    else PlayBGM();
    co_await publisherNotices;
    co_await ShowContentOpenEffect();

    alarms.reset();
    // The tutorial and failure paths clear this flag too, so no way through the sequence leaves it
    // set.
    NavigationManager::Instance().IsGotoContent = false;
    // Deep links wait until the unlock effects have ended, so that none leads away in the middle
    // of one.
    DeepLinkManager::CanProcess(true);
    co_await CAchievementManager::UploadAchievementsForConnnectChannel();
}

void CMainPageCanvasManager::ShowMenus() {
    const CMainPageDataManager& data = CMainPageDataManager::Instance();
    // Without data from the server, the menus are filled from a default record.
    MainPageDB top = data.MainTopDB.value_or(MainPageDB());
    MainMenuManager->SetActive(true);
    MainMenuManager->SetHotTimeMenu(top.buff);
    MainMenuManager->SetBannerItems(top.scrollBanner);
    MainMenuManager->SetChallenge(top.challenge);
    SetBadgeInfo(data.Badge);
}

void CMainPageCanvasManager::PlayBGM() {
    const TutorialManager& tutorial = TutorialManager::Instance();
    // The lobby's music stays silent while the member story tutorial goes on.
    if (tutorial.IsTutorial && tutorial.Temp_MemberStoryTutorialContiuning) CSoundManager::StopSound(SoundCategory::Background);
    else CSoundManager::PlayBGMSound(SoundLocationType::MAIN_LOBBY);
}

Async<> CMainPageCanvasManager::ShowContentOpenEffect() {
    std::deque<ContentOpenData>& queue = CMainPageDataManager::Instance().WillOpenContentList;
    while (!queue.empty()) {
        // This is a copy, because pop_front destroys the element while its number and index are
        // still needed. The queue is tested again after each effect, so contents added meanwhile
        // get their turn as well.
        ContentOpenData content = queue.front();
        queue.pop_front();
        co_await MainMenuManager->ShowOpenContentEffect(content.ContentsNumber);
        // The record is marked only after its effect has ended. The mark goes to the list's own
        // entry, since a change to the copy would be lost.
        if (ContentOpenData* entry = TutorialManager::GetContentOpenDataList().Find(content.Index)) entry->IsShowEffect = true;
    }
}

std::vector<Ref<Object>> CMainPageCanvasManager::SwipeObjects() const { return GetObject().Children(); }

// Coming back from a story.

void CMainPageCanvasManager::CheckAnotherStory() {
    // The wait that the earlier run started is still going, and it will set the flag for this run
    // too.
    if (isSeasonSelectOpen) return; // A refused request has started the sequence anew under it.
    MissionManager& missions = MissionManager::Instance();
    AnotherTwoMissionManager& secondSeason = AnotherTwoMissionManager::Instance();
    MEMBER_TYPE played = missions._playingMember, cleared = missions._clearMemberScenario;
    // The order decides when several states are set: a member's story in play goes before the
    // second season, and that goes before a member recorded as cleared.
    if (missions._isPlayingMemberScenario) {
        missions._isPlayingMemberScenario = false;
        missions._playingMember = NoMember;
        ShowSeasonSelect(SEASON1, played, cleared);
    } else if (secondSeason._isPlayAnotherTwo) {
        secondSeason._isPlayAnotherTwo = false;
        missions._playingMember = NoMember;
        ShowSeasonSelect(SEASON2, NoMember, NoMember);
    } else if (cleared != NoMember) {
        missions._playingMember = NoMember;
        missions._clearMemberScenario = NoMember;
        ShowSeasonSelect(SEASON1, played, cleared);
    } else {
        // There is no story to come back from, so the sequence need not wait.
        WaitToMemberSelect = true;
    }
}

void CMainPageCanvasManager::ShowSeasonSelect(int season, MEMBER_TYPE member, MEMBER_TYPE cleared) {
    // Turns the carousel to the member stories, so that they are centred behind the popup.
    MainMenuManager->GetMidMenu()->WantToShowMidButton(CHECK_TYPES::SCENARIO_MISSION, false);
    StoryPopups::ShowAnotherSeasonSelectPopup(season, int(member), int(cleared));
    // This runs on its own, so that the sequence can go on loading data while the player chooses.
    RunWhileAlive(OpenGateAfterSeasonSelect());
}

// The loading screen closes the popup too, when it leads on to a story: then the menus stay hidden.
Async<> CMainPageCanvasManager::OpenGateAfterSeasonSelect() {
    // The flag stands for as long as this wait lives, and CheckAnotherStory reads it to avoid a
    // second popup.
    ScopedValue open(isSeasonSelectOpen, true, false);
    while (CPopupManager::FindShowPopup(POPUP_TYPE::ANOTHER_SEASON_SELECT_POPUP) || CStaticCanvas::Instance()->IsLoading())
        co_await NextFrame();
    WaitToMemberSelect = true;
}

// Tutorials.

static bool HasReachedAgencyIntro() {
    constexpr int FirstChapter = 1, AgencyBranch = 18;
    std::shared_ptr<const MissionData> last = MissionDataManager::GetMissionData(MissionManager::GetLastPlayMissionIndex());
    // Without mission data or a chapter the answer is no. In chapter 1, branch 17 is too early and
    // branch 18 is enough.
    return last && last->Chapter && last->Chapter->Chapter_No >= FirstChapter && last->Mission_Branch >= AgencyBranch;
}

// Shot 0 of these tutorials plays over the story map.
static constexpr int FirstLobbyShot = 1;

bool CMainPageCanvasManager::TutorialSequence() {
    const TutorialManager& tutorial = TutorialManager::Instance();
    if (!tutorial.IsTutorial) return false;
    int step = tutorial.CurrentStep;
    // The two flags are tested before the step, so a tutorial that is being continued goes on
    // whatever the step says.
    if (tutorial.Temp_MainLobbyTutorialContiuning) {
        if (Ref<TutorialRenewalMainLobby> overlay = TutorialPopups::ShowTutorialMainLobby()) overlay->SetForceStep(FirstLobbyShot);
    } else if (tutorial.Temp_MemberStoryTutorialContiuning) {
        ContinueMemberStoryTutorial();
    } else if (step == TutorialSteps::Lobby) {
        TutorialPopups::ShowGachaTutorial(false);
    } else if (step >= TutorialSteps::Gacha && step < TutorialSteps::AgencyIntro && HasReachedAgencyIntro()) {
        CMainPageManager::GetInstance()->MenuBtnCallback(CHECK_TYPES::MAIN_STREAM_CHAPTER);
    } else if (step == TutorialSteps::AgencyIntro || step == TutorialSteps::AgencySchedule) {
        CMainPageManager::GetInstance()->MenuBtnCallback(CHECK_TYPES::AGENCY);
    } else if (step >= TutorialSteps::MemberStoryScene && step < TutorialSteps::Finished) {
        TutorialPopups::ShowPhotoAlbumTutorial();
    } else {
        return false;
    }
    return true;
}

void CMainPageCanvasManager::ContinueMemberStoryTutorial() {
    TutorialManager& tutorial = TutorialManager::Instance();
    Ref<MainPageMenuMidBrandNew> carousel = MainMenuManager->GetMidMenu();
    if (tutorial.Temp_MemberStoryTutorialSKip) {
        // Forced, so the carousel already stands at the member stories when the popup opens,
        // without a glide.
        carousel->WantToShowMidButton(CHECK_TYPES::SCENARIO_MISSION, true);
        StoryPopups::ShowAnotherSeasonSelectPopup();
        tutorial.Temp_MemberStoryTutorialSKip = false;
    } else {
        carousel->GetPlayBtn()->SetActive(false);
        if (Ref<TutorialMemberStory> overlay = TutorialPopups::ShowTutorialMemberStory()) overlay->SetForceStep(FirstLobbyShot);
    }
    // Cleared on both ways, so the next run of the sequence decides by the step again.
    tutorial.Temp_MemberStoryTutorialContiuning = false;
}

// Badges.

void CMainPageCanvasManager::SetBadgeInfo(const OptionalBadges& info) {
    using enum CHECK_TYPES;
    // The menus take the whole record first, and the single marks below then replace some of what
    // it set.
    MainMenuManager->SetBadgeInfo(info);
    MainPageBadgeInfo current = CMainPageDataManager::CurrentBadges();
    // With an open quest the mark stays as the record set it. With quest 0 and achiv 2 it is
    // turned on, and with both at 0 it is turned off.
    if (current.quest < 1) SetBadgeInfo(ACHIEVEMENT, current.achiv > 0);
    SetBadgeInfo(EVENT_ACHIEVEMENT, current.e_achiv > 0);
    // The two story marks come from the missions that can be played now, not from the badge
    // record.
    SetBadgeInfo(SCENARIO_MISSION, MissionManager::HasPlayerableMemberScenarioMission());
    SetBadgeInfo(MAIN_STREAM_CHAPTER, MissionManager::HasPlayableQueltStageMission());
}

void CMainPageCanvasManager::SetBadgeInfo(CHECK_TYPES type, bool isOn) {
    // After OnFinish the menus are gone, and a badge that comes late is dropped.
    if (MainMenuManager) MainMenuManager->SetBadgeInfo(type, isOn);
}

void CMainPageCanvasManager::SetMainQuestInfo(int state) {
    const OptionalBadges& badge = CMainPageDataManager::Instance().Badge;
    bool isLeftToOpeningPopup = badge && badge->mquest == MainPageBadgeInfo::MainQuestJustOpened;
    // Before the gacha step the mark is reset to 0 in any case. After it, a quest that has just
    // opened is left alone here, and any other state is passed on.
    if (TutorialManager::Instance().CurrentStep < TutorialSteps::Gacha) MainMenuManager->SetMainQuestBadgeInfo(0);
    else if (!isLeftToOpeningPopup) MainMenuManager->SetMainQuestBadgeInfo(state);
}

} // namespace game
