#include "game/app/navigation/navigation_manager.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/scene/scenes.h"
#include "engine/scene/styles.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/app/core/restart.h"
#include "game/app/loading/transaction_service.h"
#include "game/app/loading/ui_factory.h"
#include "game/app/loading/ui_service.h"
#include "game/app/navigation/canvas_manager.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/shared_parameter.h"
#include "game/mainpage/main_page_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/loading/scene_loading.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/main_stream_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/feedback/toast.h"
#include "game/ui/openers/event_popups.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/wiring/navigation/content_factory.h"
#include <utility>

namespace game {

// The scene changes for the contents that belong to one scene.
static Async<> ToMainPage() {
    PlayStory(MAIN_STREAM_TYPE::None);
    CDirector::ChangeScene(CSceneId::MAIN_PAGE_SCENE);
    co_return;
}

static Async<> ToMap() {
    return IsSecondSeason() ? AnotherTwoMissionManager::ChangeSceneToMainStreamMission() : MissionManager::ChangeSceneToMainStreamMission();
}

static Async<> ToLastMission() {
    if (IsSecondSeason())
        return AnotherTwoMissionManager::ChangeSceneToMainStreamMission(AnotherTwoMissionManager::GetLastArrivedMissionIndex());
    return MissionManager::ChangeSceneToMainStreamMission(MissionManager::GetLastArrivedMissionIndex());
}

static Async<> ToEventMap() { return EventStageMissionManager::ChangeSceneToMainStreamMission(CONTENTS_TYPE::EVENT_STAGE_MAIN_STREAM_MAP); }

static Async<> ToEventMission() {
    return EventStageMissionManager::ChangeSceneToMainStreamMission(CONTENTS_TYPE::EVENT_STAGE_MAIN_MISSION);
}

using Way = Async<> (*)();

// Returns the scene change that leads to a content, or null if it opens in the current scene.
static Way WayToSceneOf(int uiId) {
    int scene = CSharedParameter::Instance().CurrentScene;
    if (uiId == CUIId::MAIN_PAGE_UI) return scene == CSceneId::MAIN_PAGE_SCENE ? nullptr : ToMainPage;
    if (scene == CSceneId::MAIN_STREAM_MAP_SCENE) return nullptr;
    switch (uiId) {
        case CUIId::MAIN_STREAM_MAP: return ToMap;
        case CUIId::MAIN_STREAM_MISSON: return ToLastMission;
        case CUIId::EVENT_STAGE_MAIN_STREAM_MAP: return ToEventMap;
        case CUIId::EVENT_STAGE_MAIN_MISSON: return ToEventMission;
        default: return nullptr;
    }
}

// A scene that is still loading opens a content of its own next. Another one would stay loaded beneath it, or cover it.
static bool IsSceneLoading() { return CCoreServices::GetTransactionService().IsRunning(); }

void NavigationManager::GotoContent(int uiId) {
    if (HasSessionEnded()) return;
    NavigationManager& self = Instance();
    bool isOnMap = CSharedParameter::Instance().CurrentScene == CSceneId::MAIN_STREAM_MAP_SCENE;
    Toast::SetHideToast();
    if (uiId == CUIId::DAILY_QUEST_UI) EventPopups::ShowPopupDailyQuest(0);
    else if (uiId == CUIId::MAIN_STREAM_SCENARIO && !isOnMap) StoryPopups::ShowAnotherSeasonSelectPopup();
    else if (Way way = WayToSceneOf(uiId)) self.RunWhileAlive(self.LeaveScene(way()));
    else if (!CUIFactory::GetUIName(uiId).empty() && !IsSceneLoading()) self.change = self.ChangeContentsSceneUI(uiId);
}

bool NavigationManager::IsOnTheWay() {
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    return Instance().IsGotoContent || (canvas && canvas->IsLoading());
}

void NavigationManager::Reset() {
    change.Stop();
    IsGotoContent = false;
    currentContentsUIID = CUIId::MAIN_PAGE_UI;
    NavigationAction = CHECK_TYPES::NULL_;
    ReturnPageClear();
}

// Another scene.

// This guard hides the HUD for a scene change, and brings it back if the change fails.
class Leaving {
  public:
    explicit Leaving(Value<bool>& isGotoContent) : isGotoContent(isGotoContent) {
        isGotoContent = true;
        if (hud && hud->IsHudActive()) hud->Hide();
        else hud = {};
    }

    Leaving(const Leaving&) = delete;

    ~Leaving() {
        bool isStillHere = CDirector::GetCurrentScene() && CDirector::GetCurrentSceneID() == scene;
        if (Stage::IsQuitting() || !isStillHere) return; // The next scene clears the flag.
        isGotoContent = false;
        if (hud) hud->SetActive(true);
        HideLoadingScreen();
    }

