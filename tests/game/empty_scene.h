// A scene in which nothing happens.
#pragma once
#include "game/app/core/base_scene.h"

namespace game {

struct EmptyScene : CBaseScene {
    void OnStart(int) override {}

    void OnFinish() override {}
};

} // namespace game
