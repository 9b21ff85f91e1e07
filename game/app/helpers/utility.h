// Short ways to what many screens need.
#pragma once
#include "engine/render/sprite.h"

namespace game {
using namespace engine;

struct Utility {
    static void RestartGame();
    static void QualityControl(bool isHigh = true);
    static Sprite GetSprite(long resourceId); // none: there is no such picture
};

} // namespace game
