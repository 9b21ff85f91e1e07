// Covers the whole screen while scenes and contents change.
#pragma once
#include "engine/core/component.h"
#include "engine/tween/tween.h"

namespace engine {
class Group;
class Image;
} // namespace engine

namespace game {
using namespace engine;

// IN reveals the screen, and OUT covers it with white.
enum class FADE_TYPE { IN, OUT };

class CFade : public Component {
    COMPONENT(CFade)
  public:
    // Runs whether or not it is awaited. It stops a running fade, which cancels whoever awaits that one.
    Tween StartFadeAnim(FADE_TYPE type, float seconds);
    // Starts a fade-in of 0.2 seconds at the end of this frame.
    void WaitForFadeIn();
    void ResetFadeColor();
    // Returns whether the cover is at least partly visible.
    bool IsProgress() const;
    // True from the start of a fade-out to the end of a fade-in. The cover blocks all touches meanwhile.
    bool isFadeing = false;

  private:
    static void SettleHudCurrency(); // Defined in wiring/ui.cpp.
    void OnWake() override;
    void SetFading(bool isFading);
    Async<> FadeInLater();
    // The page with the loading sign lies on the closed cover. Its layout lets it appear only if the next screen takes a while.
    void ShowWaitPage();
    void FadeWaitPage(float progress);
    void EndFadeIn();
    Ref<Image> fadeImage;
    Ref<Group> waitPage;
    Tween running;
};

} // namespace game
