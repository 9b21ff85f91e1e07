#include "game/quests/achieve_db.h"

namespace game {

FIELDS(ACHIEVEDB, idx, cate, gdid, cur, tar, is_new, rewarded);
FIELDS(ACHIEVETOP, cate, rewarded, completed, is_event, title, total);

} // namespace game
