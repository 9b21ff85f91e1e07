/*
 * Closes layers from the newest to the oldest.
 */
#include "game/app/navigation/layered_canvas_manager.h"
#include "engine/core/describe.h"

namespace game {

DESCRIBE(LayeredCanvasManager, ICanvasManager);

void LayeredCanvasManager::RemoveBackEvent() {
    if (!HasBackEvent()) return;
    // The callback is copied and popped before it runs, so it may change the stack itself.
    Callback closeLayer = _BackEventStack.back();
    _BackEventStack.pop_back();
    closeLayer();
}

void LayeredCanvasManager::DirectPopBackEvent() {
    if (HasBackEvent()) _BackEventStack.pop_back();
}

} // namespace game
