// Limits the work that a story does in one frame, so that an endless loop cannot hang the game.
#pragma once
#include "game/common/singleton.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

// All blocks and tasks share one budget, which is renewed every frame.
class StepBudget : public Singleton<StepBudget, Forgets::Nothing> {
  public:
    // Counts one command or one step of a task, and tells whether the frame has room for more.
    bool Spend();

  private:
    long frame = 0;
    int spent = 0;
    double deadline = 0;
};

} // namespace game::Narvo
