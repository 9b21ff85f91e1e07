// Holds the window settings that the game asks for. The window applies them with its next frame.
#pragma once
#include "engine/core/stage.h"

namespace engine {

struct Display : Singleton<Display> {
    bool isFullScreen = false;
};

} // namespace engine
