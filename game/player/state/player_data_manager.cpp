/*
 * Loads the experience tables of the player and of intimacy, keyed by level, and answers lookups
 * in them. Each loader builds its table in a local variable and hands the assignment to Publish
 * instead of writing to the singleton itself.
 */
#include "game/player/state/player_data_manager.h"
#include "engine/core/describe.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/read_rows.h"
#include <algorithm>

namespace game {

FIELDS(ExpData, Lv, Exp, Max_AP);
// Exp is filled from a column named Intimacy_Exp.
DESCRIBE(IntimacyExpData, Record, FIELD(Lv), FIELD(Exp, "Intimacy_Exp"));

void CPlayerDataManager::LoadExpData() {
    auto levels = ReadRowsByKey<decltype(ExpDataDic)>(EDataDefine::DATA_TABLE_EXP, "Lv");
    CDataManager::Publish([levels] { Instance().ExpDataDic = levels; });
}

void CPlayerDataManager::LoadIntimacyData() {
    auto levels = ReadRowsByKey<decltype(IntimacyExpDataDic)>(EDataDefine::DATA_TABLE_INTIMACY_EXP, "Lv");
    CDataManager::Publish([levels] { Instance().IntimacyExpDataDic = levels; });
}

const ExpData* CPlayerDataManager::GetExpData(long level) { return Instance().ExpDataDic.Find(level); }

const IntimacyExpData* CPlayerDataManager::GetIntimacyData(long level) { return Instance().IntimacyExpDataDic.Find(level); }

long CPlayerDataManager::GetIntimacyMaxLevel() {
    long highest = 0;
    // Compares all levels, so row order does not matter: 1, 3, 2 gives 3.
    for (const auto& [level, data] : Instance().IntimacyExpDataDic) highest = std::max(highest, level);
    return highest;
}

} // namespace game
