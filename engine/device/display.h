// What the game wishes of its window. The window follows with its next frame.
#pragma once
#include "engine/core/stage.h"

namespace engine {

struct Display : Singleton<Display> {
    bool isFullScreen = false;
};

} // namespace engine
