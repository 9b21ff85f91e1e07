// A little sparkle wherever a finger touches the screen.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Particles;
}

namespace game {
using namespace engine;

class TouchFxController : public Component {
    COMPONENT(TouchFxController)
  private:
    void OnFrame() override;
    std::vector<Ref<Particles>> _rtFxTouch;
};

} // namespace game
