/*
 * Counts nested claims on the player's attention in one shared instance and raises events as the
 * count moves. Commands raise, lower, clear and read it from a story, the first three through one
 * template that calls a static method. The start event comes before the change that opens the
 * first claim, and the end event after the change that closes the last. The stored depth is
 * written last, so listeners that ask for it during an event still get the old value and must take
 * the new one from Change.
 */
#include "game/scenario/narvo/commands/priority_signals.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/variable.h"

namespace game::Narvo {

void NarvoPrioritySignals::DoIncreasePriorityDepth() {
    NarvoPrioritySignals& signals = Instance();
    // Only the step from 0 to 1 starts a priority. A second claim raises just the change {1, 2}.
    if (signals.depth == 0) signals.OnNarvoPriorityStart(true);
    signals.OnNarvoPriorityChange({signals.depth, signals.depth + 1});
    ++signals.depth;
}

void NarvoPrioritySignals::DoDecreasePriorityDepth() {
    NarvoPrioritySignals& signals = Instance();
    signals.OnNarvoPriorityChange({signals.depth, signals.depth - 1});
    // From 1 the listeners get the change {1, 0} and then the end. From 0 they get {0, -1} and no
    // end.
    if (signals.depth == 1) signals.OnNarvoPriorityEnd(true);
    --signals.depth;
}

void NarvoPrioritySignals::DoResetPriority() {
    NarvoPrioritySignals& signals = Instance();
    // Repeated resets stay silent. A depth of 3 is cleared with one change, {3, 0}, and one end,
    // not three.
    if (signals.depth == 0) return;
    signals.OnNarvoPriorityChange({signals.depth, 0});
    signals.OnNarvoPriorityEnd(true);
    signals.depth = 0;
}

namespace {

// The method is a template argument, so each command below needs no code of its own.
template <void (*Signal)()> class PriorityCommand : public Command {
    Step OnEnter() override {
        Signal();
        return Continue();
    }
};

class NarvoPriorityIncrease : public PriorityCommand<&NarvoPrioritySignals::DoIncreasePriorityDepth> {
    COMPONENT(NarvoPriorityIncrease)
};

class NarvoPriorityDecrease : public PriorityCommand<&NarvoPrioritySignals::DoDecreasePriorityDepth> {
    COMPONENT(NarvoPriorityDecrease)
};

class NarvoPriorityReset : public PriorityCommand<&NarvoPrioritySignals::DoResetPriority> {
    COMPONENT(NarvoPriorityReset)
};

class NarvoPriorityCount : public Command {
    COMPONENT(NarvoPriorityCount)
    Ref<IntegerVariable> outVar;

    Step OnEnter() override {
        if (outVar) outVar->SetValue(NarvoPrioritySignals::CurrentPriorityDepth());
        return Continue();
    }

    std::string GetSummary() const override { return outVar ? outVar->key : "Error: No variable selected"; }

    bool HasReference(const Variable& other) const override { return outVar.Get() == &other; }
};

DESCRIBE(NarvoPriorityIncrease, Command);
DESCRIBE(NarvoPriorityDecrease, Command);
DESCRIBE(NarvoPriorityReset, Command);
DESCRIBE(NarvoPriorityCount, Command, FIELD(outVar));

} // namespace

} // namespace game::Narvo
