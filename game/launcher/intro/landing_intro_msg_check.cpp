// The intro's conversation: a second message brings a link, and a touch follows it.
#include "engine/anim/animator.h"
#include "engine/anim/stored_tween.h"
#include "engine/input/pointer.h"
#include "game/launcher/intro/launcher_landing_intro.h"
#include "game/media/sound_manager.h"

namespace game {

class LandingIntroMsgCheck : public LandingIntroBase {
    COMPONENT(LandingIntroMsgCheck)
  public:
    void Show() override;
    // Is raised by the animation when the second message has arrived.
    Async<> PlayEffectMessage02();

    // Is raised by the animation.
    void PlayEffect301() { CSoundManager::PlayEffect(_Intro->sd_0301); }

  private:
    void SetUI() override;
    void EndLanding();

    Ref<PointerEvents> background;
    Ref<StoredTween> msg02Anim;
    Ref<Animator> touchHint;
    bool isCompleteCheckMessage = false;
};

DESCRIBE(LandingIntroMsgCheck, LandingIntroBase, FIELD(background, "BG"), FIELD(msg02Anim, "."),
         FIELD(touchHint, "Chat/Second/TouchHint", Optional), METHOD(PlayEffectMessage02), METHOD(PlayEffect301));

void LandingIntroMsgCheck::SetUI() {
    background->down.Bind(this, &Self::EndLanding);
    msg02Anim->Rewind();
}

void LandingIntroMsgCheck::Show() {
    SetActive(true);
    FadeIn({this, [this] { msg02Anim->Forwards(); }});
}

Async<> LandingIntroMsgCheck::PlayEffectMessage02() {
    constexpr double hintDelay = 4;
    isCompleteCheckMessage = true;
    if (!touchHint) co_return;
    co_await Seconds(hintDelay);
    touchHint->SetActive(true);
    touchHint->Play("Fx_TutorialTouch");
}

void LandingIntroMsgCheck::EndLanding() {
    if (!isCompleteCheckMessage) return;
    isCompleteCheckMessage = false;
    PlayButtonSound();
    FadeOutTo(LANDING_INTRO_STEP::CONCERT_WEB_PAGE);
}

} // namespace game
