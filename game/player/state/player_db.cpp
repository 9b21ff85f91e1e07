/*
 * Registers the members of the player's record for reading; one missing here would keep its
 * initial value whatever the server sends.
 */
#include "game/player/state/player_db.h"

namespace game {

FIELDS(PlayerDB::achvDB, lv, exp, exp_max);
FIELDS(PlayerDB::intimacyDB, btid, lv, exp, exp_max);
FIELDS(PlayerDB, uid, nick, comment, theme, pic, exp, exp_total, exp_max, lv, achv, gold, gem, gem_e, gem_p, pvpticket, ap, ap_leave_secs,
       ap_loop_secs, ap_max, mileage, mileage_max, starpt, cloud, coppa_status, tutorial, tutorial_random, intimacy, agent, sovel);

} // namespace game
