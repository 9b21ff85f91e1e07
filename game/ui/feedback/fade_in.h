// Fades one picture or one text, when it is told to.
#pragma once
#include "engine/core/component.h"
#include "engine/tween/tween.h"

namespace engine {
class Graphic;
}

namespace game {
using namespace engine;

class FadeIn : public Component {
    COMPONENT(FadeIn)
  public:
    static constexpr float animTime = 0.3f;
    // Starts the fade, unless it is running.
    void StartFadeAnim();

  private:
    Ref<Graphic> graphic;
    // These are alpha values.
    float start = 1, end = 0;
    Tween playing;
};

} // namespace game
