#include "game/player/state/player_data_manager.h"
#include "game/data/tables/data_manager.h"
#include <algorithm>

namespace game {
namespace {

template <class Level> OrderedMap<long, Level> ByLevel(std::string_view name, Level (*read)(DataRow)) {
    OrderedMap<long, Level> levels;
    if (auto table = CDataManager::GetTable(name))
        for (DataRow row : *table)
            if (Level level = read(row); !levels.Has(level.Lv)) levels[level.Lv] = level;
    return levels;
}

} // namespace

void CPlayerDataManager::LoadExpData() {
    auto levels = ByLevel<ExpData>(EDataDefine::DATA_TABLE_EXP,
                                   [](DataRow row) { return ExpData{row.Long("Lv"), row.Long("EXP"), row.Long("Max_AP")}; });
    CDataManager::Publish([levels] { Instance().ExpDataDic = levels; });
}

void CPlayerDataManager::LoadIntimacyData() {
    auto levels = ByLevel<IntimacyExpData>(EDataDefine::DATA_TABLE_INTIMACY_EXP,
                                           [](DataRow row) { return IntimacyExpData{row.Long("Lv"), row.Long("Intimacy_Exp")}; });
    CDataManager::Publish([levels] { Instance().IntimacyExpDataDic = levels; });
}

const ExpData* CPlayerDataManager::GetExpData(long level) { return Instance().ExpDataDic.Find(level); }

const IntimacyExpData* CPlayerDataManager::GetIntimacyData(long level) { return Instance().IntimacyExpDataDic.Find(level); }

long CPlayerDataManager::GetIntimacyMaxLevel() {
    long highest = 0;
    for (const auto& [level, data] : Instance().IntimacyExpDataDic) highest = std::max(highest, level);
    return highest;
}

} // namespace game
