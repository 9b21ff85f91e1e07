// The lobby's bottom menu, which folds.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/value.h"

namespace game {
using namespace engine;

struct MainPageMenuBottom : Singleton<MainPageMenuBottom> {
    Value<bool> FoldingState; // unfolded; the back key folds it by setting false
};

} // namespace game
