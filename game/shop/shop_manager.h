// The shop's products and tables.
#pragma once
#include "engine/core/stage.h"
#include "engine/data/json.h"
#include "game/common/types/shop_data.h"

namespace game {
using namespace engine;

class ShopManager : public Singleton<ShopManager> {
  public:
    static void LoadBuffData();
    static void LoadPriceTierData();
    static ShopData ProductOf(const Json& record); // of an offer that the server makes
    static void ForceUpdateShopList() { Instance().isReloadWanted = true; }

  private:
    bool isReloadWanted = false;
};

struct ShopCanvasManager : Singleton<ShopCanvasManager> {
    int TabKind = 0; // the tab on which the shop opens, from 1; used once
};

} // namespace game
