/*
 * Fills the button from a product, using one payment check for both the cover and the button's
 * response to taps, so that the two agree.
 */
#include "game/gacha/result/gacha_retry_button.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/gacha/gacha_manager.h"
#include "game/gacha/purchase/shortage.h"

namespace game {

DESCRIBE(GachaRetryButton, Component, FIELD(count, "Text"), FIELD(goldPrice, "Price_gold/Text"), FIELD(gemPrice, "Price_cristal/Text"),
         FIELD(cover, "Deactivate"));

void GachaRetryButton::SetRetryButton(const GachaData& product) {
    // Any price type other than gold is shown and checked as gems.
    bool isGold = product.z.price_type == CASH_TYPE::GOLD;
    long price = CGachaManager::GachaPrice(product);
    bool canPay = CanPay(isGold ? CASH_TYPE::GOLD : CASH_TYPE::GEM, price);
    SetActive(true);
    count->SetText(GetStringFormat("Shop_Value_1", product.z.DrawCount()));
    // The parent of each text is its whole price group. Both numbers are set below, but just one
    // group is visible.
    goldPrice->GetObject().Parent().SetActive(isGold);
    gemPrice->GetObject().Parent().SetActive(!isGold);
    goldPrice->SetNumber(price);
    gemPrice->SetNumber(price);
    cover->SetActive(!canPay);
    GetObject().Get<Button>()->SetInteractable(canPay);
}

} // namespace game
