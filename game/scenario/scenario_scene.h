// A story, from its first line to its last.
#pragma once
#include "game/app/core/base_scene.h"

namespace game {

class ScenarioScene : public CBaseScene {
  public:
    void OnStart(int previousSceneId) override;

    void OnFinish() override {}
};

} // namespace game
