/*
 * Sorts the rows of the history table by member into a local map and hands the finished map over
 * as a whole, so a lookup doesn't meet a half-read table.
 */
#include "game/scenario/member_history_manager.h"
#include "game/data/tables/data_manager.h"
#include <algorithm>

namespace game {

void CMemberHistoryManager::LoadHistoryTable() {
    CDataManager::Table table = CDataManager::GetTable(EDataDefine::DATA_MEMBER_HISTORY);
    // A missing table leaves the episodes from an earlier load in place.
    if (!table) return;
    decltype(_dicHistory) history;
    for (DataRow row : *table) {
        auto member = MEMBER_TYPE(row.Int("Member_Type"));
        if (!IsMember(member)) continue;
        std::vector<MemberHistoryData>& episodes = history[member];
        // An ID repeated for the same member is skipped, so its first row wins.
        if (!std::ranges::count(episodes, row.Long("ID"), &MemberHistoryData::Index))
            episodes.push_back({row.Long("ID"), row.Long("Scenario_id"), row.Text("History_Title")});
    }
    CDataManager::Publish([history] { Instance()._dicHistory = history; });
}

std::vector<MemberHistoryData> CMemberHistoryManager::GetHistoryList(MEMBER_TYPE member) {
    auto found = Instance()._dicHistory.find(member);
    return found == Instance()._dicHistory.end() ? std::vector<MemberHistoryData>() : found->second;
}

} // namespace game
