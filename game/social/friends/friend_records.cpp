/*
 * Lists the members of the two answer records for reading.
 */
#include "game/social/friends/friend_records.h"

namespace game {

FIELDS(FriendIntimacyDB, uid, sovel, nick, comment, pic, exp, exp_max, lv, intimacy);
FIELDS(SC_FRIENDS, list, search, next, badge, detail);

} // namespace game
