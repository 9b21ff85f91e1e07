/*
 * Describes what an answer grants: plain amounts, and lists whose entries for items, cards and
 * costumes nest the owned thing's own record.
 */
#include "game/common/records/reward_db.h"

namespace game {

FIELDS(RewardDB::intimacyReward, btid, amount);
FIELDS(RewardDB::itemReward, gdid, cnt, isBonus, inven);
FIELDS(RewardDB::cardReward, gdid, cnt, inven);
FIELDS(RewardDB::costumeReward, gdid, cnt, inven);
FIELDS(StageLock, gdid, remain_time);
FIELDS(RewardDB, exp, ap, gold, gem, cloud, mileage, pvpticket, intimacy, items, mcards, costums, timelock);
FIELDS(ChangeStylingReward, rw_t, rw_i, rw_cnt);

} // namespace game
