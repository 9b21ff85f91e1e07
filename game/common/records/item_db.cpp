/*
 * Describes the records of owned things and tells a numeric id from a damaged one.
 */
#include "game/common/records/item_db.h"
#include "engine/text/format.h"

namespace game {

FIELDS(ITEMDB, idx, gdid, cnt);
DESCRIBE(COSTUMEDB, ITEMDB, FIELD(status), FIELD(read), FIELD(parts));

bool ITEMDB::HasIndex() const { return ToInteger(idx).has_value(); }

} // namespace game
