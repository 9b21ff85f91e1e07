#include "game/app/core/core_services.h"
#include "game/app/loading/ui_service.h"
#include "game/common/not_built.h"
#include "game/common/types/ids.h"
#include "game/launcher/launcher_canvas_manager.h"
#include "game/launcher/launcher_manager.h"
#include "game/launcher/popup_cdn.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"

namespace game {

DESCRIBE(CLauncherManager, Component);
DESCRIBE(CLauncherCanvasManager, Component);

void CLauncherManager::Initialize() { // the title alone, until there is something behind it
    NotBuilt("CLauncherManager.Initialize");
    CCoreServices::GetUIService().EnableUI(CUIId::LAUNCHER);
    CStaticCanvas::Instance()->Fade->StartFadeAnim(FADE_TYPE::IN, 1);
}

void CLauncherManager::OnFinish() { GetObject().Destroy(); }

void CLauncherCanvasManager::OnPause(bool) { NotBuilt("CLauncherCanvasManager.OnPause"); }

DESCRIBE(PopupCDN, Popup);

void PopupCDN::Initialize(std::vector<std::string>) {}

Async<int> PopupCDN::SelectAsObservable() {
    NotBuilt("PopupCDN.SelectAsObservable");
    return 0;
}

} // namespace game
