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
    // Plays the whole sequence, and then changes to the launcher scene.
    Async<> LogoEntry();

  private:
    // Ends when the film has finished or has failed.
    Async<> PlayMovie();
    // The steps after the film. Each waits for the clock, because another fade would cancel a wait for the fade itself.
    Async<> OnMovieFinished();
    void CompleteCorvaneSplashLogo();
    Async<> WaitHolletLogo();
    Async<> ChangeNextScene();
    void CompleteHolletLogo();

    Ref<Object> root_panel_object, video_object, hollet_logo;
    Ref<RawImage> DisplayImg;
    Ref<MediaPlayer> player;
};

} // namespace game
