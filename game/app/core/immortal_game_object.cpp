/*
 * Describes the component without fields, as it has nothing to set.
 */
#include "game/app/core/immortal_game_object.h"
#include "engine/core/describe.h"

namespace game {

DESCRIBE(CImmortalGameObject, Component);

} // namespace game
