/*
 * Finds or adds the pause trigger of an object. Repeated calls for one object give the same
 * trigger, so its listeners share one Paused event.
 */
#include "game/app/core/application_pause.h"
#include "engine/core/describe.h"

namespace game {

DESCRIBE(ObservableOnApplicationPauseTrigger, Component);

Ref<ObservableOnApplicationPauseTrigger> OnApplicationPauseAsObservable(Ref<Object> object) {
    return object ? object->GetOrAdd<ObservableOnApplicationPauseTrigger>() : nullptr;
}

Ref<ObservableOnApplicationPauseTrigger> OnApplicationPauseAsObservable(Ref<Component> component) {
    return component ? OnApplicationPauseAsObservable(component->ObjectRef()) : nullptr;
}

} // namespace game
