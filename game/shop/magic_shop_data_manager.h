// The tables of the magic shop, and which of its doors this player has opened.
#pragma once
#include "game/common/singleton.h"
#include "game/common/types/member_type.h"
#include "game/common/types/reward_type.h"
#include <map>

namespace game {
using namespace engine;

// A member's door.
struct MagicShopData {
    RECORD(MagicShopData)
    long slot_id = 0;
    // The door's position on the screen, from 1.
    int order = 0;
    MEMBER_TYPE member_id = MEMBER_TYPE::MEMBER_NONE;
    std::string name;
    long resource_id = 0;
};

// A good that a door can hold: a currency or a normal item.
struct MagicShopGachaItem {
    RECORD(MagicShopGachaItem)

    bool IsCurrency() const { return Reward_Type >= REWARD_TYPE::AP && Reward_Type <= REWARD_TYPE::GACHA_MILEAGE; }

    long idx = 0;
    REWARD_TYPE Reward_Type = REWARD_TYPE::NONE;
    long Reward_Sub_Type = 0;
    int Price_Type = 0;
    long Price_ID = 0;
    // The price of one piece in keys, before any discount.
    long Price_Value = 0;
    // How much one piece holds, such as 100 gold.
    long Count = 0;
};

class CMagicShopDataManager : public Singleton<CMagicShopDataManager, Forgets::Nothing> {
  public:
    static constexpr int DoorCount = 7;

    static void LoadMagicShopGachaItem();
    static void LoadMagicShopSlotTableData();

    static const std::map<MEMBER_TYPE, MagicShopData>& SlotData() { return Instance().slots; }

    static const std::map<long, MagicShopGachaItem>& GachaData() { return Instance().goods; }

    // The flags are kept on the device, for each player.
    static void SetShopOpen(MEMBER_TYPE member, bool isOpen);
    static bool GetShopOpen(MEMBER_TYPE member);
    static void ResetShopOpen();
    static bool IsShopOpenAll();

  private:
    std::map<MEMBER_TYPE, MagicShopData> slots;
    std::map<long, MagicShopGachaItem> goods;
};

} // namespace game
