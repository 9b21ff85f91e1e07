// The bar that slides in at the bottom of the screen while the background queue has work.
#pragma once
#include "engine/core/object.h"
#include "engine/tween/tween.h"

namespace game {
using namespace engine;

class DownloadBar;

class BackgroundDownloadProgress : public Component {
    COMPONENT(BackgroundDownloadProgress)
  public:
    enum class ProgressState { SHOWING, SHOW, HIDING, HIDE };

    // How far the bar has risen, in canvas units, and where it is in its slide. Both can be watched before the bar exists.
    static const Value<float>& MoveDelta();
    static const Value<ProgressState>& State();
    static std::string GetNetworkStateString(bool canUseLte);

    // The static canvas calls this once.
    void Initialize();
    // Slides the bar in or out, in place of a slide under way.
    Tween Show(bool isShow);

  private:
    void OnTaskFlagChanged(bool hasTask);
    void OnSlideEnded(bool isShow);
    void UpdateMessage();

    Ref<DownloadBar> bar;
};

} // namespace game
