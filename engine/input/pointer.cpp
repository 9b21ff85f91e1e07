/*
 * Describes three event components to the engine, with dragsAlone as the only field.
 */
#include "engine/input/pointer.h"
#include "engine/core/describe.h"
#include "engine/input/wheel_watcher.h"

namespace engine {

DESCRIBE(TapWatcher, Component);
DESCRIBE(PointerEvents, Component, FIELD(dragsAlone));
DESCRIBE(WheelWatcher, Component);

} // namespace engine
