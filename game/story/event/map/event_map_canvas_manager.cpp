/*
 * Puts the event's map on the screen and leaves it again. Initialize shows the map's prefab first
 * and only then turns to the control on it, which dresses the map and chooses between the wheel
 * and a pending mission. Going back drops the event's mission manager before the base class
 * handles the step.
 */
#include "game/story/event/map/event_map_canvas_manager.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/data/resources/asset_paths.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/map/event_map_control.h"

namespace game {

DESCRIBE(ESMainStreamMapCanvasManager, MapScreenBase);

void ESMainStreamMapCanvasManager::Initialize() {
    ShowMap(CPrefabPath::MAIN_STREAM_EVENT_STAGGE_MAP);
    // Works on the object in MapGameObject, so ShowMap has to come first.
    MapGameObject->Get<ESMainStreamMapControl>()->Init();
    CSoundManager::PlayBGMSound(SoundLocationType::OST_021);
    RunWhileShown(ShowSceneReward());
}

void ESMainStreamMapCanvasManager::BackEventProcess() {
    EventStageMissionManager::Remove();
    MapScreenBase::BackEventProcess();
}

void ESMainStreamMapCanvasManager::Hide(bool hide) {
    GameObjectHelperUtils::SetGameObjectActive(MapGameObject, hide);
    ShowMapParts({"MaskBG/Deco"}, hide);
    for (const char* path : {"BackGround/Deco", "BackGround/Deco (1)"})
        GameObjectHelperUtils::SetGameObjectActive(safeArea->Find(path), hide);
}

bool ESMainStreamMapCanvasManager::CheckMapBottomUI(bool close) {
    Ref<ESMainStreamMapCanvasManager> self = Instance();
    // With no screen loaded the answer is false and nothing is closed.
    return self && self->IsBottomMenuOpen(close);
}

} // namespace game
