/*
 * Counts through numbered steps, each made by Action and played as the overlay's script, and holds
 * back the next-step button while a line appears.
 */
#include "game/tutorial/kit/stepped_tutorial.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"

namespace game {

DESCRIBE(SteppedTutorial, TutorialOverlay, METHOD(OnBtnNextStep));

void SteppedTutorial::OnBtnNextStep() {
    if (!_isPlayTweenText) PlayNextStep();
}

void SteppedTutorial::PlayNextStep() {
    ++_eCurStep;
    PlayCurStep();
}

void SteppedTutorial::PlayCurStep() {
    script.Stop();
    Play(Action(_eCurStep));
}

Async<> SteppedTutorial::ShowText(Ref<Object> textBox, std::string text) {
    ShowLine(textBox, text);
    // The guard also clears the flag when the step is cancelled during the wait, so the button
    // cannot stay blocked.
    ScopedValue appearing(_isPlayTweenText, true, false);
    co_await Seconds(DelayTime);
}

Async<> SteppedTutorial::ShowTextUntilTap(Ref<Object> textBox, std::string text) {
    co_await ShowText(textBox, text);
    co_await NextTap(dim);
}

} // namespace game
