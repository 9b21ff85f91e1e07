// The opening of the second season: a star falls, a letter waits for the player's touch, and two lines lead on to the map.
#pragma once
#include "engine/core/component.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class ClipPlayer;
class Particles;
class Text;
} // namespace engine

namespace game {

class CSoundObject;

class Popup_Another2StoryIntro : public Popup {
    POPUP(Popup_Another2StoryIntro)
  public:
    // Plays the opening once for each player. With `isTest` it plays again, and saves nothing.
    void ShowIntro(bool isTest);

    // The clip's events call these two.
    void LetterFinishStopAni() { waiting = WaitAtLetter(); }

    void FinishIntro() { waiting = PlayEnding(); }

    // Ends the opening, and goes to the season's map.
    void SkipBtnClick();

    void OnBackKeyPress() override { SkipBtnClick(); }

  private:
    void OnDestroy() override;
    void Initialized();
    Async<> SaveAndPlay();
    void PlayOpening();
    void BindSkipButton();
    Async<> WaitAtLetter();
    void OnLetterTouched();
    Async<> PlayEnding();

    Ref<Button> btnTouchArea, btnSkip;
    Ref<ClipPlayer> OpeningAni;
    Ref<Object> objBG, objWhiteDim;
    Ref<Text> objLetter_Touch, objEnding_Text1, objEnding_Text2;
    Ref<Particles> fxWave;
    Ref<CSoundObject> cEffectBGSoundObject;
    Routine waiting;
};

// Receives the events of the opening's clip, and plays its sound cues.
class Another2StroyIntroAni : public Component {
    COMPONENT(Another2StroyIntroAni)
  public:
    void PlayEffectSound_Meteo();
    void PlayEffectSound_Letter();
    void PlayEffectSound_Wave();
    void PlayEffectSound_LetterOpen();
    void PlayEffectSound_CamMove();
    void PlayEffectSound_MagicShop();

    void LetterFinishStop() { csParent->LetterFinishStopAni(); }

    void FinishIntro() { csParent->FinishIntro(); }

  private:
    void OnDisable() override;

    Ref<Popup_Another2StoryIntro> csParent;
    Ref<CSoundObject> cSoundObject; // the last cue
};

} // namespace game
