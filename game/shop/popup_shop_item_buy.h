// Shows one product of the shop, and sells it.
#pragma once
#include "game/ui/popup/popup.h"

namespace game {

class PopupShopItemBuy : public Popup {
    POPUP(PopupShopItemBuy, SHOP_ITEMBUY_POPUP)
  public:
    // Raised when a purchase is complete, with the product's package type.
    Event<int> Purchased;
};

} // namespace game
