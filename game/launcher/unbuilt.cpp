#include "game/app/core/not_built.h"
#include "game/launcher/launcher_canvas_manager.h"
#include "game/launcher/launcher_director.h"
#include "game/launcher/launcher_manager.h"
#include "game/launcher/popup_cdn.h"

namespace game {

DESCRIBE(CLauncherDirector, Component);
DESCRIBE(CLauncherManager, Component);
DESCRIBE(CLauncherCanvasManager, Component);

Ref<CLauncherDirector> CLauncherDirector::Instance() {
    Ref<CLauncherDirector> director = Stage::Find<CLauncherDirector>(true);
    return director ? director : Object::Create("LauncherDirector")->Add<CLauncherDirector>();
}
void CLauncherDirector::Start_Enter() {
    NotBuilt("CLauncherDirector.Start_Enter");
    finished = true; // nobody is to wait for ever
}
void CLauncherDirector::Leave() { NotBuilt("CLauncherDirector.Leave"); }

void CLauncherManager::Initialize() { NotBuilt("CLauncherManager.Initialize"); }
void CLauncherManager::OnFinish() { GetObject().Destroy(); }

void CLauncherCanvasManager::OnPause(bool) { NotBuilt("CLauncherCanvasManager.OnPause"); }

DESCRIBE(PopupCDN, Component);
void PopupCDN::Initialize(std::vector<std::string>) {}
Async<int> PopupCDN::SelectAsObservable() { return NotBuilt("PopupCDN.SelectAsObservable"), 0; }

} // namespace game
