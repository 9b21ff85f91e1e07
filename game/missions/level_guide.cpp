// Where experience is to be had: the table behind the popup that asks for a higher level.
#include "game/data/tables/data_manager.h"
#include "game/missions/mission_data_manager.h"

namespace game {

struct LevelGuide : Singleton<LevelGuide> {
    Ordered<int, LevelGuideData> rows;
};

void MissionDataManager::LoadLevelGuideDataTable() {
    auto table = CDataManager::GetTable(EDataDefine::DATA_LEVEL_GUIDE);
    if (!table) return;
    Ordered<int, LevelGuideData> rows;
    for (int row = 0; row < table->RowCount(); ++row) {
        int id = table->GetValue<int>("ID", row);
        if (id > 0 && !rows.Has(id))
            rows[id] = {id, table->GetValue<int>("Main_Type", row), table->GetValue<int>("Sub_Type", row),
                        table->GetValue<std::string>("Desc", row)};
    }
    CDataManager::Publish([rows] { LevelGuide::Instance().rows = rows; });
}
const Ordered<int, LevelGuideData>& MissionDataManager::GetLevelGuideData() { return LevelGuide::Instance().rows; }

} // namespace game
