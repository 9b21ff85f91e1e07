// A card or an item of the heart shop. A tap on its price buys it at once.
#pragma once
#include "engine/core/component.h"
#include "game/shop/shop_manager.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CMemberCardItemAttr;
class PriceLabelButton;

class BuyDNASlot : public Component {
    COMPONENT(BuyDNASlot)
  public:
    // Hides everything.
    void Init();
    // A null product, one without contents and an unknown card show nothing.
    void SetShopData(Product product);
    // A thumbnail takes its native size.
    void SetCard(const CMemberCardItemAttr& card, bool isThumbnail);
    // Releases the product, the price button and the sprites. The slot cannot be filled again.
    void Dispose();

  private:
    void OnStart() override;
    bool ShowPictureAndName();
    Async<> OnPriceTapped();
    Async<> Buy();
    void Present(const ShopPurchase& purchase);

    Product shopData;
    Ref<Object> Name, BuyAbleCount, Item, CardThum, Value, CardStars, CardFrame, SaleObject;
    Ref<Text> NameText, BuyAbleCountText, CardMemberNameText, ValueText;
    Ref<Image> ItemImage, CardThumImage, CardPropertyImage;
    Ref<PriceLabelButton> BuyButton;
};

// A grid row of two such slots.
class BuyDNAGridSlot : public Component {
    COMPONENT(BuyDNAGridSlot)
  public:
    void Init();
    // Disposes of the slots and forgets them.
    void Dispose();

    std::vector<Ref<BuyDNASlot>> ItemList;
};

} // namespace game
