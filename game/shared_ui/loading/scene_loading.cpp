/*
 * Runs a scene's load steps and cleans up when the scene ends. QueueTransactions and LoadScene use
 * the same transaction service, so a director adds its steps to the returned queue before it
 * awaits LoadScene. A failed step leads to the message about unreadable data instead of a return
 * to the director.
 */
#include "game/shared_ui/loading/scene_loading.h"
#include "game/app/core/core_factories.h"
#include "game/app/core/core_services.h"
#include "game/app/loading/transaction_service.h"
#include "game/app/loading/ui_factory.h"
#include "game/data/assets/asset_service.h"
#include "game/media/sound_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"

namespace game {

Ref<CTransactionExcutor> QueueTransactions() {
    CTransactionService& service = CCoreServices::GetTransactionService();
    service.RegisterRenderer<CAssetTransactionRenderer>();
    return service.CreateExcutor();
}

Async<> LoadScene() {
    try {
        co_await CCoreServices::GetTransactionService().Excute();
        co_return;
    } catch (const std::exception& error) {
        // C++ forbids co_await in a catch handler, so this one only logs, and the recovery runs
        // after it. Success has already left through co_return.
        Log(LogLevel::Error, std::string("a scene cannot be loaded: ") + error.what());
    }
    constexpr float FadeSeconds = 0.2f;
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    canvas->SetSubPreProcessObject(); // The first scenes load before the popup layers are built.
    canvas->LoadingActivate(false); // The loading screen and the fade would cover the message.
    canvas->Fade->StartFadeAnim(FADE_TYPE::IN, FadeSeconds);
    co_await ReportUnreadableData();
}

void ReleaseScene(std::vector<int> uiIds) {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Destroy();
    for (int id : uiIds) CCoreFactories::GetUIFactory().DestroyUI(id);
    // The HUD and the screens are destroyed first, since they may still use pictures from this
    // pool.
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
    CSoundManager::ClearAudioClip(SoundCategory::Effect);
    CSoundManager::ClearAudioClip(SoundCategory::Voice);
}

void HideLoadingScreen() {
    if (Ref<CStaticCanvas> canvas = CStaticCanvas::Instance()) canvas->LoadingActivate(false);
}

} // namespace game
