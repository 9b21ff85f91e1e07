// An overlay whose script is a row of numbered steps. Each step is a coroutine, and the next one begins when it has ended.
#pragma once
#include "game/tutorial/kit/tutorial_overlay.h"

namespace game {

class SteppedTutorial : public TutorialOverlay {
    COMPONENT(SteppedTutorial)
  public:
    // Goes on to the next step, unless a text is still appearing.
    void OnBtnNextStep();

    // Asks the skip question.
    virtual void OnBtnSkip() { RunWhileAlive(OfferSkip()); }

  protected:
    // Returns the coroutine of a step. The one after the last step closes the overlay.
    virtual Async<> Action(int step) = 0;

    void OnSkipButton() override { OnBtnSkip(); }

    // Cancels the step that is running, and starts the current one.
    virtual void PlayCurStep();
    void PlayNextStep() override;
    // Shows a line, and ends when it has appeared.
    Async<> ShowText(Ref<Object> textBox, std::string text);
    // Shows a line, and ends with the first tap on the dim layer after it has appeared.
    Async<> ShowTextUntilTap(Ref<Object> textBox, std::string text);

    int _eCurStep = 0;

  private:
    bool _isPlayTweenText = false;
};

} // namespace game
