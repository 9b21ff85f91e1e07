// An effect that leads from one page to the next.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include <string>

namespace engine {
class Animator;
}

namespace game {
using namespace engine;

class FadeFXAnimationControl : public Component {
    COMPONENT(FadeFXAnimationControl)
  public:
    // Ends when this part of it has played; the rest plays on. Nothing below can be touched until its end.
    Async<> Play(float ratio = 1, bool isActiveOut = true); // true: it is hidden then
    void SetDeactive();
    void Release(); // it goes, with its cover

    Ref<Animator> animator;
    std::string animstate_name = "Fx_Play";
    Ref<Object> PreventTouch; // none, or what lies over the page meanwhile

  private:
    Async<> End(bool isActiveOut);
    Routine playing;
};

} // namespace game
