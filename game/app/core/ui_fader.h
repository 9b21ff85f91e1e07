// Fades whole screens in and out.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Group;
}

namespace game {
using namespace engine;

class CUIFader : public Component {
    COMPONENT(CUIFader)
  public:
    // Takes its half second even when the group has gone.
    Async<> FadeCanvasGroup(Ref<Group> group, bool fadeIn);

  private:
    static constexpr float _DURATION = 0.5f;
};

} // namespace game
