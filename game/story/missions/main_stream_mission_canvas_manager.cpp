/*
 * Puts up the mission pages that fit the stage in play, and clears up when the screen goes.
 * Initialize picks one of three templates and starts its process, then lifts the loading screen
 * and starts the music. OnDestroy ends the day's condition, removes the UI and then releases
 * pooled resources, sounds and asset bundles.
 */
#include "game/story/missions/main_stream_mission_canvas_manager.h"
#include "game/app/core/core_services.h"
#include "game/app/helpers/add_template.h"
#include "game/app/loading/resource_load_helper.h"
#include "game/app/loading/ui_factory.h"
#include "game/common/types/ids.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/assets/asset_service.h"
#include "game/data/resources/asset_paths.h"
#include "game/media/sound_manager.h"
#include "game/settings/mobile_notifications_wait.h"
#include "game/shared_ui/loading/scene_loading.h"
#include "game/story/current_play.h"
#include "game/story/event/event_stage_mission_process.h"
#include "game/story/missions/mission_process.h"
#include "game/story/season/another_two_mission_process.h"

namespace game {

DESCRIBE(CMainStreamMissionCanvasManager, ICanvasManager);
DESCRIBE(CMainStreamCanvasManager, Component);
DESCRIBE(CMainStreamScenarioCanvasManager, Component);

// The template is added only while the reference is empty. A later call reuses the same object,
// but activates it and initializes its process again.
template <class Process> void CMainStreamMissionCanvasManager::StartPages(Ref<Object>& pages, const char* templatePath) {
    if (!pages) pages = AddTemplate(ObjectRef(), templatePath);
    pages->SetActive(true);
    pages->InChildren<Process>(true)->Initialize();
}

void CMainStreamMissionCanvasManager::Initialize() {
    // The event check comes first, so an event stage gets the event pages whatever the season. The
    // process types need the game:: prefix because the members of the same names hide them inside
    // this class.
    if (IsEventStage()) StartPages<game::EventStageMissionProcess>(EventStageMissionProcess, CPrefabPath::MAIN_STREAM_EVENT_MISSION);
    else if (IsSecondSeason())
        StartPages<game::AnotherTwoMissionProcess>(AnotherTwoMissionProcess, CPrefabPath::MAIN_STREAM_ANOTHER_TWO_MISSION);
    else StartPages<game::MissionProcess>(MissionProcess, CPrefabPath::MAIN_STREAM_MISSION);

    // The loading screen goes only after the chosen pages have been initialized.
    HideLoadingScreen();
    GetObject().GetOrAdd<MobileNotificationsWait>();
    CSoundManager::PlayBGMSound(SoundLocationType::MAINSTREAM_MISSION);
}

void CMainStreamMissionCanvasManager::OnDestroy() {
    // When the whole application is quitting, none of the clearing up below is done.
    if (Stage::IsQuitting()) return;
    EndTodayCondition();
    // Both UIs are destroyed before the bundles are unloaded further down; keep that order when
    // adding a step.
    CUIFactory::DestroyUI(CUIId::MAIN_STREAM_SCENARIO);
    CUIFactory::DestroyUI(CUIId::MAIN_STREAM_MISSON);
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
    CSoundManager::ClearAudioClip(SoundCategory::Effect);
    CSoundManager::ClearAudioClip(SoundCategory::Voice);
    ResourceLoadHelper::UnloadAssetBundle(CAssetBundlePath::MISSION_DESCRIPTION);
    ResourceLoadHelper::UnloadAssetBundle(CAssetBundlePath::COSTUMES);
    ResourceLoadHelper::UnloadCardThumbNailAssetBundles();
}

} // namespace game
