// Brings the story scene up and down.
#pragma once
#include "game/app/core/singleton_mono.h"

namespace game {

class ScenarioDirector : public SingletonMono<ScenarioDirector> {
    COMPONENT(ScenarioDirector)
  public:
    static void Prepare();
};

} // namespace game
