/*
 * Copies the phone events from their table into a list, publishes that list whole, and looks
 * entries up by a linear search that returns a copy.
 */
#include "game/data/tables/mobile_data_manager.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/data_table.h"
#include <algorithm>

namespace game {

void CMobileDataManager::LoadMobile() {
    auto table = CDataManager::GetTable(EDataDefine::DATA_MOBILE);
    if (!table) return;
    std::vector<Mobile> mobiles;
    for (DataRow row : *table) {
        // Index 0 is how GetMobileDataByIndex reports a miss, so a row with that id could not be
        // told from one.
        if (row.Long("Index") == 0) continue;
        mobiles.push_back(
            {row.Long("Index"), MOBILE_TYPE(row.Int("Mobile_Type")), row.Long("Icon"), row.Text("Title"), row.Int("Mobile_Att2")});
    }
    CDataManager::Publish([mobiles] { Instance().Mobiles = mobiles; });
}

CMobileDataManager::Mobile CMobileDataManager::GetMobileDataByIndex(long index) {
    const std::vector<Mobile>& mobiles = Instance().Mobiles;
    auto found = std::ranges::find(mobiles, index, &Mobile::Index);
    return found == mobiles.end() ? Mobile() : *found;
}

} // namespace game
