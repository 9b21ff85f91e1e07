// Tells when its object has been held down, and then again and again until the finger goes: to count quickly.
#pragma once
#include "engine/core/value.h"
#include <optional>

namespace game {
using namespace engine;

class ObservableLongPointerDownTrigger : public Component {
    COMPONENT(ObservableLongPointerDownTrigger)
  public:
    void ForceOnPointerUp(); // as if the finger had gone
    Event<int> onLongPointerDown;
    Event<float> onLongPointerDownUpdate; // at most once a frame
    Event<int> onLongPointerUp; // also after a short tap
    float IntervalSecond = 0.7f; // in real time

  private:
    void OnWake() override;
    void OnFrame() override;

    void OnDisable() override { ForceOnPointerUp(); }

    void OnPointerDown();
    std::optional<double> raiseTime, downUpdateTime; // none: it is not held
};

} // namespace game
