// The loaders of the card tables, and the lookups in them.
#include "engine/text/format.h"
#include "game/cards/card_management_manager.h"
#include "game/cards/packets.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"

namespace game {

namespace {

tMemberCardIncreaseData ReadGrowth(DataRow row) {
    using enum MEMBER_ABILITY_TYPE;
    tMemberCardIncreaseData growth{.Index = row.Long("Index"), .SpecRefer = row.Int("MemberCard_LvSpec")};
    growth.DicAbility[MAT_ACTIVE] = row.Int("MemberCard_Active_Lv");
    growth.DicAbility[MAT_MANAGE] = row.Int("MemberCard_Manage_Lv");
    growth.DicAbility[MAT_IDEA] = row.Int("MemberCard_Idea_Lv");
    growth.DicAbility[MAT_DESIGN] = row.Int("MemberCard_Design_Lv");
    return growth;
}

tCardLVUP ReadLevel(DataRow row) {
    return {.Index = row.Long("Index"), .LvUpIndex = row.Int("LVUP_Index"), .LV = row.Int("LVUP_LV"), .Exp = row.Int("LVUP_EXP")};
}

tCardMaking ReadMaking(DataRow row) {
    return {.Index = row.Long("Index"),
            .CardIndex = row.Long("Making_Card"),
            .Piece = row.Long("Making_Piece"),
            .Piece_vol = row.Int("Making_Piece_Vol"),
            .Pay = row.Int("Making_Pay"),
            .Pay_vol = row.Int("Making_Pay_Vol")};
}

tCardBreak ReadBreak(DataRow row) {
    tCardBreak yield{.Index = row.Long("Index"), .CardIndex = row.Long("Break_Card")};
    for (int i = 0; i < CSysDefines::MAX_CARD_BREAK_GET_ITEM; ++i) {
        yield.Items[i] = row.Long(Format("Break_Item{0}", i + 1));
        yield.Items_vol[i] = row.Int(Format("Break_Item{0}_Vol", i + 1));
    }
    return yield;
}

tCardEvolution ReadEvolution(DataRow row) {
    tCardEvolution recipe{.Index = row.Long("Index"), .PriceType = row.Int("EVOL_Price"), .Price_vol = row.Int("EVOL_Price_Vol")};
    for (int i = 0; i < CSysDefines::MAX_CARD_EVOLUTION_USE_ITEM; ++i) {
        recipe.Items[i] = row.Long(Format("EVOL_Item{0}", i + 1));
        recipe.Items_vol[i] = row.Int(Format("EVOL_Item{0}_Vol", i + 1));
    }
    return recipe;
}

// Reads the rows that have a positive id and hands them to `store` on the main thread. A missing table stores nothing.
template <class Row, class Store> void LoadRows(std::string_view tableName, Row (*read)(DataRow), Store store) {
    CDataManager::Table table = CDataManager::GetTable(tableName);
    if (!table) return;
    std::vector<Row> rows;
    for (DataRow row : *table)
        if (row.Long("Index") > 0) rows.push_back(read(row));
    CDataManager::Publish([rows, store] { store(rows); });
}

// The first row of a repeated key wins.
template <class Row> OrderedMap<long, Row> KeyedBy(long Row::* key, const std::vector<Row>& rows) {
    OrderedMap<long, Row> keyed;
    for (const Row& row : rows)
        if (!keyed.Has(row.*key)) keyed[row.*key] = row;
    return keyed;
}

} // namespace

void CardManagementManager::LoadLvData() {
    LoadRows(EDataDefine::DATA_TABLE_MC_LV, ReadGrowth,
             [](const auto& rows) { Instance()._dicMemberCardLvData = KeyedBy(&tMemberCardIncreaseData::Index, rows); });
}

void CardManagementManager::LoadCustomLvUpData() {
    LoadRows(EDataDefine::DATA_TABLE_CUSTOM_LVUP, ReadLevel, [](const auto& rows) { Instance()._listCardLvUp = rows; });
}

void CardManagementManager::LoadCustomMakingData() {
    LoadRows(EDataDefine::DATA_TABLE_CUSTOM_MAKING, ReadMaking, [](const auto& rows) {
        Instance()._listCardMaking = rows;
        Instance().makingByCard = KeyedBy(&tCardMaking::CardIndex, rows);
    });
}

void CardManagementManager::LoadCustomBreakData() {
    LoadRows(EDataDefine::DATA_TABLE_CUSTOM_BREAK, ReadBreak,
             [](const auto& rows) { Instance()._dicCardBreak = KeyedBy(&tCardBreak::CardIndex, rows); });
}

void CardManagementManager::LoadCustomEvolutionData() {
    LoadRows(EDataDefine::DATA_TABLE_CUSTOM_EVOLUTION, ReadEvolution,
             [](const auto& rows) { Instance()._dicCardEvolution = KeyedBy(&tCardEvolution::Index, rows); });
}

const tCardLVUP* CardManagementManager::GetCardLvUpInfo(int lvIndex, int lv) {
    for (const tCardLVUP& row : Instance()._listCardLvUp)
        if (row.LvUpIndex == lvIndex && row.LV == lv) return &row;
    return nullptr;
}

std::vector<ChecklvSpecMCARD> CardManagementManager::GetLvSpecList(int lvIndex) {
    std::vector<ChecklvSpecMCARD> levels;
    for (const tCardLVUP& row : Instance()._listCardLvUp)
        if (row.LvUpIndex == lvIndex) levels.push_back({.lv = row.LV, .exp = row.Exp});
    return levels;
}

SC_MANAGEMENT_CARD CardManagementManager::GetCardLvUpInfo(int lvIndex) { return {.lv_spec = GetLvSpecList(lvIndex)}; }

long CardManagementManager::GetMakingCardIndex(long cardIndex) {
    const tCardMaking* recipe = GetMakingCardData(cardIndex);
    return recipe ? recipe->Index : 0;
}

} // namespace game
