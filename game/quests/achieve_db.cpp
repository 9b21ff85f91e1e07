/*
 * Lists the fields of the achievement records and computes progress.
 */
#include "game/quests/achieve_db.h"
#include "engine/core/geometry.h"
#include <cmath>

namespace game {

FIELDS(ACHIEVEDB, idx, cate, gdid, cur, tar, is_new, rewarded);
FIELDS(ACHIEVETOP, cate, rewarded, completed, is_event, title, total);
FIELDS(BONUSDB, gdid, completed, rewarded);

// 1 of 3 gives 34, and 12 of 10 is capped at 100.
int ACHIEVEDB::GetProgress() const { return int(std::ceil(std::min(DivideOrZero(float(cur), float(tar)), 1.0f) * 100)); }

} // namespace game
