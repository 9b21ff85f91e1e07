/*
 * Plays the opening of the second season and then leads on to its map. The clip drives the
 * sequence: its events reach Another2StroyIntroAni, which plays the sound cues and tells the popup
 * when to wait at the letter and when to show the ending. The ending, the skip button and the back
 * key all leave through SkipBtnClick, which acts only while the popup is open.
 */
#include "game/story/season/select/popup_another2_story_intro.h"
#include "engine/anim/clip_player.h"
#include "engine/anim/particles.h"
#include "engine/anim/stored_tween.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/tween/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/common/types/tutorial_step.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_object.h"
#include "game/media/sound_type.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/tutorial/kit/overlay_steps.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE Popup_Another2StoryIntro::Kind = POPUP_TYPE::ANOTHER_STORY_2_INTRO;
DESCRIBE(Popup_Another2StoryIntro, Popup, FIELD(btnTouchArea, "Box"), FIELD(OpeningAni, "Box"), FIELD(btnSkip, "Box/skip"),
         FIELD(objBG, "Box/BG"), FIELD(objWhiteDim, "Box/WhiteDim"), FIELD(objLetter_Touch, "Box/TextArea/Text_letter"),
         FIELD(objEnding_Text1, "Box/TextArea/Text01"), FIELD(objEnding_Text2, "Box/TextArea/Text02"),
         FIELD(fxWave, "Box/BG/Fx_distortion_wave_01"));
DESCRIBE(Another2StroyIntroAni, Component, FIELD(csParent), METHOD(PlayEffectSound_Meteo), METHOD(PlayEffectSound_Letter),
         METHOD(PlayEffectSound_Wave), METHOD(PlayEffectSound_LetterOpen), METHOD(PlayEffectSound_CamMove),
         METHOD(PlayEffectSound_MagicShop), METHOD(LetterFinishStop), METHOD(FinishIntro));

// Empties the reference before stopping the sound, so a second call does nothing. While the game
// quits, the sound is left alone.
static void Silence(Ref<CSoundObject>& sound) {
    if (sound && !Stage::IsQuitting()) std::exchange(sound, {})->SoundStop();
}

void Popup_Another2StoryIntro::Initialized() {
    // A touch counts only while the clip waits at the letter; WaitAtLetter turns this on.
    btnTouchArea->SetInteractable(false);
    btnTouchArea->Bind(this, &Self::OnLetterTouched);
}

void Popup_Another2StoryIntro::ShowIntro(bool isTest) {
    Initialized();
    CSoundManager::PlayBGMSound(SoundLocationType::OST_022);
    cEffectBGSoundObject = CSoundManager::PlayEffect(effect_anotherstory_s2_opening_bg, Repeat::Loop);
    // A test skips both the check and the save. Otherwise a player who has seen the opening gets
    // the popup closed again, without the move to the map.
    if (isTest) PlayOpening();
    else if (TutorialManager::IsCompletedRandomTutorial(SideTutorials::SecondSeasonIntro)) Close();
    else RunWhileAlive(SaveAndPlay());
}

Async<> Popup_Another2StoryIntro::SaveAndPlay() {
    // The save comes before the clip, so an opening that is broken off halfway still counts as
    // seen. After a refusal the clip doesn't start, and the skip button is bound so that the
    // player can go on.
    if (!co_await IsAccepted(TutorialManager::SaveTutorialRandom(SideTutorials::SecondSeasonIntro, false))) co_return BindSkipButton();
    TutorialManager::Instance().IsCanNotSkipTutorial = false;
    PlayOpening();
}

void Popup_Another2StoryIntro::PlayOpening() {
    OpeningAni->Play("Popup_Another2StoryIntro");
    BindSkipButton();
}

void Popup_Another2StoryIntro::BindSkipButton() { btnSkip->Bind(this, &Self::SkipBtnClick); }

Async<> Popup_Another2StoryIntro::WaitAtLetter() {
    // Speed 0 holds the clip at its place, and OnLetterTouched lets it run on from there. The
    // touch area opens only after the wave effect's duration has passed.
    OpeningAni->SetSpeed(0);
    co_await Seconds(fxWave->duration);
    btnTouchArea->SetInteractable(true);
    objLetter_Touch->SetActive(true);
}

void Popup_Another2StoryIntro::OnLetterTouched() {
    btnTouchArea->SetInteractable(false);
    objLetter_Touch->SetActive(false);
    OpeningAni->SetSpeed(1);
}

Async<> Popup_Another2StoryIntro::PlayEnding() {
    constexpr float ReadingSeconds = 1, TextFadeSeconds = 0.8f, DimDelay = 0.8f, DimFadeSeconds = 1;
    objBG->SetActive(false);
    std::array lines{objEnding_Text1, objEnding_Text2};
    for (Ref<Text> line : lines) {
        line->SetActive(true);
        Ref<StoredTween> entrance = line->GetObject().Get<StoredTween>();
        entrance->Restart();
        // The second line starts only when the first has finished its entrance.
        co_await entrance->End();
    }
    co_await Seconds(ReadingSeconds);
    // Both lines fade together over the same time, so waiting for the second covers the first as
    // well.
    objEnding_Text1->FadeTo(0, TextFadeSeconds);
    co_await objEnding_Text2->FadeTo(0, TextFadeSeconds);
    btnSkip->SetActive(false);
    // The white layer starts to fade after 0.8 seconds and takes 1 second, so the popup leaves 1.8
    // seconds after the skip button has gone.
    co_await FadeTo(*objWhiteDim, 0, DimFadeSeconds).After(DimDelay);
    SkipBtnClick();
}

void Popup_Another2StoryIntro::SkipBtnClick() {
    // Several paths lead here, and a second call after closing must not start the move to the map
    // again.
    if (!CPopupManager::IsOpen(this)) return;
    OpeningAni->Stop();
    Silence(cEffectBGSoundObject);
    Close();
    AnotherTwoMissionManager::GoToAnother2();
}

// Covers a popup that goes away without SkipBtnClick, such as one closed by ShowIntro; after
// SkipBtnClick there is nothing left to stop.
void Popup_Another2StoryIntro::OnDestroy() { Silence(cEffectBGSoundObject); }

// The cues.

void Another2StroyIntroAni::PlayEffectSound_Meteo() { cSoundObject = CSoundManager::PlayEffect(effect_anotherstory_s2_opening_meteor); }

void Another2StroyIntroAni::PlayEffectSound_Letter() { cSoundObject = CSoundManager::PlayEffect(effect_anotherstory_s2_opening_letter); }

void Another2StroyIntroAni::PlayEffectSound_Wave() { cSoundObject = CSoundManager::PlayEffect(effect_anotherstory_s2_opening_wave); }

void Another2StroyIntroAni::PlayEffectSound_LetterOpen() {
    cSoundObject = CSoundManager::PlayEffect(effect_anotherstory_s2_opening_letter_open);
}

void Another2StroyIntroAni::PlayEffectSound_CamMove() { cSoundObject = CSoundManager::PlayEffect(effect_anotherstory_s2_opening_move); }

void Another2StroyIntroAni::PlayEffectSound_MagicShop() {
    cSoundObject = CSoundManager::PlayEffect(effect_anotherstory_s2_opening_magicshop);
}

// Stops the cue that was started last, if there is one.
void Another2StroyIntroAni::OnDisable() { Silence(cSoundObject); }

} // namespace game
