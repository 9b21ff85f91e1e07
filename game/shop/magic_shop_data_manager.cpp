/*
 * Loads the shop's slots and goods from tables, and stores in the preferences which doors are
 * open. Both loaders read their rows first and assign them inside a callback given to Publish.
 */
#include "game/shop/magic_shop_data_manager.h"
#include "engine/core/describe.h"
#include "engine/data/preferences.h"
#include "engine/text/format.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/read_rows.h"
#include "game/player/state/player.h"
#include <strings.h>

namespace game {

FIELDS(MagicShopData, slot_id, order, member_id, name, resource_id);
FIELDS(MagicShopGachaItem, idx, Reward_Type, Reward_Sub_Type, Price_Type, Price_ID, Price_Value, Count);

void CMagicShopDataManager::LoadMagicShopSlotTableData() {
    auto rows = ReadRowsByKey<decltype(slots)>(EDataDefine::DATA_MAGIC_SHOP_SLOT, "member_id");
    CDataManager::Publish([rows] { Instance().slots = rows; });
}

void CMagicShopDataManager::LoadMagicShopGachaItem() {
    // Without this table the goods stay as they are.
    if (!CDataManager::GetTable(EDataDefine::DATA_MAGIC_GACHA_DATA)) return;
    auto rows = ReadRowsByKey<decltype(goods)>(EDataDefine::DATA_MAGIC_GACHA_DATA, "idx");
    CDataManager::Publish([rows] { Instance().goods = rows; });
}

// The player's id is part of the key, so players who share a device do not share their doors.
static std::string DoorKey(MEMBER_TYPE member) {
    return Format("{0}_{1}", CPlayer::GetStatusLoginValue(PLAYER_STATUS::P_ID), NameOf(NamesOf(member), long(member)));
}

void CMagicShopDataManager::SetShopOpen(MEMBER_TYPE member, bool isOpen) { Preferences::Set(DoorKey(member), isOpen ? "True" : "False"); }

// A door with no stored flag counts as closed. The comparison ignores case, so the stored "True"
// matches.
bool CMagicShopDataManager::GetShopOpen(MEMBER_TYPE member) {
    return strcasecmp(Preferences::Text(DoorKey(member), "false").c_str(), "true") == 0;
}

void CMagicShopDataManager::ResetShopOpen() {
    // Members 1 to 7 have doors. Their flags are overwritten with "False", not removed.
    for (int member = 1; member <= DoorCount; ++member) SetShopOpen(MEMBER_TYPE(member), false);
}

bool CMagicShopDataManager::IsShopOpenAll() {
    for (int member = 1; member <= DoorCount; ++member)
        if (!GetShopOpen(MEMBER_TYPE(member))) return false;
    return true;
}

} // namespace game
