/*
 * Opens the shop's popups through CPopupManager and fills them with the caller's data. An opener
 * that has something to set up either passes a callback to SetPopupUI, or opens the popup on the
 * base layout and sets it up afterwards if it is not null. Either way the caller gets the
 * reference that the manager returned.
 */
#include "game/shared_ui/player/popup_not_enough_money.h"
#include "game/shop/currency/popup_buy_ap.h"
#include "game/shop/currency/popup_buy_money.h"
#include "game/shop/currency/popup_shop_money_buy.h"
#include "game/shop/currency/popup_with_draw.h"
#include "game/shop/magic/popup_shop_magic_item_buy.h"
#include "game/shop/magic/popup_shop_magic_item_inventory.h"
#include "game/shop/magic/popup_shop_magic_reset.h"
#include "game/shop/magic/popup_shop_magic_tutorial.h"
#include "game/shop/popup_sell_slider.h"
#include "game/shop/popup_shop_item_buy.h"
#include "game/shop/stones/popup_buy_evolution.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

Ref<PopupBuyMoney> ShopPopups::BuyMoney(CURRENCY_TYPE buyType) {
    return CPopupManager::SetPopupUI<PopupBuyMoney>([=](auto& popup) { popup.StartTab(buyType); });
}

// The callback holds data by reference, so it has to run before this function returns.
Ref<PopupShopMoneyBuy1> ShopPopups::BuyMoneyDatail(const ShopData& data) {
    return CPopupManager::SetPopupUI<PopupShopMoneyBuy1>([&](auto& popup) { popup.SetData(data); });
}

Ref<PopupNotEnoughMoney> ShopPopups::BuyMoneyNotEnough(const ShopData& data) {
    return CPopupManager::SetPopupUI<PopupNotEnoughMoney>([&](PopupNotEnoughMoney& popup) { popup.SetData(data); });
}

// Takes a currency and a cost in place of a ShopData, and captures both by value.
Ref<PopupNotEnoughMoney> ShopPopups::BuyMoneyNotEnough(CURRENCY_TYPE type, long cost) {
    return CPopupManager::SetPopupUI<PopupNotEnoughMoney>([=](PopupNotEnoughMoney& popup) { popup.SetData(type, cost); });
}

Ref<PopupBuyEvolution> ShopPopups::BuyEvolution(const Callback& result) {
    return CPopupManager::SetPopupUI<PopupBuyEvolution>([&](auto& popup) { popup.OpenUI(result); });
}

// Opens the standard layout with a subclass of BasePopup.
template <class P> static Ref<P> OpenOnBaseLayout() {
    // The type is passed explicitly because P is put on the shared base layout. Init runs here, so
    // the openers below add their own data to a popup that is already initialised.
    Ref<P> popup = CPopupManager::SetPopupUI<P>(POPUP_TYPE::BASE_POPUP);
    if (popup) popup->Init();
    return popup;
}

Ref<PopupBuyAP> ShopPopups::BuyAP() {
    Ref<PopupBuyAP> popup = OpenOnBaseLayout<PopupBuyAP>();
    // A null popup skips the setup and is returned as it is.
    if (popup) popup->SetSlotItem();
    return popup;
}

Ref<PopupSellSlider> ShopPopups::ShowPopSellItemSlider(int max) {
    Ref<PopupSellSlider> popup = OpenOnBaseLayout<PopupSellSlider>();
    if (popup) popup->SetData(max);
    return popup;
}

Ref<PopupWithDraw> ShopPopups::ShowPopupWithDraw() { return CPopupManager::SetPopupUI<PopupWithDraw>(); }

Ref<PopupShopItemBuy> ShopPopups::ShowShopItemBuyPopup(const ShopData& shopData, bool isHook) {
    return CPopupManager::SetPopupUI<PopupShopItemBuy>([&](auto& popup) {
        // The hook flag is set through Init before SetData brings in the offer.
        popup.Init(isHook);
        popup.SetData(shopData);
    });
}

// SetUI copies the offer into the popup, so the caller's data is no longer needed once the
// callback has run.
Ref<PopupShopMagicItemBuy> ShopPopups::ShowShopMagicItemBuyPopup(const MagicShopItemData& data) {
    return CPopupManager::SetPopupUI<PopupShopMagicItemBuy>([&](auto& popup) {
        popup.Init();
        popup.SetUI(data);
    });
}

Ref<PopupShopMagicTutorial> ShopPopups::ShowShopMagicTutorial(int tuto, Ref<Object> objClone) {
    using Page = PopupShopMagicTutorial::TypeTutorial;
    // The number is cast without a check. It must be a value of TypeTutorial other than NONE,
    // since Init sets up no page for anything else.
    return CPopupManager::SetPopupUI<PopupShopMagicTutorial>([&](auto& popup) { popup.Init(Page(tuto), objClone); });
}

Ref<PopupShopMagicReset> ShopPopups::ShowMagicShopReset(long serverCurTime, long remain_time) {
    return CPopupManager::SetPopupUI<PopupShopMagicReset>([=](auto& popup) {
        popup.Init();
        // Both times are in seconds, and SetUI adds them to get the end of the countdown.
        popup.SetUI(serverCurTime, remain_time);
    });
}

Ref<PopupShopMagicItemInventory> ShopPopups::ShowShopMagicItemInventory() {
    // Initialize runs once for each popup, because it appends to the popup's groups of powders.
    return CPopupManager::SetPopupUI<PopupShopMagicItemInventory>([](auto& popup) { popup.Initialize(); });
}

} // namespace game
