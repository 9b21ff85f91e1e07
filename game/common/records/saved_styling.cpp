/*
 * Describes a member's saved styling, from worn ids to stickers.
 */
#include "game/common/records/saved_styling.h"

namespace game {

FIELDS(CostumeDB, btid, suit, head, upper, bottom, bg, txt_box, nick, txt, sticker);

} // namespace game
