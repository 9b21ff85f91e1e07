// Shows one product of the shop, or an offer, and sells it.
#pragma once
#include "game/app/core/value_callback.h"
#include "game/shop/shop_manager.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class PriceLabelButton;
class TimeStream;
struct TimeStreamData;

// The product's picture in the purchase popup.
class ShopPopupItemSlot : public Component {
    COMPONENT(ShopPopupItemSlot)
  public:
    void Init();
    void SetData(const ShopData& product);

  private:
    Ref<Image> ItemIcon;
    Ref<Object> CountObject, ItemName, BonusObject;
};

// Its answer is FirstButton after a purchase, and SecondButton when the player has confirmed closing an offer.
class PopupShopItemBuy : public Popup {
    POPUP(PopupShopItemBuy)
  public:
    // An offer sets its own countdown, and asks before the cross closes it.
    void Init(bool isOffer);
    void SetData(const ShopData& product);

    // The callback runs after a purchase, when the popup has closed.
    void SetCallback(ValueCallback<ShopPurchase> callback) { Callback = callback; }

    // Raised when a purchase is complete, with the product's package type.
    Event<int> Purchased;

  private:
    void OnStart() override;
    void InitTitle();
    void InitItemSlot();
    void InitDesc();
    void InitPriceButton();
    void InitMyGem();
    void InitExpireTime();
    void InitBuyableCount();
    void InitGachaNotice();
    Ref<TimeStream> GetTimeStream() const;
    void OnTick(const TimeStreamData& time);
    Async<> OnTimeOver();
    void OnNoticeTapped();
    Async<> OnCloseTapped();
    Async<> OnPriceTapped();
    Async<> CheckAndBuy();

    Product Data;
    ValueCallback<ShopPurchase> Callback;
    bool isHook = false, isRelay = false;
    Ref<Text> TitleText, ItemDescText, ItemInfo2Text, RemainTime, PayGEM, FreeGEM, PayGEMValue, FreeGEMValue;
    Ref<Button> CloseButton;
    Ref<ShopPopupItemSlot> ItemSlot;
    Ref<PriceLabelButton> PriceButton;
    Ref<Object> RemainTimeBuyableCount, BuyableCount, GemObject, GachaNotice;
};

} // namespace game
