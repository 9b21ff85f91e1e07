// Runs the pages of a card mission of the second season.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class AnotherTwoMissionProcess : public Component {
    COMPONENT(AnotherTwoMissionProcess)
  public:
    void Initialize();
};

} // namespace game
