// The bar that rises from the bottom of the screen during a download: a status line over a gauge. The patch at launch and the background
// queue each have one.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "engine/tween/tween.h"

namespace engine {
class Slider;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class DownloadBar : public Component {
    COMPONENT(DownloadBar)
  public:
    static constexpr double SlideSeconds = 0.5;

    void ShowProgress(float fraction);
    void ShowStatus(const std::string& state, int files, int totalFiles, double bytes, double totalBytes);
    // Clears the gauge and its percentage.
    void ClearProgress();
    // Slides the bar in or out, in place of a slide under way.
    Tween Slide(bool isShown, double seconds = SlideSeconds);

    Value<float> Rise; // in canvas units

  private:
    void OnWake() override;
    void ShowNetwork(bool canUseLte);
    void SetShownFraction(double fraction);

    Ref<Slider> gauge;
    Ref<Text> percent, network, message;
    Vec3 origin;
    Tween slide;
};

} // namespace game
