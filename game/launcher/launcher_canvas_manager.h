// The launcher's screen.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

class CLauncherCanvasManager : public Component {
    COMPONENT(CLauncherCanvasManager)
  public:
    void OnPause(bool paused) override; // its film waits
};

} // namespace game
