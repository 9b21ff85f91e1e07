/*
 * Names the four members of the chapter answer as packet fields.
 */
#include "game/story/season/packets.h"

namespace game {

FIELDS(SC_ANOTHERTWO_CHAPTER_PLAYDATA, cur, list, timelock, reset_time);

} // namespace game
