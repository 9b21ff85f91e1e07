/*
 * Lists the fields by which FriendDB is described to the engine.
 */
#include "game/common/records/friend_db.h"

namespace game {

FIELDS(FriendDB, t_uid, t_sovel, t_nick, t_agent, t_comment, t_access_datetime, t_lv, t_pic, send);

} // namespace game
