// Plays a transition effect between two pages, and blocks touches until it ends.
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
    // Returns when this fraction of the animation has played; the rest plays on. With isActiveOut the effect is hidden at its end.
    // If the effect is stopped, hidden or played again before, whoever awaits it is cancelled.
    Async<> Play(float ratio = 1, bool isActiveOut = true);
    // Stops waiting for the animation, so that the effect and its touch blocker stay as they are.
    void FxStopAllCoroutines();
    // Hides the effect and its touch blocker at once.
    void SetDeactive();
    // Destroys the effect and its touch blocker.
    void Release();

    Ref<Animator> animator;
    std::string animstate_name = "Fx_Play";
    // The touch blocker may be null.
    Ref<Object> PreventTouch;

  private:
    Async<> HideAtEnd(bool isActiveOut);
    Routine playing;
    // Tells the current play from those that it has replaced.
    int playCount = 0;
};

} // namespace game
