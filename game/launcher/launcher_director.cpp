/*
 * Queues the launcher's UI before loading the scene, whose routine the caller gets to wait on, and
 * on leaving releases four UIs and starts a fade of 0.2 seconds.
 */
#include "game/launcher/launcher_director.h"
#include "game/app/loading/ui_transaction.h"
#include "game/common/types/ids.h"
#include "game/shared_ui/loading/scene_loading.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"

namespace game {

Async<> CLauncherDirector::Start_Enter() {
    QueueTransactions()->AddTransaction<CUITransaction>(CUIId::LAUNCHER);
    return LoadScene();
}

void CLauncherDirector::Leave() {
    ReleaseScene({CUIId::AUTH_UI, CUIId::CHECK_CDN, CUIId::RESOURCE_DOWNLOAD, CUIId::LAUNCHER});
    constexpr float FadeSeconds = 0.2f;
    CStaticCanvas::Instance()->Fade->StartFadeAnim(FADE_TYPE::OUT, FadeSeconds);
}

} // namespace game
