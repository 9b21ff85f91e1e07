// Reports a long press, and then repeats until the finger lifts.
#pragma once
#include "engine/core/geometry.h"
#include "engine/core/value.h"
#include <optional>

namespace game {
using namespace engine;

class ObservableLongPointerDownTrigger : public Component {
    COMPONENT(ObservableLongPointerDownTrigger)
  public:
    // Ends the press as if the finger had lifted.
    void ForceOnPointerUp();
    Event<int> onLongPointerDown;
    // Raised at most once a frame.
    Event<float> onLongPointerDownUpdate;
    // Raised after a short tap, too.
    Event<int> onLongPointerUp;
    // The press counts as long after this many seconds of real time.
    float IntervalSecond = 0.7f;

  private:
    void OnWake() override;
    void OnFrame() override;

    void OnDisable() override { ForceOnPointerUp(); }

    void OnPointerDown();
    // Returns whether the object has left its place since the press, as it does when the finger scrolls the list around it.
    bool HasMoved() const;
    // Both are empty while nothing is pressed.
    std::optional<double> raiseTime, downUpdateTime;
    Vec2 pressedPlace;
};

} // namespace game
