// ObservableOnApplicationPauseTrigger, the application's pauses as an event, for code that is no component itself.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"

namespace game {
using namespace engine;

class ObservableOnApplicationPauseTrigger : public Component {
    COMPONENT(ObservableOnApplicationPauseTrigger)
  public:
    // Raised with true when the application pauses, and with false when it resumes.
    Event<bool> Paused;

  private:
    void OnPause(bool paused) override { Paused(paused); }
};

// Both return the trigger of an object, adding one if it has none. For a destroyed object they return null.
Ref<ObservableOnApplicationPauseTrigger> OnApplicationPauseAsObservable(Ref<Object> object);
Ref<ObservableOnApplicationPauseTrigger> OnApplicationPauseAsObservable(Ref<Component> component);

} // namespace game
