#include "game/player/state/player_data_manager.h"
#include "game/data/tables/data_manager.h"
#include <algorithm>

namespace game {
namespace {

template <class Row> Ordered<long, Row> ByLevel(std::string_view name, Row (*read)(const DataTable& table, int row)) {
    Ordered<long, Row> levels;
    auto table = CDataManager::GetTable(name);
    for (int i = 0; table && i < table->RowCount(); ++i)
        if (Row row = read(*table, i); !levels.Has(row.Lv)) levels[row.Lv] = row;
    return levels;
}

} // namespace

void CPlayerDataManager::LoadExpData() {
    auto levels = ByLevel<ExpData>(EDataDefine::DATA_TABLE_EXP, [](const DataTable& table, int row) {
        return ExpData{table.GetValue<long>("Lv", row), table.GetValue<long>("EXP", row), table.GetValue<long>("Max_AP", row)};
    });
    CDataManager::Publish([levels] { Instance().ExpDataDic = levels; });
}
void CPlayerDataManager::LoadIntimacyData() {
    auto levels = ByLevel<IntimacyExpData>(EDataDefine::DATA_TABLE_INTIMACY_EXP, [](const DataTable& table, int row) {
        return IntimacyExpData{table.GetValue<long>("Lv", row), table.GetValue<long>("Intimacy_Exp", row)};
    });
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
