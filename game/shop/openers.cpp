#include "game/shared_ui/player/popup_not_enough_money.h"
#include "game/shop/magic/popup_shop_magic_tutorial.h"
#include "game/shop/popup_shop_item_buy.h"
#include "game/ui/openers/later.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {
using enum POPUP_TYPE;

DESCRIBE(PopupShopItemBuy, Popup);

Ref<PopupBuyMoney> ShopPopups::BuyMoney(CURRENCY_TYPE) { return LaterWithMessage(BUY_MONEY); }

Ref<PopupShopMoneyBuy1> ShopPopups::BuyMoneyDatail(const ShopData&) { return Later(BUY_MONEY_DETAIL); }

Ref<PopupNotEnoughMoney> ShopPopups::BuyMoneyNotEnough(const ShopData& data) {
    return CPopupManager::SetPopupUI<PopupNotEnoughMoney>([&](PopupNotEnoughMoney& popup) { popup.SetData(data); });
}

Ref<PopupNotEnoughMoney> ShopPopups::BuyMoneyNotEnough(CURRENCY_TYPE type, long cost) {
    return CPopupManager::SetPopupUI<PopupNotEnoughMoney>([=](PopupNotEnoughMoney& popup) { popup.SetData(type, cost); });
}

Ref<PopupBuyEvolution> ShopPopups::BuyEvolution(const Callback&) { return LaterWithMessage(BUY_EVOLUTION); }

Ref<PopupBuyAP> ShopPopups::BuyAP() { return Later(BASE_POPUP); }

Ref<PopupSellSlider> ShopPopups::ShowPopSellItemSlider(int) { return Later(BASE_POPUP); }

Ref<PopupWithDraw> ShopPopups::ShowPopupWithDraw() { return Later(WITHDRAW); }

Ref<PopupShopItemBuy> ShopPopups::ShowShopItemBuyPopup(const ShopData&, bool) { return Later(SHOP_ITEMBUY_POPUP); }

Ref<PopupShopMagicItemBuy> ShopPopups::ShowShopMagicItemBuyPopup(const MagicShopItemData&) { return Later(SHOP_MAGIC_ITEMBUY_POPUP); }

Ref<PopupShopMagicTutorial> ShopPopups::ShowShopMagicTutorial(int tuto, Ref<Object> objClone) {
    using Page = PopupShopMagicTutorial::TypeTutorial;
    return CPopupManager::SetPopupUI<PopupShopMagicTutorial>([&](auto& popup) { popup.Init(Page(tuto), objClone); });
}

Ref<PopupShopMagicReset> ShopPopups::ShowMagicShopReset(long, long) { return Later(SHOP_MAGIC_RESET_POPUP); }

Ref<PopupShopMagicItemInventory> ShopPopups::ShowShopMagicItemInventory() { return Later(MAGIC_ITEM_INVENTORY_POPUP); }

} // namespace game
