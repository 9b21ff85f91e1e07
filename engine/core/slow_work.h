// Makes work on other threads and HTTP answers arrive late, while frames go on, so that a tour or a test can meet races.
#pragma once
#include "engine/core/stage.h"

namespace engine {

struct SlowWork : Singleton<SlowWork> {
    // The delay in seconds of real time.
    double seconds = 0;
};

} // namespace engine
