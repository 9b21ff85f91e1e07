// The popups of the shops and of what is bought for gold, gems and money.
// Defined in shop/openers.cpp.
#pragma once
#include "engine/core/ref.h"

namespace engine {
// ShowShopMagicTutorial takes this engine type. Declared inside game, the name would mean a new,
// unrelated class.
class Object;
}

namespace game {
using namespace engine;

// A declaration suffices because BuyEvolution takes its callback by reference. Giving that
// parameter a default value of {} would require the full type in this header.
class Callback;
class PopupBuyAP;
class PopupBuyEvolution;
class PopupBuyMoney;
class PopupNotEnoughMoney;
class PopupSellSlider;
class PopupShopItemBuy;
class PopupShopMagicItemBuy;
class PopupShopMagicItemInventory;
class PopupShopMagicReset;
class PopupShopMagicTutorial;
class PopupShopMoneyBuy1;
class PopupWithDraw;
enum class CURRENCY_TYPE;
struct MagicShopItemData;
struct ShopData;

struct ShopPopups {
    static Ref<PopupBuyMoney> BuyMoney(CURRENCY_TYPE buyType);
    static Ref<PopupShopMoneyBuy1> BuyMoneyDatail(const ShopData& data);
    static Ref<PopupNotEnoughMoney> BuyMoneyNotEnough(const ShopData& data);
    // Serves a price that comes without a ShopData: the currency and the cost are passed on their
    // own. The number of arguments selects the overload.
    static Ref<PopupNotEnoughMoney> BuyMoneyNotEnough(CURRENCY_TYPE type, long cost);
    // The callback runs when the player closes the popup.
    static Ref<PopupBuyEvolution> BuyEvolution(const Callback& result);
    static Ref<PopupBuyAP> BuyAP();
    static Ref<PopupSellSlider> ShowPopSellItemSlider(int max);
    static Ref<PopupWithDraw> ShowPopupWithDraw();
    static Ref<PopupShopItemBuy> ShowShopItemBuyPopup(const ShopData& shopData, bool isHook);
    static Ref<PopupShopMagicItemBuy> ShowShopMagicItemBuyPopup(const MagicShopItemData& data);
    static Ref<PopupShopMagicTutorial> ShowShopMagicTutorial(int tuto, Ref<Object> objClone);
    static Ref<PopupShopMagicReset> ShowMagicShopReset(long serverCurTime, long remain_time);
    static Ref<PopupShopMagicItemInventory> ShowShopMagicItemInventory();
};

} // namespace game
