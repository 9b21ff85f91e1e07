#include "game/app/navigation/canvas_manager.h"
#include "engine/core/describe.h"

namespace game {

DESCRIBE(ICanvasManager, Component);

} // namespace game
