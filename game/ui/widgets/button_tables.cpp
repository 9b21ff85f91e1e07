/*
 * Registers Key and Value as the fields that a table entry is filled through.
 */
#include "game/ui/widgets/button_tables.h"

namespace game {

FIELDS(ButtonSpritePairs, Key, Value);
FIELDS(ButtonStringIndexPairs, Key, Value);

} // namespace game
