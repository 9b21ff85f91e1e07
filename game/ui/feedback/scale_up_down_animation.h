// Lets its object swell and shrink again for as long as it is there.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class ScaleUpDownAnimation : public Component {
    COMPONENT(ScaleUpDownAnimation)
  public:
    void StartAnimation();
    float Duration = 1, Target_Scale = 2; // seconds to its largest, and how large that is
};

} // namespace game
