/*
 * Records the current content before the screen sets itself up, so Initialize can already rely on
 * it.
 */
#include "game/app/navigation/canvas_manager.h"
#include "engine/core/describe.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/data/shared_parameter.h"

namespace game {

DESCRIBE(ICanvasManager, Component);

void ICanvasManager::EnterContent() {
    // A screen that returns NONE leaves the former content in place.
    if (GetContents() != CONTENTS_TYPE::NONE) CSharedParameter::Instance().CurrentContents = GetContents();
    Initialize();
}

void ICanvasManager::BackEventProcess() {
    if (_BackEvent) return _BackEvent();
    Remove();
    NavigationManager::BackEventFromContent();
}

} // namespace game
