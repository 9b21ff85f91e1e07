// What every step of the first-launch intro is. A step is created when it is entered, and destroyed with the next.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/callback.h"
#include "game/launcher/launcher_canvas_manager.h"

namespace engine {
struct MediaNews;
enum class MediaError;
} // namespace engine

namespace game {

enum class LANDING_INTRO_STEP {
    NONE = -99,
    TITLE = 0,
    MAIN = 1,
    MESSAGE_CHECK = 2,
    CONCERT_WEB_PAGE = 3,
    INTRO_MOVIE = 4,
    OPENNING = 5,
    CHECK_SIGN = 6,
    END = 7,
};

class LandingIntroBase : public Component {
    COMPONENT(LandingIntroBase)
  public:
    // Gives the step its host, and prepares it.
    void Init(Ref<CLauncherLandingIntro> intro);

    virtual void Show() { SetActive(true); }

    virtual void Hide() { SetActive(false); }

  protected:
    // Sets the texts and binds the widgets. It is called once, before Show.
    virtual void SetUI() {}

    // Is called after a movie has failed and the player has read the alert.
    virtual void OnMovieFailed() {}

    void FadeIn(Callback then = {}) const;
    void FadeOut(Callback then) const;
    // Fades out, and then enters the next step.
    void FadeOutTo(LANDING_INTRO_STEP next);
    // Plays a movie behind the step, and calls Hide at its end.
    void PlayMovie(CLauncherCanvasManager::MOVIE_TYPE movie);
    // Writes a string into the text at this path below the step.
    void SetText(const char* path, const char* key) const;
    // Plays the sound of every touch in the intro.
    void PlayButtonSound() const;

    Ref<CLauncherLandingIntro> _Intro;

  private:
    void OnMediaPlayerEvent(MediaNews news);
    Async<> ShowErrorPopup(MediaError error);

    Ref<MediaPlayer> mediaPlayer;
};

} // namespace game
