// Runs the second season's map.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class AnotherTwoMapControl : public Component {
    COMPONENT(AnotherTwoMapControl)
  public:
    void Init();
};

} // namespace game
