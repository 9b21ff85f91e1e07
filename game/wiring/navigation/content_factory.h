// Finds the canvas manager of a loaded content.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

class ICanvasManager;

struct ContentFactory {
    static Ref<ICanvasManager> GetContentCanvasManager(int uiId); // shows that content alone. None: it is not loaded, or has none
};

} // namespace game
