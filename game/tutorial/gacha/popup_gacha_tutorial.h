// Leads to the first, free draw and on to the drawn card's full-screen view. One overlay points at the lobby's gacha button, and the
// gacha screen opens a second one. The server advances the tutorial's step with the draw.
#pragma once
#include "game/tutorial/kit/tutorial_overlay.h"

namespace game {

class PopupGachaTutorial : public TutorialOverlay {
    POPUP(PopupGachaTutorial, TUTORIAL_GACHA)
  public:
    void Init();
    void OpenUI(bool isGachaPage);

    // The last step shows no skip button, yet the back key still offers the skip.
    void OnBackKeyPress() override;

  private:
    enum class Step {
        Lobby,
        Dec1,
        Dec2,
        Dec3,
        End_Skip,
        Dec_GachaResult,
        Force_Card,
        Dec_Movie,
        Dec_Download1,
        Dec_Download2,
        Dec_Download3,
        Max
    };

    void OnSkip() override;
    // Begins a step with the button sound, and returns the text box of the member picture that it shows.
    Ref<Object> PlayCurStep(Step step, int picture);
    Async<> OnFreeDraw();

    void CallBack() { calledBack(true); }

    Async<> LeadToGacha();
    Async<> Introduce();
    Async<> Draw();
    Async<> ShowDrawnCard();
    Async<> ExplainDownload();
    // Gives the result popup and the full-screen view their buttons back, and closes the overlay.
    void Finish();

    std::vector<Ref<Object>> _arrGoImage;
    Ref<Button> freeDrawButton;
    Step _eCurStep = Step::Max;
    // Raised by the lobby's gacha button, and by the result popup after the reveal and after a tap on the card.
    Event<bool> calledBack;
};

} // namespace game
