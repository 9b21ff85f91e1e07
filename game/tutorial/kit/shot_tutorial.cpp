/*
 * Plays numbered shots one at a time: the running script is stopped and the overlay cleared before
 * the next coroutine starts.
 */
#include "game/tutorial/kit/shot_tutorial.h"
#include "engine/core/describe.h"

namespace game {

DESCRIBE(ShotTutorial, TutorialOverlay);

void ShotTutorial::OnStart() {
    hasStarted = true;
    SetStepShot(ShotStepNumber);
}

void ShotTutorial::SetForceStep(int shot) {
    bool changes = std::exchange(ShotStepNumber, shot) != shot;
    if (changes && hasStarted) SetStepShot(shot);
}

void ShotTutorial::GoToShot(int shot) {
    ShotStepNumber = shot;
    SetStepShot(shot);
}

void ShotTutorial::SetStepShot(int shot) {
    if (shot < 0) return;
    script.Stop();
    ClearShot();
    Async<> next = Shot(shot);
    // An unknown number must not be played: its empty coroutine would end at once and lead on to
    // the next number, and so on.
    if (!next.Ended()) Play(std::move(next));
}

void ShotTutorial::ClearShot() {
    dim->SetActive(true);
    ShowSkipButton(false);
}

} // namespace game
