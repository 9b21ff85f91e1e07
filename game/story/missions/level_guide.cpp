// Where experience is to be had: the table behind the popup that asks for a higher level.
#include "game/common/singleton.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/read_rows.h"
#include "game/story/missions/mission_data_manager.h"

namespace game {

struct LevelGuide : Singleton<LevelGuide, Forgets::Nothing> {
    OrderedMap<int, LevelGuideData> places;
};

static LevelGuideData ReadPlace(DataRow row) { return {row.Int("ID"), row.Int("Main_Type"), row.Int("Sub_Type"), row.Text("Desc")}; }

void MissionDataManager::LoadLevelGuideDataTable() {
    auto places = ReadRowsByKey<OrderedMap<int, LevelGuideData>>(EDataDefine::DATA_LEVEL_GUIDE, "ID", ReadPlace, "ID");
    CDataManager::Publish([places] { LevelGuide::Instance().places = places; });
}

const OrderedMap<int, LevelGuideData>& MissionDataManager::GetLevelGuideData() { return LevelGuide::Instance().places; }

} // namespace game
