/*
 * Lists the members of the records for owned cards and costumes.
 */
#include "game/net/records/inventory.h"

namespace game {

FIELDS(SC_MCARD_LIST, list, ghost, no_show_list);
REQUEST(CS_MCARD_LIST, btid, read);

FIELDS(OwnedCostumes, cos_list);
REQUEST(CS_COSTUME, gdid);

} // namespace game
