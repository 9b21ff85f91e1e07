#include "game/common/not_built.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/phone/mobile_data_manager.h"
#include "game/phone/mobile_string_manager.h"

namespace game {

DESCRIBE(CMobileCanvasManager, Component);

void CMobileCanvasManager::Show(MOBILE_POPUP_UI) {}

void CMobileCanvasManager::HideMobilePopupUI() {}

void CMobileCanvasManager::BackEventProcess() { NotBuilt("CMobileCanvasManager.BackEventProcess"); }

void CMobileCanvasManager::SetPaused(bool) { NotBuilt("CMobileCanvasManager.SetPaused"); }

} // namespace game
