/*
 * Checks prices and leads the player on when they cannot be paid. Currencies use the Offer
 * coroutines, which wait for the answer to a notice and do nothing more on a refusal. Items use
 * CheckItemPrice, which returns at once and leaves its notice open. Nothing here takes the payment
 * itself.
 */
#include "game/shared_ui/helpers/shortage_notices.h"
#include "engine/scene/styles.h"
#include "engine/ui/text.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/navigation_data.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/player.h"
#include "game/shared_ui/player/popup_not_enough_money.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

void ShowPrice(Text& label, CURRENCY_TYPE currency, long price) {
    label.SetNumber(price);
    // The colour is set in both cases, so a reused label loses the shortage colour once the price
    // can be paid.
    label.SetColor(StyleColor(CPlayer::CheckMyMoney(currency, price) ? "paper" : "shortage"));
}

Async<> OfferCurrency(CURRENCY_TYPE currency, long price) {
    if (!co_await ShopPopups::BuyMoneyNotEnough(currency, price)->Confirmed()) co_return;
    // The old popups have to go before the shop opens, or the shop would be closed along with
    // them.
    CPopupManager::RemoveAllPopup();
    ShopPopups::BuyMoney(currency);
}

Async<> OfferCurrencyOverPopups(CURRENCY_TYPE currency, long price) {
    if (co_await ShopPopups::BuyMoneyNotEnough(currency, price)->Confirmed()) ShopPopups::BuyMoney(currency);
}

// Takes no price and checks nothing, so the caller must have found the shortage already.
Async<> OfferCurrencyShop(CURRENCY_TYPE currency, std::string titleKey, std::string messageKey, std::string acceptKey) {
    Ref<BasePopup> notice = CPopupManager::ShowTitleNotice(titleKey, messageKey, ButtonLayOutType::TWO, "Common_Cancel", acceptKey);
    if (co_await notice->Confirmed()) ShopPopups::BuyMoney(currency);
}

// Returns a line that names the places where the item can be had, or an empty text if no link leads to one.
static std::string SourcesOfItem(long itemId) {
    auto item = CItemManager::GetNormalItemData(itemId);
    // An unknown item has no places either, so both cases end in the empty text.
    const std::vector<tNavigation>* places = item ? NavigationManager::GetNavigationData(item->Navi) : nullptr;
    if (!places) return "";
    std::string names;
    // The comma goes before every name but the first, as in "A, B".
    for (const tNavigation& place : *places) names += (names.empty() ? "" : ", ") + GetString(place.strTitle);
    // The line break belongs to the result, so CheckItemPrice can append it without asking whether
    // there are any sources.
    return "\n" + GetStringFormat("Event_Shop_Not_Enough_Coin_Source", names);
}

bool CheckItemPrice(long itemId, long price) {
    Ref<CItem> owned = CInventoryManager::GetItem(ITEM_TYPE::NORMAL_ITEM, itemId);
    // Owning exactly the price is enough: 5 pays 5.
    if (owned && owned->ItemCount >= price) return true;
    std::string name = NameOfItem(itemId);
    std::string message = GetStringFormat("Event_Shop_Not_Enough_Coin_Desc", name) + SourcesOfItem(itemId);
    CPopupManager::ShowTitleNotice(GetStringFormat("Event_Shop_Not_Enough_Coin_Title", name), message, ButtonLayOutType::ONE, "Common_OK");
    return false;
}

std::string NameOfItem(long itemId) {
    auto item = CItemManager::GetNormalItemData(itemId);
    return item ? GetString(item->Name_ID) : "";
}

} // namespace game
