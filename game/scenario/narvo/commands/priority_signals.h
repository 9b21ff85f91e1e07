#pragma once
#include "game/common/singleton.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

// Tells whoever listens that a story claims the player's attention. Claims nest.
class NarvoPrioritySignals : public Singleton<NarvoPrioritySignals, Forgets::Nothing> {
  public:
    struct Change {
        int previousDepth, newDepth;
    };

    static int CurrentPriorityDepth() { return Instance().depth; }

    static void DoIncreasePriorityDepth();
    // The depth may fall below zero.
    static void DoDecreasePriorityDepth();
    static void DoResetPriority();

    Event<bool> OnNarvoPriorityStart, OnNarvoPriorityEnd;
    Event<Change> OnNarvoPriorityChange;

  private:
    int depth = 0;
};

} // namespace game::Narvo
