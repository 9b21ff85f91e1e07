// The introduction that precedes the members' stories in the tutorial.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class MemberSelectIntro : public Component {
    COMPONENT(MemberSelectIntro)
  public:
    // Ends when the introduction begins to fade away.
    Async<> StartDirection();
};

} // namespace game
