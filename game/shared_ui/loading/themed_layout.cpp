/*
 * Loads a layout for the current theme and falls back to the plain one. The path is stored because
 * Get looks up the asset by it.
 */
#include "game/shared_ui/loading/themed_layout.h"
#include "game/app/core/core_services.h"
#include "game/data/assets/asset_service.h"
#include "game/tutorial/tutorial_manager.h"

namespace game {

Async<> ThemedLayout::Load() {
    bool isInTutorial = TutorialManager::Instance().CurrentStep < TutorialManager::GetTutorialLastNumber();
    co_await LoadFrom(pathOf(isInTutorial));
    if (!Get()) co_await LoadFrom(pathOf(true));
}

Async<> ThemedLayout::LoadFrom(std::string from) {
    // Releasing first keeps the themed layout from staying loaded beside the plain one when Load
    // falls back.
    loader.Release();
    path = from;
    loader.AddPath(path);
    return loader.Load();
}

Ref<Template> ThemedLayout::Get() const { return CCoreServices::GetAssetService().Get_UI_Object(path); }

} // namespace game
