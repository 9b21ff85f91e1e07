#include "game/player/items/item_db.h"

namespace game {

FIELDS(ITEMDB, idx, gdid, cnt);
DESCRIBE(COSTUMEDB, ITEMDB, FIELD(status), FIELD(read), FIELD(parts));

} // namespace game
