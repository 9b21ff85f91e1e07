// Hosts the first-launch intro: the short story that a new player sees while the first download runs behind it.
#pragma once
#include "engine/media/sound.h"
#include "game/launcher/intro/landing_intro_base.h"

namespace engine {
class Button;
}

namespace game {

class CLauncherLandingIntro : public Component {
    COMPONENT(CLauncherLandingIntro)
  public:
    static constexpr long ID_SD_BG01 = 910000011, ID_SD_BG02 = 90100000010;

    // Forgets the player's nickname and prepares the skip button.
    void Initialized();
    // Destroys the current step and enters this one, anew if it is the current one.
    void SetStateValue(LANDING_INTRO_STEP step);

    LANDING_INTRO_STEP CurState() const { return state; }

    Ref<CLauncherFade> GetLauncherFade() const { return launcherFade; }

    Ref<CLauncherCanvasManager> GetCanvas() const { return canvas; }

    void ShowSkipButton(bool shown);
    // Plays the story's music for MAIN, and the title's for CHECK_SIGN.
    void PlayBGSound(LANDING_INTRO_STEP step);
    // Ends the ticket movie's step, if that is the current one.
    void LandingFinishEvent();
    // Hides the current step, and drops the fade's pending callback.
    void AllDisableLandingStep();

    // Ends the intro on the title, and opens touch-to-start after the fade.
    void ChangeStatusMainTitle();
    // Ends the intro on the title with its music. The patch opens touch-to-start when it is complete.
    void ChangeStatusMainTitleNotOpenPressKey();
    // Shows the title behind the current step. The patch opens touch-to-start when it is complete.
    void WaitBundleDataDownload();

    bool IsInit = false, IsReplayIntroMovie = false;
    std::string NameOnTicket; // what the player has written on the concert's web page
    Sound sd_BG01, sd_BG02, sd_0289, sd_0301, sd_landingbutton, sd_SE_BTN_002_002;

  private:
    void OnFrame() override;
    void OnSkip();
    void InitLandingObject(LANDING_INTRO_STEP step);
    void EndIntro();
    void ShowTitle(Callback afterFade = {});

    Ref<Object> obj_landing_intro;
    // The steps' layouts, in the order of their numbers.
    std::vector<std::string> landing_intro_step_list;
    Ref<Button> _BtnSkip;
    float _fSkipOriginY = 0;

    Ref<CLauncherCanvasManager> canvas;
    Ref<CLauncherFade> launcherFade;
    LANDING_INTRO_STEP state = LANDING_INTRO_STEP::NONE;
    Ref<LandingIntroBase> liveStep;
};

} // namespace game
