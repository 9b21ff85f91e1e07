// The price of a product on a button, which its owner binds. Its layout is UI/Shop/PriceLabelButton.
#pragma once
#include "engine/core/component.h"
#include "game/common/types/shop_data.h"

namespace engine {
class Button;
} // namespace engine

namespace game {
using namespace engine;

class TimeStream;

class PriceLabelButton : public Component {
    COMPONENT(PriceLabelButton)
  public:
    // Shows the price in gems, gold or an item, or says that the product is free. Any other price type shows nothing, and the
    // button still works.
    void Init(const ShopData& product);
    // Shows the price, and the price before a sale, of this many units.
    void SetChange(int count);
    // Shows the label's own sale mark.
    void SetMagicSaleIcon(int percent);
    // Returns the countdown under the product's name.
    Ref<TimeStream> GetTimeStream();
    // Ends the countdown that GetTimeStream returned, clears the sprites and destroys the forms. The label cannot be used again.
    void Remove();

    Ref<Button> Btn;
    // This tells the owner whether a tap counts.
    bool IsBtnInteractable = false;

  private:
    void SetPrice();
    void SetShopData();
    void ShowDiscount();
    void ShowCurrencyItem();

    Ref<Object> Gem, Gold, EventCurrencyItem, Free, Sale, SaleTag;
    Ref<Object> CurrentTypeObject;
    ShopTableData CurrentTypeShopData;
    Ref<TimeStream> OnTimeStream;
};

} // namespace game
