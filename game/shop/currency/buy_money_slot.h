// A product of the currency shop or the event shop, shown by its first package row and its bonus rows.
#pragma once
#include "engine/core/component.h"
#include "game/shop/shop_manager.h"

namespace engine {
class Image;
} // namespace engine

namespace game {
using namespace engine;

class PriceLabelButton;

class BuyMoneySlot : public Component {
    COMPONENT(BuyMoneySlot)
  public:
    // Hides the tags, the bonus block and both backgrounds.
    void Init();
    // Shows the product. One without package rows shows no contents, no price and no tags.
    void SetShopData(Product product, bool showsTags);
    // Shows or hides the price button.
    void SetUsePriceLabelButton(bool isShown);
    // Hides both backgrounds.
    void BGOff();
    // Plays the effect of a purchase's gains, or refreshes the HUD if there are none.
    static void ShowRewardEffect(const RewardDB& reward);
    // Releases the product and destroys the widgets. The slot cannot be filled again.
    void Dispose();

  private:
    void OnStart() override;
    void ShowLayoutOf(SUB_CATEGORY tab);
    void InitHot();
    void InitNew();
    void InitSale();
    void ShowOwnedStateAndLimit();
    void ShowBonusRow(const PackageTableData& bonus);
    void ShowMoneyBonus(const PackageTableData& bonus);
    Async<> OnPriceTapped();
    Async<> BuyEventProduct();
    void OnCurrencyBought(Product updated);

    Product shopData;
    Ref<PriceLabelButton> BuyButton;
    Ref<Object> HaveItemButton, BuyAbleCount, BGType1, BGType2, ItemImage, ItemName, ItemValue, BonusObject, HotIcon, NewIcon, SaleIcon;
};

// A grid row of two such slots.
class BuyMoneyGridSlot : public Component {
    COMPONENT(BuyMoneyGridSlot)
  public:
    void Init();
    // Shows this row's share of the products, and hides a slot that is left over.
    void Show(const ProductList& products, int row);
    // Disposes of the slots and forgets them.
    void Dispose();

    std::vector<Ref<BuyMoneySlot>> ItemList;
};

// The icon and name of one package row.
class BuyMoneySlotInIconSlot : public Component {
    COMPONENT(BuyMoneySlotInIconSlot)
  public:
    void Init();
    // Only the first row, at index 0, can show the mark.
    void SetData(const ShopData& product, const PackageTableData& row, int index);
    // Clears the icon and forgets the widgets.
    void Dispose();

  private:
    Ref<Object> ItemNameObject, BonusObject;
    Ref<Image> ItemIcon;
};

} // namespace game
