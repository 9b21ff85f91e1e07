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
    // The tab on which the shop opens. The shop resets it after use.
    SUB_CATEGORY TabKind = SUB_CATEGORY::NONE;
};

} // namespace game
