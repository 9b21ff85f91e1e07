// A little sparkle where the first finger touches the screen. Further fingers make none while it stays.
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
    bool isTouched = false;
};

} // namespace game
