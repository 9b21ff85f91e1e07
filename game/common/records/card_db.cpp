/*
 * Lists the described fields of the card records.
 */
#include "game/common/records/card_db.h"

namespace game {

FIELDS(CARDABILITY, Name, CurActive, CurManage, CurIdea, CurDesign, NextActive, NextManage, NextIdea, NextDesign);
FIELDS(CARDLOCK, gdid, cnt);
// ITEMDB is named as the base, so only the fields that CARDDB adds appear here.
DESCRIBE(CARDDB, ITEMDB, FIELD(lv), FIELD(exp), FIELD(exp_max), FIELD(read), FIELD(profile_used), FIELD(evolutable), FIELD(status),
         FIELD(before), FIELD(represent), FIELD(grade), FIELD(z), FIELD(album_lock), FIELD(feel_rw), FIELD(mobile_rw));

} // namespace game
