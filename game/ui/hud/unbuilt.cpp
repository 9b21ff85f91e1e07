#include "game/app/core/not_built.h"
#include "game/ui/hud/hud_manager.h"

namespace game {

Ref<HUDManager> HUDManager::Instance() { return {}; }
void HUDManager::Destroy() { NotBuilt("HUDManager.Destroy"); }

} // namespace game
