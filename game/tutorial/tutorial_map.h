// The story map's tutorial.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class TutorialMap : public Component {
    COMPONENT(TutorialMap)
  public:
    Async<> TutoSkip();
};

} // namespace game
