/*
 * Turns the loading table into a list of usable tips and picks one at random. LoadingData collects
 * into a local list and replaces the shared one through Publish; RandomLoading reads the shared
 * list on each call.
 */
#include "game/shared_ui/loading/loading_manager.h"
#include "engine/core/describe.h"
#include "engine/core/random.h"
#include "game/data/tables/data_manager.h"
#include "game/player/state/player.h"

namespace game {

DESCRIBE(LodingData, Record, FIELD(Index, "ID"), FIELD(strToolTipText, "title_string_index"), FIELD(outLevel, "output_level_type"),
         FIELD(memberID, "member_image_id_bg"), FIELD(bgID, "BG_ID"));

void LoadingManager::LoadingData() {
    auto table = CDataManager::GetTable(EDataDefine::DATA_LOADING);
    if (!table) return CDataManager::Publish([] { Instance().listTotal.clear(); });
    std::vector<LodingData> tips;
    for (DataRow row : *table) {
        auto tip = row.As<LodingData>();
        // Rows without a positive index, with an Appearance other than 1 or with a negative level
        // never reach the list.
        if (tip.Index > 0 && row.Int("Appearance") == 1 && tip.outLevel >= 0) tips.push_back(tip);
    }
    CDataManager::Publish([tips] { Instance().listTotal = tips; });
}

std::optional<LodingData> LoadingManager::RandomLoading() {
    std::vector<LodingData> fitting;
    for (const LodingData& tip : Instance().listTotal)
        if (tip.outLevel < CPlayer::Instance().Level) fitting.push_back(tip);
    if (fitting.empty()) return {};
    // RandomInt must leave out its upper bound here: with three fitting tips the valid indexes are
    // 0 to 2.
    return fitting[RandomInt(0, int(fitting.size()))];
}

} // namespace game
