#include "game/app/core/not_built.h"
#include "game/launcher/launcher_canvas_manager.h"
#include "game/launcher/launcher_manager.h"
#include "game/launcher/popup_cdn.h"

namespace game {

DESCRIBE(CLauncherManager, Component);
DESCRIBE(CLauncherCanvasManager, Component);

void CLauncherManager::Initialize() { NotBuilt("CLauncherManager.Initialize"); }
void CLauncherManager::OnFinish() { GetObject().Destroy(); }

void CLauncherCanvasManager::OnPause(bool) { NotBuilt("CLauncherCanvasManager.OnPause"); }

DESCRIBE(PopupCDN, Popup);
void PopupCDN::Initialize(std::vector<std::string>) {}
Async<int> PopupCDN::SelectAsObservable() { return NotBuilt("PopupCDN.SelectAsObservable"), 0; }

} // namespace game
