// PopupShopMoneyBuy1 confirms the purchase of a product of the currency shop.
#pragma once
#include "game/app/core/value_callback.h"
#include "game/shop/shop_manager.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class BuyMoneySlot;
class PriceLabelButton;

class PopupShopMoneyBuy1 : public Popup {
    POPUP(PopupShopMoneyBuy1)
  public:
    void SetData(const ShopData& product);

    // The callback runs after a purchase, before the popup closes, with the updated product or null.
    void SetCallback(ValueCallback<Product> callback) { Callback = callback; }

    void OnBackKeyPress() override;

  private:
    void OnStart() override;
    Async<> OnPriceTapped();
    Async<> CheckAndBuy();

    Product Data;
    ValueCallback<Product> Callback;
    Ref<Button> CloseBtn;
    Ref<Text> PayGEM, FreeGEM, PayGEMValue, FreeGEMValue;
    Ref<BuyMoneySlot> ItemSlotList;
    Ref<Object> DescTextObject, GemObject;
    Ref<PriceLabelButton> PriceButton;
};

} // namespace game
