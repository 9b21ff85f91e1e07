// Where experience is to be had: the table behind the popup that asks for a higher level.
#include "game/data/tables/data_manager.h"
#include "game/missions/mission_data_manager.h"

namespace game {

struct LevelGuide : Singleton<LevelGuide> {
    OrderedMap<int, LevelGuideData> places;
};

void MissionDataManager::LoadLevelGuideDataTable() {
    auto table = CDataManager::GetTable(EDataDefine::DATA_LEVEL_GUIDE);
    OrderedMap<int, LevelGuideData> places;
    if (table) {
        for (DataRow row : *table)
            if (int id = row.Int("ID"); id > 0 && !places.Has(id))
                places[id] = {id, row.Int("Main_Type"), row.Int("Sub_Type"), row.Text("Desc")};
    }
    CDataManager::Publish([places] { LevelGuide::Instance().places = places; });
}

const OrderedMap<int, LevelGuideData>& MissionDataManager::GetLevelGuideData() { return LevelGuide::Instance().places; }

} // namespace game
