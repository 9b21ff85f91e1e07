/*
 * Registers the fields of the three records in a card check.
 */
#include "game/cards/management_card.h"

namespace game {

FIELDS(CheckPriceMCARD, type, value, leakage);
FIELDS(CheckItemsMCARD, gdid, value, storage);
FIELDS(ChecklvSpecMCARD, lv, exp);

} // namespace game
