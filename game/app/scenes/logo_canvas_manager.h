// The logo's screen: the film, then the developer's logo, then on to the launcher.
#pragma once
#include "engine/core/component.h"

namespace engine {
class MediaPlayer;
class RawImage;
} // namespace engine

namespace game {
using namespace engine;

class LogoCanvasManager : public Component {
    COMPONENT(LogoCanvasManager)
  public:
    void Initialize();
    Async<> LogoEntry(); // to the change of the scene

  private:
    Async<> PlayMovie(); // ends with the film, and when there is none
    Async<> ShowHolletLogo();

    Ref<Object> root_panel_object, video_object;
    std::vector<Ref<Object>> logoObjectlist;
    Ref<RawImage> DisplayImg;
    Ref<MediaPlayer> player;
};

} // namespace game
