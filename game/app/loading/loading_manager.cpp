/*
 * Reads loading tips from a data table and picks a random one that suits the player's level.
 * RandomLoading finds nothing until LoadingData has published its rows.
 */
#include "game/app/loading/loading_manager.h"
#include "engine/core/random.h"
#include "game/data/tables/data_manager.h"
#include "game/player/state/player.h"

namespace game {

void LoadingManager::LoadingData() {
    auto table = CDataManager::GetTable(EDataDefine::DATA_LOADING);
    // Without the table the previous list stays in place.
    if (!table) return;
    std::vector<LodingData> rows;
    for (int i = 0; i < table->RowCount(); ++i) {
        LodingData row{.Index = table->GetValue<long>("ID", i),
                       .strToolTipText = table->GetValue<std::string>("title_string_index", i),
                       .outLevel = table->GetValue<int>("output_level_type", i),
                       .memberID = table->GetValue<long>("member_image_id_bg", i),
                       .bgID = table->GetValue<long>("BG_ID", i)};
        if (row.Index > 0 && table->GetValue<int>("Appearance", i) == 1 && row.outLevel >= 0) rows.push_back(row);
    }
    // The rows are collected locally and replace the list in one assignment, so a repeated load
    // adds no duplicates.
    CDataManager::Publish([rows] { Instance().listTotal = rows; });
}

// The level must be above the tip's: one with outLevel 5 appears from level 6. With no fitting tip
// the result is empty.
std::optional<LodingData> LoadingManager::RandomLoading() {
    std::vector<LodingData> fitting;
    for (const LodingData& tip : Instance().listTotal)
        if (tip.outLevel < CPlayer::Instance().Level) fitting.push_back(tip);
    if (fitting.empty()) return {};
    return fitting[RandomInt(0, int(fitting.size()))];
}

} // namespace game
