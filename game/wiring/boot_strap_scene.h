// Current for one frame: it makes the other scenes and goes to the first of them.
#pragma once
#include "game/app/core/base_scene.h"

namespace game {

class CBootStrapScene : public CBaseScene {
  public:
    // The director's table of scenes does not hold this id.
    static constexpr int ID = -9999;

    CBootStrapScene();
    void OnStart(int previousSceneId) override;

    void OnFinish() override {}
};

} // namespace game
