#include "game/shop/magic_shop_data_manager.h"
#include "engine/core/describe.h"
#include "engine/data/preferences.h"
#include "engine/text/format.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/player/state/player.h"
#include <strings.h>

namespace game {

void CMagicShopDataManager::LoadMagicShopSlotTableData() {
    std::map<MEMBER_TYPE, MagicShopData> slots;
    if (auto table = CDataManager::GetTable(EDataDefine::DATA_MAGIC_SHOP_SLOT)) {
        for (DataRow row : *table) {
            auto member = MEMBER_TYPE(row.Int("member_id"));
            slots.emplace(member, MagicShopData{row.Long("slot_id"), row.Int("order"), member, row.Text("name"), row.Long("resource_id")});
        }
    }
    CDataManager::Publish([slots] { Instance().slots = slots; });
}

void CMagicShopDataManager::LoadMagicShopGachaItem() {
    auto table = CDataManager::GetTable(EDataDefine::DATA_MAGIC_GACHA_DATA);
    if (!table) return;
    std::map<long, MagicShopGachaItem> goods;
    for (DataRow row : *table) {
        MagicShopGachaItem good{.idx = row.Long("idx"),
                                .Reward_Type = REWARD_TYPE(row.Int("Reward_Type")),
                                .Reward_Sub_Type = row.Long("Reward_Sub_Type"),
                                .Price_Type = row.Int("Price_Type"),
                                .Price_ID = row.Long("Price_ID"),
                                .Price_Value = row.Long("Price_Value"),
                                .Count = row.Long("Count")};
        goods.emplace(good.idx, good);
    }
    CDataManager::Publish([goods] { Instance().goods = goods; });
}

static std::string DoorKey(MEMBER_TYPE member) {
    return Format("{0}_{1}", CPlayer::GetStatusLoginValue(PLAYER_STATUS::P_ID), NameOf(NamesOf(member), long(member)));
}

void CMagicShopDataManager::SetShopOpen(MEMBER_TYPE member, bool isOpen) { Preferences::Set(DoorKey(member), isOpen ? "True" : "False"); }

bool CMagicShopDataManager::GetShopOpen(MEMBER_TYPE member) {
    return strcasecmp(Preferences::Text(DoorKey(member), "false").c_str(), "true") == 0;
}

void CMagicShopDataManager::ResetShopOpen() {
    for (int member = 1; member <= DoorCount; ++member) SetShopOpen(MEMBER_TYPE(member), false);
}

bool CMagicShopDataManager::IsShopOpenAll() {
    for (int member = 1; member <= DoorCount; ++member)
        if (!GetShopOpen(MEMBER_TYPE(member))) return false;
    return true;
}

} // namespace game
