/*
 * Takes the loaded logo screen from the UI service, readies its canvas manager and fades the
 * screen in before the sequence starts.
 */
#include "game/launcher/logo_manager.h"
#include "engine/core/describe.h"
#include "engine/ui/graphic.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/app/loading/ui_service.h"
#include "game/common/types/ids.h"
#include "game/launcher/logo_canvas_manager.h"

namespace game {

DESCRIBE(LogoManager, Component);

Async<> LogoManager::Initialize() {
    CUIService& screens = CCoreServices::GetUIService();
    Ref<Object> screen = screens.GetContentsRootObject(CUIId::LOGO_UI);
    Ref<LogoCanvasManager> logoCanvasManager = screen->Get<LogoCanvasManager>();
    screens.EnableUI(CUIId::LOGO_UI);
    logoCanvasManager->Initialize();
    co_await CDirector::UISceneFade(screen->Get<Group>(), true);
    // The sequence is not awaited: it belongs to the canvas manager, so Initialize ends as soon as
    // the fade-in is done.
    logoCanvasManager->RunWhileAlive(logoCanvasManager->LogoEntry());
}

} // namespace game
