// Pulses its object's scale endlessly.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class ScaleUpDownAnimation : public Component {
    COMPONENT(ScaleUpDownAnimation)
  public:
    void StartAnimation();
    // The object reaches Target_Scale after Duration seconds, and then shrinks back.
    float Duration = 1, Target_Scale = 2;
};

} // namespace game
