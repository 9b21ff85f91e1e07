#include "game/common/not_built.h"
#include "game/gacha/event_gacha_manager.h"
#include "game/gacha/gacha_canvas_manager.h"

namespace game {

DESCRIBE(GachaCanvasManager, Component);
DESCRIBE(EventGachaCanvasManager, Component);

void CEventGachaManager::LoadGachaBoardData() {}

Async<> GachaCanvasManager::SetData() {
    NotBuilt("GachaCanvasManager.SetData");
    return Async<>();
}

void EventGachaCanvasManager::InBackground() { NotBuilt("EventGachaCanvasManager.InBackground"); }

} // namespace game
