// The root of the launcher's screen: the title, the patch panel, the intro and the movie behind it.
#pragma once
#include "engine/core/stage.h"

namespace engine {
class MediaPlayer;
}

namespace game {
using namespace engine;

class CAuthCanvasManager;
class CLauncherFade;
class CLauncherLandingIntro;
class CResourceDownloadCanvasManager;
class VideoPlayer_Common;

class CLauncherCanvasManager : public Component {
    COMPONENT(CLauncherCanvasManager)
  public:
    enum class MOVIE_TYPE { LANDING_DELETE_TICKET = 0, PROLOGUE = 1 };

    // Stops the music and records the launcher as the current scene.
    void Initialize();

    // Plays a movie over the whole screen, without captions. Returns its player, whose events the caller may bind to.
    Ref<MediaPlayer> PlayBackGroundMovie(MOVIE_TYPE type, bool loop);
    void StopBackGroundMovie();
    // Pauses the movie with the application, and resumes it.
    void OnPause(bool paused) override;

    Ref<CAuthCanvasManager> GetAuthPanel() const { return auth_panel_root_object; }

    Ref<CResourceDownloadCanvasManager> GetResourceDownloadPanel() const { return resource_download_panel; }

    Ref<CLauncherFade> GetFade() const { return fade_object; }

    Ref<CLauncherLandingIntro> GetLandingIntro() const { return landing_intro_panel; }

    // Shows or hides the part of the title that gives way to the intro.
    void SetAuthObject(bool shown);
    // Shows or hides the intro's panel, and starts the intro from its beginning.
    void SetActiveLandingIntroPanel(bool shown);

  private:
    Ref<CAuthCanvasManager> auth_panel_root_object;
    Ref<Object> auth_object;
    Ref<CResourceDownloadCanvasManager> resource_download_panel;
    Ref<CLauncherLandingIntro> landing_intro_panel;
    Ref<CLauncherFade> fade_object;
    Ref<VideoPlayer_Common> background_video_object;
    std::vector<std::string> landing_movie_str_list;
    bool isMoviePaused = false;
};

} // namespace game
