// The launcher's own full-screen fade, which every step of the intro uses.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/callback.h"

namespace engine {
class Image;
}

namespace game {
using namespace engine;

// FADE_OUT covers the screen, FADE_IN reveals it, and OFF reveals it at once.
enum class FADE_STATUS { OFF = 0, FADE_OUT = 1, FADE_IN = 2 };

class CLauncherFade : public Component {
    COMPONENT(CLauncherFade)
  public:
    // Starts a fade and calls back in the frame after its end. While one is running, only the callback is replaced.
    void StartFadeAnim(FADE_STATUS status, Callback callback = {});

    // Drops the pending callback.
    void Clear() { _action_callback = {}; }

  private:
    Async<> Fade(float start, float end);

    float animTime = 1;
    Ref<Image> fadeImage;
    bool isPlaying = false;
    Callback _action_callback;
};

} // namespace game
