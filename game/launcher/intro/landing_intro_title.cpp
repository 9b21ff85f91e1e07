// The intro's first step: a line of text comes and goes.
#include "engine/anim/stored_tween.h"
#include "game/launcher/intro/landing_intro_base.h"
#include "game/media/sound_manager.h"

namespace game {

// Plays a line of text in once the fade is over, leaves it to be read, plays it out again and
// moves on to MAIN. SetUI silences the background music and rewinds the text.
class LandingIntroTitle : public LandingIntroBase {
    COMPONENT(LandingIntroTitle)
  public:
    void Show() override;

    void Hide() override { FadeOutTo(LANDING_INTRO_STEP::MAIN); }

  private:
    static constexpr double ReadingSeconds = 1.5;

    void SetUI() override;
    Async<> PlayTimeline();

    Ref<StoredTween> textAnimation;
};

DESCRIBE(LandingIntroTitle, LandingIntroBase, FIELD(textAnimation, "Text"));

void LandingIntroTitle::SetUI() {
    CSoundManager::StopSound(SoundCategory::Background);
    textAnimation->Rewind();
}

void LandingIntroTitle::Show() {
    SetActive(true);
    FadeIn({this, &Self::PlayTimeline});
}

Async<> LandingIntroTitle::PlayTimeline() {
    textAnimation->Forwards();
    // Forwards does not wait for its end, so the animation's length is added to the reading time:
    // with a duration of 0.5 the text starts to leave after 2 seconds.
    co_await Seconds(textAnimation->duration + ReadingSeconds);
    textAnimation->Backwards();
    co_await Seconds(textAnimation->duration);
    Hide();
}

} // namespace game
