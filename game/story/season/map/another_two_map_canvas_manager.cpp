/*
 * Opens the season's map and fits the shared HUD to it. AnotherTwoInInitialize creates the map
 * object first, because showing its parts and starting its control both work on that object. The
 * title colour is changed while the screen is enabled and set again when it is disabled.
 */
#include "game/story/season/map/another_two_map_canvas_manager.h"
#include "engine/scene/styles.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/data/resources/asset_paths.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/main_stream_manager.h"
#include "game/story/season/map/another_two_map_control.h"

namespace game {

DESCRIBE(AnotherTwoMainStreamMapCanvasManager, MapScreenBase);

static void PaintHeaderTitle(const char* color) {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ChangeTitleColor(StyleColor(color));
}

void AnotherTwoMainStreamMapCanvasManager::OnEnable() { PaintHeaderTitle("paper"); }

void AnotherTwoMainStreamMapCanvasManager::OnDisable() {
    // While the game is quitting, the HUD is left alone.
    if (!Stage::IsQuitting()) PaintHeaderTitle("card-title");
}

void AnotherTwoMainStreamMapCanvasManager::AnotherTwoInInitialize() {
    CMainStreamManager::GetInstance()->CheckMainPageContentOpen_OnlyClient();
    ShowMap(CPrefabPath::MAIN_STREAM_ANOTHER2);
    Hide(true);
    MapGameObject->InChildren<AnotherTwoMapControl>(true)->Init();
    CSoundManager::PlayBGMSound(SoundLocationType::OST_022);
    RunWhileShown(ShowSceneReward());
}

// The flag works against the name: true shows the map and its parts, false hides them. That is why
// the opening above calls Hide(true).
void AnotherTwoMainStreamMapCanvasManager::Hide(bool hide) {
    GameObjectHelperUtils::SetGameObjectActive(MapGameObject, hide);
    ShowMapParts({"Fx_Another2_Map", "MainStream", "MaskBG", "UI"}, hide);
}

Ref<Object> AnotherTwoMainStreamMapCanvasManager::GetMapMoveObj() const {
    return MapGameObject->InChildren<AnotherTwoMapControl>(true)->GetBgObject();
}

// Without a map screen this answers false, so callers need no check of their own.
bool AnotherTwoMainStreamMapCanvasManager::CheckMapBottomUI(bool close) { return Instance() && Instance()->IsBottomMenuOpen(close); }

} // namespace game
