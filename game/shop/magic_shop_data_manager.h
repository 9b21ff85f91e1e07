// The tables of the magic shop.
#pragma once

namespace game {

class CMagicShopDataManager {
  public:
    static void LoadMagicShopGachaItem();
    static void LoadMagicShopSlotTableData();
};

} // namespace game