  private:
    Value<bool>& isGotoContent;
    Ref<HUDManager> hud = HUDManager::Instance();
    int scene = CDirector::GetCurrentSceneID();
};

Async<> NavigationManager::LeaveScene(Async<> change) {
    Leaving leaving(IsGotoContent);
    co_await IsGranted(std::move(change));
}

// Another content in the same scene.

// A built-in screen comes with its scene, and is never unloaded before it.
static bool IsBuiltIn(int uiId) { return uiId == CUIId::MAIN_PAGE_UI || uiId == CUIId::MAIN_STREAM_MAP; }

static Ref<CFade> Fade() {
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    return canvas ? canvas->Fade : Ref<CFade>();
}

static Async<> FadeOut() {
    constexpr float FadeSeconds = 0.2f;
    Ref<CFade> fade = Fade();
    if (!fade) co_return;
    fade->StartFadeAnim(FADE_TYPE::OUT, FadeSeconds);
    co_await RealSeconds(FadeSeconds); // Another fade would cancel a wait for the fade itself.
}

Async<> NavigationManager::ChangeContentsSceneUI(int uiId) {
    IsGotoContent = true;
    currentContentsUIID = uiId;
    int scene = CDirector::GetCurrentSceneID();
    auto isStillHere = [scene] { return CDirector::GetCurrentSceneID() == scene; };
    std::string failure;
    try {
        co_await FadeOut();
        if (isStillHere()) co_await ReplaceContent(uiId);
        if (isStillHere()) co_return ExecuteContentsSceneUI(uiId);
    } catch (const Cancelled&) { // A new scene gives up the loads of the old one.
        if (isStillHere()) throw;
    } catch (const std::exception& error) {
        failure = error.what();
    }
    if (isStillHere()) {
        Log(LogLevel::Error, CUIFactory::GetUIName(uiId) + ": " + failure);
        co_return ComeHomeInsteadOf(uiId);
    }
    // The next scene opens a content of its own.
    UnloadPreviousContent(CUIId::MAIN_PAGE_UI);
    IsGotoContent = false;
}

Async<> NavigationManager::ReplaceContent(int uiId) {
    UnloadPreviousContent(uiId);
    if (uiId == CUIId::MAIN_STREAM_MISSON) CMainStreamManager::ReleaseMap();
    co_await NextFrame(); // By then the previous screen is destroyed, and cannot undo what the next one sets.
    CUIService& screens = CCoreServices::GetUIService();
    if (!screens.GetContentsRootObject(uiId)) co_await screens.AddContentScene(uiId);
}

void NavigationManager::ComeHomeInsteadOf(int uiId) {
    bool isOnMap = CSharedParameter::Instance().CurrentScene == CSceneId::MAIN_STREAM_MAP_SCENE;
    int home = isOnMap ? CUIId::MAIN_STREAM_MAP : CUIId::MAIN_PAGE_UI;
    currentContentsUIID = home;
    UnloadPreviousContent(home);
    FinishChange(); // This comes first, because opening the home screen may fail too.
    CPopupManager::Alert("Common_Content_Missing");
    if (uiId != home && CCoreServices::GetUIService().IsUILoaded(home)) ExecuteContentsSceneUI(home);
}

void NavigationManager::UnloadPreviousContent(int next) {
    int left = std::exchange(loadedContentsUIID, next);
    if (left != next && !IsBuiltIn(left) && CUIFactory::DestroyUI(left)) RunWhileAlive(UnloadUIContentScene(left));
}

Async<> NavigationManager::UnloadUIContentScene(int uiId) { co_await Scenes::Unload(co_await CUIService::ContentSceneOf(uiId)); }

Ref<ICanvasManager> NavigationManager::GetContentCanvasManager(int uiId) { return ContentFactory::GetContentCanvasManager(uiId); }

void NavigationManager::ExecuteContentsSceneUI(int uiId) {
    // A screen that has a title, or needs it in another colour, sets it itself.
    if (Ref<HUDManager> hud = HUDManager::Instance()) {
        hud->HideContentTitle();
        hud->ChangeTitleColor(StyleColor("card-title"));
    }
    canvasManager = ContentFactory::GetContentCanvasManager(uiId);
    canvasManager->EnterContent();
    if (uiId != CUIId::MOBILE) ShowHeader(uiId); // The phone has a header of its own.
    SetUIPage(uiId);
    if (uiId == CUIId::MAIN_STREAM_MAP && TutorialManager::Instance().CurrentStep == TutorialSteps::PhoneTalk) GotoContent(CUIId::MOBILE);
    else if (uiId == CUIId::COSMETIC) IsGotoContent = false; // The closet fades in by itself.
    else FinishChange();
    Ref<CMainPageManager> lobby = CMainPageManager::GetInstance();
    if (uiId == CUIId::MAIN_PAGE_UI && lobby) lobby->OpenLinkedMenu();
}

void NavigationManager::FinishChange() {
    IsGotoContent = false;
    if (Ref<CFade> fade = Fade()) fade->WaitForFadeIn();
}

void NavigationManager::ShowHeader(int uiId) {
    bool isMapTutorial = uiId == CUIId::MAIN_STREAM_MAP && TutorialManager::Instance().CurrentStep == TutorialSteps::FirstStory;
    if (Ref<HUDManager> hud = HUDManager::Instance()) {
        hud->Show(uiId == CUIId::MAIN_PAGE_UI ? HUD_TYPE::MAIN : HUD_TYPE::SUB);
        if (uiId == CUIId::COSMETIC) hud->ShowAnimation();
        if (isMapTutorial) hud->Hide();
    }
    if (isMapTutorial) CMainStreamManager::HideMapUI(false, MAIN_STREAM_TYPE::Main_Stream);
}

} // namespace game
