// The tile of a limited sale or a package, and the rows that hold such tiles.
#pragma once
#include "engine/core/component.h"
#include "game/shop/shop_manager.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class PriceLabelButton;
class TimeStream;
struct TimeStreamData;

class ShopItemSlot : public Component {
    COMPONENT(ShopItemSlot)
  public:
    // Hides everything. Callers do this before every SetData.
    void Init();
    void SetData(Product product);
    // Ends the product's countdown for all who follow it, and releases the widgets. The tile cannot be filled again.
    void Dispose();

  private:
    void OnStart() override;

    void OnRecycle() override { StopListening(); }

    void CheckTagDummy();
    void ShowExpiry();
    void ShowPurchasesLeft();
    Ref<TimeStream> GetTimeStream();
    void OnTick(const TimeStreamData& time);
    void StopListening();
    void OnPriceTapped();
    void ShowUpdatedProduct(Product updated);
    void OnPackageBought(const ShopPurchase& purchase);
    void OnProductBought(const ShopPurchase& purchase);

    Product Data;
    Ref<TimeStream> OnTimeStream;
    Ref<Object> NewObject, HotObject, SaleObject, TagDummy, ExpireDateObject, CountObject, SoldOutObject;
    Ref<Text> ItemNameText;
    Ref<Image> ItemImage;
    Ref<PriceLabelButton> PriceButton;
};

// One row of the shop's list.
class ShopItemSlotList : public Component {
    COMPONENT(ShopItemSlotList)
  public:
    void Init();
    // Shows the same product on every tile.
    void SetData(Product product);
    // Disposes of the tiles and forgets them.
    void Dispose();

    std::vector<Ref<ShopItemSlot>> ItemList;
};

// Makes a row for each product, without recycling.
class ShopItemSlotListContainer : public Component {
    COMPONENT(ShopItemSlotListContainer)
  public:
    void SetItemSlotList(const ProductList& products);
    Ref<ShopItemSlotList> MakeSlotList(Product product);
    // Releases the rows, whose objects stay.
    void Remove();
    void DestroyAllChild();

    Ref<Object> SlotItemPrefab;
    std::vector<Ref<ShopItemSlotList>> SlotList;
};

} // namespace game
