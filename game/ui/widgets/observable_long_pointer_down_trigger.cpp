/*
 * Times a press by polling. A press sets two deadlines, which OnFrame checks against real time:
 * raiseTime fires once, while downUpdateTime is moved on after each repeat. Lifting the finger,
 * movement of the object and disabling all end in ForceOnPointerUp, which clears both.
 */
#include "game/ui/widgets/observable_long_pointer_down_trigger.h"
#include "engine/core/time.h"
#include "engine/input/pointer.h"

namespace game {

DESCRIBE(ObservableLongPointerDownTrigger, Component, FIELD(IntervalSecond));

void ObservableLongPointerDownTrigger::OnWake() {
    Ref<PointerEvents> pointer = GetObject().GetOrAdd<PointerEvents>();
    pointer->down.Bind(this, &Self::OnPointerDown);
    pointer->up.Bind(this, &Self::ForceOnPointerUp);
}

void ObservableLongPointerDownTrigger::OnPointerDown() {
    raiseTime = downUpdateTime = Time::Real() + IntervalSecond;
    pressedPlace = GetObject().GetWorldPosition();
}

bool ObservableLongPointerDownTrigger::HasMoved() const {
    constexpr float Tolerance = 5;
    return (GetObject().GetWorldPosition() - pressedPlace).Length() > Tolerance;
}

// Does not check for a press, so listeners must accept onLongPointerUp when nothing is held, as on
// disabling.
void ObservableLongPointerDownTrigger::ForceOnPointerUp() {
    raiseTime.reset();
    downUpdateTime.reset();
    onLongPointerUp(1);
}

void ObservableLongPointerDownTrigger::OnFrame() {
    if (downUpdateTime && HasMoved()) return ForceOnPointerUp();
    double now = Time::Real();
    if (raiseTime && now >= *raiseTime) {
        raiseTime.reset();
        onLongPointerDown(1);
    }
    // Tested after onLongPointerDown, whose listeners may have ended the press and emptied
    // downUpdateTime.
    if (!downUpdateTime || now <= *downUpdateTime) return;
    constexpr double RepeatSeconds = 0.013;
    // Counts from now and not from the old deadline, so a slow frame is not followed by a burst of
    // repeats.
    downUpdateTime = now + RepeatSeconds;
    onLongPointerDownUpdate(1);
}

} // namespace game
