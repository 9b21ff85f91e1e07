// Finds the canvas manager of a loaded content.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

class ICanvasManager;

struct ContentFactory {
    // Shows that content alone, and returns its canvas manager, or null if it is not loaded. An id that is no content gives the lobby's.
    static Ref<ICanvasManager> GetContentCanvasManager(int uiId);
};

} // namespace game
