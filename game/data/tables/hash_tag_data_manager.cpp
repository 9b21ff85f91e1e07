/*
 * Keeps the hashtag rows in one shared map and answers lookups by row, group and set. A load
 * builds a new map and hands it to Publish, which is given the step that replaces the old one
 * whole. Apart from the lookup by Index, the queries walk the map from the start, and those that
 * return a vector share Collect and differ only in the member they take and the test on the row.
 */
#include "game/data/tables/hash_tag_data_manager.h"
#include "engine/core/describe.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/read_rows.h"
#include <algorithm>

namespace game {

DESCRIBE(HashtagData, Record, FIELD(ID, "Index"), FIELD(GroupID), FIELD(HashTagTitle), FIELD(HashTagTitle_OnOff), FIELD(TypeInfo),
         FIELD(TypeInfoID));

void HashTagDataManager::LoadHashtagData() {
    // Without this check a missing table would read as an empty map and replace the rows already
    // held.
    if (!CDataManager::GetTable(EDataDefine::DATA_HASHTAG)) return;
    auto tags = ReadRowsByKey<decltype(_dicHashtagTable)>(EDataDefine::DATA_HASHTAG, "Index");
    CDataManager::Publish([tags] { Instance()._dicHashtagTable = tags; });
}

const HashtagData* HashTagDataManager::GetHashtagData(long Index) { return Instance()._dicHashtagTable.Find(Index); }

// The pointer leads into the shared map, so do not keep it across a load, which assigns a new map.
const HashtagData* HashTagDataManager::GetHashtagDataByGroupID(long groupID) {
    for (const auto& [id, row] : Instance()._dicHashtagTable)
        if (row.GroupID == groupID) return &row;
    return nullptr;
}

// Returns what the chosen rows hold in this member, each value once.
template <class Value, class F>
static std::vector<Value> Collect(const OrderedMap<long, HashtagData>& rows, Value HashtagData::* member, F isChosen) {
    // Chosen rows that hold 3, 8 and 3 give the list 3, 8.
    std::vector<Value> values;
    for (const auto& [id, row] : rows)
        if (isChosen(row) && std::find(values.begin(), values.end(), row.*member) == values.end()) values.push_back(row.*member);
    return values;
}

std::vector<long> HashTagDataManager::GetSetID_ListByGroupID(long groupID) {
    return Collect(Instance()._dicHashtagTable, &HashtagData::TypeInfoID, [=](const HashtagData& row) { return row.GroupID == groupID; });
}

std::vector<std::string> HashTagDataManager::GetHastagDataList() {
    return Collect(Instance()._dicHashtagTable, &HashtagData::HashTagTitle,
                   [](const HashtagData& row) { return row.HashTagTitle_OnOff == 1; });
}

std::vector<std::string> HashTagDataManager::GetHashTitleListBySetIndex(long setIndex) {
    return Collect(Instance()._dicHashtagTable, &HashtagData::HashTagTitle,
                   [=](const HashtagData& row) { return row.TypeInfoID == setIndex && row.HashTagTitle_OnOff == 1; });
}

OrderedMap<long, std::string> HashTagDataManager::GetHashDataList_Pair() {
    OrderedMap<long, std::string> titles;
    // A group whose titles are all switched off gets no entry, though GetHashTitleListByGroupID
    // still returns a title for it.
    for (const auto& [id, row] : Instance()._dicHashtagTable)
        if (row.HashTagTitle_OnOff == 1 && !titles.Has(row.GroupID)) titles[row.GroupID] = row.HashTagTitle;
    return titles;
}

// An unknown group gives an empty string.
std::string HashTagDataManager::GetHashTitleListByGroupID(long groupid) {
    const HashtagData* row = GetHashtagDataByGroupID(groupid);
    return row ? row->HashTagTitle : "";
}

} // namespace game
