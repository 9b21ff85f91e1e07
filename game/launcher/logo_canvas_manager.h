// The logo's screen: the publisher's film, then the developer's logo, then on to the launcher.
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
    Async<> LogoEntry();

  private:
    Async<> PlayMovie(); // ends with the film, and when there is none

    Ref<Object> root_panel_object, video_object, hollet_logo;
    Ref<RawImage> DisplayImg;
    Ref<MediaPlayer> player;
};

} // namespace game
