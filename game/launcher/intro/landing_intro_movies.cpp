// The intro's two movie steps: the ticket, and the prologue.
#include "engine/anim/stored_tween.h"
#include "game/launcher/intro/launcher_landing_intro.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"

namespace game {
using MOVIE_TYPE = CLauncherCanvasManager::MOVIE_TYPE;

// Plays the two movies of the intro, one step each, started from SetUI. The ticket step adds a
// caption and a loading mark once its fade is over, and its Hide leads to OPENNING. The prologue
// can be skipped; its Hide fades out, and LeavePrologue then chooses between the nickname step and
// the title.
class LandingIntroVideoScreen : public LandingIntroBase {
    COMPONENT(LandingIntroVideoScreen)
  public:
    void Show() override;

    void Hide() override { FadeOutTo(LANDING_INTRO_STEP::OPENNING); }

  private:
    void SetUI() override { PlayMovie(MOVIE_TYPE::LANDING_DELETE_TICKET); }

    // This step has no skip button, so the intro goes on as if the movie had ended.
    void OnMovieFailed() override { Hide(); }

    void PlayIntroMovie();

    Ref<StoredTween> loadingMark;
};

DESCRIBE(LandingIntroVideoScreen, LandingIntroBase, FIELD(loadingMark, "Bottom/Loading"));

void LandingIntroVideoScreen::Show() {
    SetActive(true);
    FadeIn({this, &Self::PlayIntroMovie});
}

void LandingIntroVideoScreen::PlayIntroMovie() {
    SetText("Bottom/Text", "Landing_UI_033");
    loadingMark->Forwards();
}

class LandingIntroOpenning : public LandingIntroBase {
    COMPONENT(LandingIntroOpenning)
  public:
    void Show() override;
    void Hide() override;

  private:
    void SetUI() override;
    void LeavePrologue();
};

DESCRIBE(LandingIntroOpenning, LandingIntroBase);

void LandingIntroOpenning::SetUI() {
    CSoundManager::StopSound(SoundCategory::Background);
    PlayMovie(MOVIE_TYPE::PROLOGUE);
}

void LandingIntroOpenning::Show() {
    FadeIn({this, [this] { _Intro->ShowSkipButton(true); }});
    SetActive(true);
}

void LandingIntroOpenning::Hide() {
    _Intro->ShowSkipButton(false);
    // A step that is not active itself has nothing to fade, so Hide then takes the button away and
    // changes no state.
    if (GetObject().IsActiveSelf()) FadeOut({this, &Self::LeavePrologue});
}

void LandingIntroOpenning::LeavePrologue() {
    // The movie plays on the canvas, not on this step, and SetStateValue does not close it.
    _Intro->GetCanvas()->StopBackGroundMovie();
    // An empty NICK means that the player still has to choose a name. With a name, as in a replay,
    // the intro ends on the title.
    if (CPlayer::GetStatusLoginValue(PLAYER_STATUS::NICK).empty()) return _Intro->SetStateValue(LANDING_INTRO_STEP::CHECK_SIGN);
    _Intro->IsReplayIntroMovie = false;
    _Intro->ChangeStatusMainTitleNotOpenPressKey();
}

} // namespace game
