/*
 * Tells whether the player can afford a price, and holds the offers and the notice for when they
 * cannot. CanPay only answers; the caller picks the message that suits the currency.
 */
#include "game/gacha/purchase/shortage.h"
#include "game/player/state/player.h"
#include "game/shared_ui/helpers/shortage_notices.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

// Having exactly the price is enough. A currency without a case here is refused even at a price of
// 0, and that includes FREE and INAPP_PURCHASE.
bool CanPay(CASH_TYPE currency, long price) {
    switch (currency) {
        case CASH_TYPE::GOLD: return CPlayer::GetCheckStatusValue(CHECK_TYPES::GOLD) >= price;
        case CASH_TYPE::GEM: return CPlayer::GetCheckStatusValue(CHECK_TYPES::GEM) >= price;
        case CASH_TYPE::GACHA_MILEAGE: return CPlayer::GetStatusValue(PLAYER_STATUS::GACHA_MILEAGE) >= price;
        default: return false;
    }
}

Async<> OfferGold() { return OfferCurrencyShop(CURRENCY_TYPE::GOLD, "Shop_gold_Limit", "Shop_Purchase_Introduce", "Shop_gold_Purchase"); }

Async<> OfferGems(std::string message) {
    return OfferCurrencyShop(CURRENCY_TYPE::GEM, "Common_Info_Push", message, "Shop_Crystal_Purchase");
}

void ShowMileageShortage() {
    CPopupManager::ShowTitleNotice("Common_Info_Push", "Shop_MileagePoint_lack", ButtonLayOutType::ONE, "Common_OK");
}

// Only three currencies have names here; others, such as GOLD, come back as their number in
// digits.
std::string CashTypeName(CASH_TYPE currency) {
    switch (currency) {
        case CASH_TYPE::EVENT_CURRENCY_ITEM: return "EVENT_CURRENCY_ITEM";
        case CASH_TYPE::INAPP_PURCHASE: return "INAPP_PURCHASE";
        case CASH_TYPE::FREE: return "FREE";
        default: return std::to_string(int(currency));
    }
}

} // namespace game
