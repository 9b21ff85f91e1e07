// The loaders of the card tables, and the lookups in them.
#include "engine/core/describe.h"
#include "game/cards/card_management_manager.h"
#include "game/cards/packets.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/numbered_columns.h"
#include "game/data/tables/read_rows.h"

namespace game {

DESCRIBE(tMemberCardIncreaseData, Record, FIELD(Index), FIELD(SpecRefer, "MemberCard_LvSpec"));
DESCRIBE(tCardLVUP, Record, FIELD(Index), FIELD(LvUpIndex, "LVUP_Index"), FIELD(LV, "LVUP_LV"), FIELD(Exp, "LVUP_EXP"));
DESCRIBE(tCardMaking, Record, FIELD(Index), FIELD(CardIndex, "Making_Card"), FIELD(Piece, "Making_Piece"),
         FIELD(Piece_vol, "Making_Piece_Vol"), FIELD(Pay, "Making_Pay"), FIELD(Pay_vol, "Making_Pay_Vol"));
// The {0} in a column name is filled with a number, so one FIELD reads a whole run of numbered
// columns into the array.
DESCRIBE(tCardBreak, Record, FIELD(Index), FIELD(CardIndex, "Break_Card"), FIELD(Items, "Break_Item{0}"),
         FIELD(Items_vol, "Break_Item{0}_Vol"));
DESCRIBE(tCardEvolution, Record, FIELD(Index), FIELD(PriceType, "EVOL_Price"), FIELD(Price_vol, "EVOL_Price_Vol"),
         FIELD(Items, "EVOL_Item{0}"), FIELD(Items_vol, "EVOL_Item{0}_Vol"));

// Each ability has a column of its own but belongs in one map, so the four are read by hand after
// As has filled the plain fields.
static tMemberCardIncreaseData ReadGrowth(DataRow row) {
    using enum MEMBER_ABILITY_TYPE;
    auto growth = row.As<tMemberCardIncreaseData>();
    growth.DicAbility[MAT_ACTIVE] = row.Int("MemberCard_Active_Lv");
    growth.DicAbility[MAT_MANAGE] = row.Int("MemberCard_Manage_Lv");
    growth.DicAbility[MAT_IDEA] = row.Int("MemberCard_Idea_Lv");
    growth.DicAbility[MAT_DESIGN] = row.Int("MemberCard_Design_Lv");
    return growth;
}

// Reads the rows that have a positive id and hands them to `store` on the main thread. A missing table stores nothing.
template <class Row, class Store> static void LoadRows(std::string_view tableName, Row (*read)(DataRow), Store store) {
    CDataManager::Table table = CDataManager::GetTable(tableName);
    if (!table) return;
    // The rows gather in a local vector first, so the manager's tables stay untouched while the
    // table is being read.
    std::vector<Row> rows;
    for (DataRow row : *table)
        if (row.Long("Index") > 0) rows.push_back(read(row));
    // The rows are captured by copy because the local vector is gone once this function returns,
    // which may be before the stored work runs.
    CDataManager::Publish([rows, store] { store(rows); });
}

// The first row of a repeated key wins.
template <class Row> static OrderedMap<long, Row> KeyedBy(long Row::* key, const std::vector<Row>& rows) {
    // The key is a pointer to a member, so the same helper can key by row id or by card. If two
    // rows name card 7, the first stays and the second is dropped.
    OrderedMap<long, Row> keyed;
    for (const Row& row : rows)
        if (!keyed.Has(row.*key)) keyed[row.*key] = row;
    return keyed;
}

void CardManagementManager::LoadLvData() {
    // The whole map is replaced, so a second load leaves no rows of the first behind.
    LoadRows(EDataDefine::DATA_TABLE_MC_LV, ReadGrowth,
             [](const auto& rows) { Instance()._dicMemberCardLvData = KeyedBy(&tMemberCardIncreaseData::Index, rows); });
}

void CardManagementManager::LoadCustomLvUpData() {
    LoadRows(EDataDefine::DATA_TABLE_CUSTOM_LVUP, RecordOf<tCardLVUP>, [](const auto& rows) { Instance()._listCardLvUp = rows; });
}

void CardManagementManager::LoadCustomMakingData() {
    LoadRows(EDataDefine::DATA_TABLE_CUSTOM_MAKING, RecordOf<tCardMaking>, [](const auto& rows) {
        // The list and the map come from the same rows in one published step, so on the main
        // thread they agree with each other.
        Instance()._listCardMaking = rows;
        Instance().makingByCard = KeyedBy(&tCardMaking::CardIndex, rows);
    });
}

void CardManagementManager::LoadCustomBreakData() {
    // The key is the card and not the row id, so a card has at most one break entry.
    LoadRows(EDataDefine::DATA_TABLE_CUSTOM_BREAK, RecordOf<tCardBreak>,
             [](const auto& rows) { Instance()._dicCardBreak = KeyedBy(&tCardBreak::CardIndex, rows); });
}

void CardManagementManager::LoadCustomEvolutionData() {
    // Unlike the break table, this one is keyed by the recipe's own row id.
    LoadRows(EDataDefine::DATA_TABLE_CUSTOM_EVOLUTION, RecordOf<tCardEvolution>,
             [](const auto& rows) { Instance()._dicCardEvolution = KeyedBy(&tCardEvolution::Index, rows); });
}

const tCardLVUP* CardManagementManager::GetCardLvUpInfo(int lvIndex, int lv) {
    // A linear search by grade and level. The pointer leads into _listCardLvUp, so it must not be
    // kept across another LoadCustomLvUpData, which replaces that list. No match gives null.
    for (const tCardLVUP& row : Instance()._listCardLvUp)
        if (row.LvUpIndex == lvIndex && row.LV == lv) return &row;
    return nullptr;
}

std::vector<ChecklvSpecMCARD> CardManagementManager::GetLvSpecList(int lvIndex) {
    std::vector<ChecklvSpecMCARD> levels;
    // The levels keep the order of the table, as nothing sorts them here. An unknown grade gives
    // an empty list.
    for (const tCardLVUP& row : Instance()._listCardLvUp)
        if (row.LvUpIndex == lvIndex) levels.push_back({.lv = row.LV, .exp = row.Exp});
    return levels;
}

// Puts the grade's levels into the packet type, for callers that work with that form.
SC_MANAGEMENT_CARD CardManagementManager::GetCardLvUpInfo(int lvIndex) { return {.lv_spec = GetLvSpecList(lvIndex)}; }

long CardManagementManager::GetMakingCardIndex(long cardIndex) {
    const tCardMaking* recipe = GetMakingCardData(cardIndex);
    // A result of 0 means that there is no recipe. It cannot be mistaken for one, since LoadRows
    // keeps only positive ids.
    return recipe ? recipe->Index : 0;
}

} // namespace game
