// Draws.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

struct CGachaManager : Singleton<CGachaManager> {
    long NaviGachaPage = 0; // on which the screen opens
};

} // namespace game
