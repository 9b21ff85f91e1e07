#include "game/story/main_stream_manager.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/assets/asset_service.h"
#include "game/data/shared_parameter.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/player/state/player.h"
#include "game/player/state/require_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/event/map/event_map_canvas_manager.h"
#include "game/story/map/main_stream_map_canvas_manager.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/pages/base_mission_sub_page.h"
#include "game/story/missions/tutorial/popup_mission_tutorial.h"
#include "game/story/season/another_two_data_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/story/season/map/another_two_map_canvas_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/shown_popup.h"
#include <utility>

namespace game {
using enum MAIN_STREAM_TYPE;

DESCRIBE(CMainStreamManager, Component);

// The visit.

void CMainStreamManager::OnStart() { NavigationManager::ReturnPageClear(); }

void CMainStreamManager::Initalize() {
    if (!std::exchange(CSharedParameter::Instance().ContentUnlockCheckAtFirst_StreamMap, true)) AtFirstCheckAlreadyOpenContent();
    InitObserver();
    FindMapCanvas();
    SetHUD();
    EnableMapUI();
}

void CMainStreamManager::FindMapCanvas() {
    ICanvasManager* canvas = NavigationManager::GetContentCanvasManager(CUIId::MAIN_STREAM_MAP).Get();
    switch (StoryInPlay()) {
        case Main_Stream: main_stream_map_canvas_manager = dynamic_cast<CMainStreamMapCanvasManager*>(canvas); break;
        case Another_Two: another_two_main_stream_map_canvas_manager = dynamic_cast<AnotherTwoMainStreamMapCanvasManager*>(canvas); break;
        default: es_main_stream_map_canvas_manager = dynamic_cast<ESMainStreamMapCanvasManager*>(canvas);
    }
}

// The header's layout makes it a bar at the top of the safe area.
void CMainStreamManager::SetHUD() {
    constexpr bool AsFirstChild = true;
    Ref<Template> header = CCoreServices::GetAssetService().Get_Object_In_ResourcesTable(CAssetPathFinder::PREFAB_HUD_ID);
    ObjectHelpers::AddChild(CStaticCanvas::Instance()->ScreenRootObject, header, AsFirstChild);
    HUDManager::Instance()->InitObserve();
}

void CMainStreamManager::BackEventProcess() { NavigationManager::BackEventFromContent(); }

void CMainStreamManager::OnFinish() { GetObject().Destroy(); }

// Contents that the tutorial opens.

static bool OpensOnTheMap(CHECK_TYPES content) {
    return content == CHECK_TYPES::MEMBER_CARD || content == CHECK_TYPES::MOBILE || content == CHECK_TYPES::SCENARIO_MISSION;
}

void CMainStreamManager::InitObserver() { CPlayer::Instance().TutorialStep.Bind(this, &Self::CheckMainPageContentOpen_OnlyClient); }

void CMainStreamManager::AtFirstCheckAlreadyOpenContent() { CMainPageDataManager::AtFirstCheckAlreadyOpenContent(); }

void CMainStreamManager::CheckMainPageContentOpen_OnlyClient() {
    WillOpenContentList.clear();
    AlreadyOpenedContentList.clear();
    long step = CPlayer::Instance().TutorialStep;
    for (auto& [index, content] : TutorialManager::GetContentOpenDataList()) {
        // The agency's tutorial needs its button before any effect has announced it.
        bool isAgencyJustOpen = content.ContentsNumber == CHECK_TYPES::AGENCY && step == content.ContentsLvValue1;
        if (content.IsOpen && (content.IsShowEffect || isAgencyJustOpen)) {
            AlreadyOpenedContentList.push_back(content);
        } else if (OpensOnTheMap(content.ContentsNumber)) {
            content.IsOpen = CRequireManager::MeetsRequirement(content);
            if (content.IsOpen && !content.IsShowEffect) WillOpenContentList.push_back(content);
        }
    }
}

// Between the map and the mission pages.

void CMainStreamManager::EnableMapUI() {
    CSharedParameter::Instance().CurrentContents = CONTENTS_TYPE::MAINSTREAM_MAP; // Alarms that come while the map opens wait for it.
    CSharedParameter::Instance().CurrentScene = CSceneId::MAIN_STREAM_MAP_SCENE;
    NavigationManager::GotoContent(CUIId::MAIN_STREAM_MAP);
}

void CMainStreamManager::GoToMap() {
    if (CDirector::GetCurrentSceneID() != CSceneId::MAIN_STREAM_MAP_SCENE) {
        CDirector::ChangeScene(CSceneId::MAIN_STREAM_MAP_SCENE);
    } else if (CMainStreamMapCanvasManager::Instance()) { // A scene that is still loading opens its map by itself.
        CPopupManager::RemoveAllPopup();
        EnableMapUI();
    }
}

// Makes a card mission the one in play, and returns whether it was one.
template <class Manager, class Mission> static bool PutInPlay(Manager& missions, const Mission& mission) {
    if (!mission || mission->Mission_Att != MissionData::MISSION_ATT_MISSION) return false;
    missions.Current.SetData(mission);
    missions.Mission_Direct_Move = -1;
    return true;
}

void CMainStreamManager::EnableMissionUI(long missionIndex) {
    if (PutInPlay(MissionManager::Instance(), MissionDataManager::GetMissionData(missionIndex))) ReleaseAndMoveToMainStream();
}

void CMainStreamManager::AnotherTwoEnableMissionUI(long missionIndex) {
    if (PutInPlay(AnotherTwoMissionManager::Instance(), AnotherTwoDataManager::GetMissionData(missionIndex))) ReleaseAndMoveToMainStream();
}

void CMainStreamManager::EventStageEnableMissionUI() { ReleaseAndMoveToMainStream(); }

// The pages of a mission that has been given up stay until the screen has faded, but they must not play on without it.
static void StopMissionPages() {
    Ref<BaseMissionSubPage> page = Stage::Find<BaseMissionSubPage>();
    if (!page) return;
    for (Ref<Component> part : page->GetObject().AllInChildren<Component>()) part->StopRoutines();
    // A tutorial that has come up over the question whether to give up points at widgets of these pages.
    if (Ref<Popup_MissionTutorial> overlay = ShownPopup<Popup_MissionTutorial>()) overlay->Remove();
    MissionManager::IsTutorial(false);
}

void CMainStreamManager::ReleaseAndMoveToMainStream() {
    if (!GetInstance()) return;
    StopMissionPages();
    CSharedParameter::Instance().CurrentScene = CSceneId::MAIN_STREAM_MAP_SCENE;
    NavigationManager::GotoContent(CUIId::MAIN_STREAM_MISSON);
}

void CMainStreamManager::ReleaseMap() {
    for (Ref<MapScreenBase> map : Stage::FindAll<MapScreenBase>(true)) map->Release();
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
}

void CMainStreamManager::HideMapUI(bool hide, MAIN_STREAM_TYPE type) {
    Ref<CMainStreamManager> self = GetInstance();
    if (!self) return;
    self->FindMapCanvas(); // A link may have led to another story's map.
    auto apply = [hide](auto canvas) {
        if (canvas) canvas->Hide(hide);
    };
    if (type == Main_Stream) apply(self->main_stream_map_canvas_manager);
    if (type == Event_Stage) apply(self->es_main_stream_map_canvas_manager);
    if (type == Another_Two) apply(self->another_two_main_stream_map_canvas_manager);
}

} // namespace game
