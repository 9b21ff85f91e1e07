// The intro's lock screen: the clock turns to the next minute, and a message arrives.
#include "engine/anim/stored_tween.h"
#include "engine/input/pointer.h"
#include "engine/ui/text.h"
#include "game/launcher/intro/launcher_landing_intro.h"
#include "game/media/sound_manager.h"

namespace game {

// Shows a clock at minute 12 with a blinking colon, turns it to 13 and then brings up a message
// that the player touches to go on. Show starts both the clock's routine and the fade; the routine
// holds until the fade's callback has activated the step. InitMessage closes the sequence by
// binding the touch, and EndLanding leads from there to MESSAGE_CHECK.
class LandingIntroMain : public LandingIntroBase {
    COMPONENT(LandingIntroMain)
  public:
    void Show() override;

    // Is raised by the animation of the message box.
    void PlaySoundEffect0289() { CSoundManager::PlayEffect(_Intro->sd_0289); }

  private:
    void SetUI() override { _Intro->PlayBGSound(LANDING_INTRO_STEP::MAIN); }

    Async<> InitTimeUI();
    void InitMessage();
    void EndLanding();

    Ref<PointerEvents> background;
    Ref<Object> colon, clockEffect, messageBox;
    Ref<Text> minute;
    Ref<StoredTween> messageAnimation;
};

DESCRIBE(LandingIntroMain, LandingIntroBase, FIELD(background, "BG"), FIELD(colon, "Clock/Colon"), FIELD(minute, "Clock/Minute"),
         FIELD(clockEffect, "Clock/Effect"), FIELD(messageBox, "Message"), FIELD(messageAnimation, "."), METHOD(PlaySoundEffect0289));

void LandingIntroMain::Show() {
    RunWhileAlive(InitTimeUI());
    FadeIn({this, [this] { SetActive(true); }});
}

Async<> LandingIntroMain::InitTimeUI() {
    constexpr double firstBlink = 2, blink = 1;
    colon->SetActive(false);
    minute->SetText("12");
    clockEffect->SetActive(false);
    // Counting begins at activation, so the blink times do not depend on the fade: the colon comes
    // on at 2 seconds, goes off at 3, and returns at 4 together with the new minute.
    co_await Until([this] { return GetObject().IsActive(); });

    co_await Seconds(firstBlink);
    colon->SetActive(true);
    co_await Seconds(blink);
    colon->SetActive(false);
    co_await Seconds(blink);
    colon->SetActive(true);
    minute->SetText("13");
    clockEffect->SetActive(true);
    InitMessage();
}

void LandingIntroMain::InitMessage() {
    messageAnimation->Restart();
    messageBox->SetActive(true);
    // Bound last, so this step does not answer a touch on the background before the message is up.
    background->down.Bind(this, &Self::EndLanding);
}

void LandingIntroMain::EndLanding() {
    PlayButtonSound();
    FadeOutTo(LANDING_INTRO_STEP::MESSAGE_CHECK);
}

} // namespace game
