// An overlay whose script is a row of numbered shots. It can be opened at any of them, which carries it from one screen to the next.
#pragma once
#include "game/tutorial/kit/tutorial_overlay.h"

namespace game {

class ShotTutorial : public TutorialOverlay {
    COMPONENT(ShotTutorial)
  public:
    // Changes to another shot. Before the overlay's first frame, it chooses the shot with which the overlay starts.
    void SetForceStep(int shot);
    // Clears the overlay down to its dim layer, and plays the shot. A negative number does nothing.
    void SetStepShot(int shot);

  protected:
    void OnStart() override;

    // Returns the coroutine of a shot, which is empty for an unknown number. When it ends, the next shot begins.
    virtual Async<> Shot(int shot) = 0;
    // Hides what the last shot has shown. What is lifted stays.
    virtual void ClearShot();

    // Plays a shot as the current one, even if it is that already.
    void GoToShot(int shot);

    // Keeps the next shot from beginning when the running one ends, for a shot after which the screen changes.
    void StayOnShot() { script.Stop(); }

    int ShotStepNumber = 0;

  private:
    void PlayNextStep() override { GoToShot(ShotStepNumber + 1); }

    bool hasStarted = false;
};

} // namespace game
