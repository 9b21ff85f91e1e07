// Covers the whole screen while scenes and contents change.
#pragma once
#include "engine/anim/tween.h"
#include "engine/core/component.h"

namespace engine {
class Image;
}

namespace game {
using namespace engine;

enum class FADE_TYPE { IN, OUT }; // the screen comes into sight, or goes

class CFade : public Component {
    COMPONENT(CFade)
  public:
    // Runs whether or not it is awaited, and ends the fade before it: whoever waits for that one is ended too.
    Tween StartFadeAnim(FADE_TYPE type, float seconds);
    void WaitForFadeIn(); // at the end of this frame, in 0.2 seconds
    void ResetFadeColor();
    bool IsProgress() const; // something of it can be seen
    bool isFadeing = false; // from the start of a fade-out to the end of a fade-in: nothing can be touched

  private:
    static void SettleHudCurrency(); // Defined in wiring/ui.cpp.
    void OnWake() override;
    Async<> FadeInLater();
    Ref<Image> fadeImage;
    Tween running;
};

} // namespace game
