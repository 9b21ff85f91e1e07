// Makes work on other threads and HTTP answers arrive late, while frames go on, so that a tour or a test can meet races.
#pragma once
#include "engine/core/stage.h"

namespace engine {

struct SlowWork : Singleton<SlowWork> {
    // The delay, in real time. With 0, results arrive as soon as they are there.
    double Seconds = 0;
};

} // namespace engine
