/*
 * Gives a button one of two faces, free or priced, by switching its currency groups and texts.
 * ShowFree hides both price texts and ShowPrice does not show them again, so a button should keep
 * to one face, as GachaUI's buttons do.
 */
#include "game/gacha/screen/gacha_draw_button.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/data/resources/strings.h"
#include "game/gacha/gacha_manager.h"
#include "game/gacha/purchase/shortage.h"

namespace game {

DESCRIBE(stUIBtn, Component, FIELD(TapArea, "."), FIELD(goDimm, "Dim"), FIELD(btnName, "Text"), FIELD(goldGroup, "Price_gold"),
         FIELD(goldValue, "Price_gold/Text"), FIELD(gemGroup, "Price_cristal"), FIELD(gemValue, "Price_cristal/Text"),
         FIELD(itemGroup, "Item"));

void stUIBtn::ShowFree(CASH_TYPE currency, bool isDimmed) {
    btnName->SetText(GetString("Shop_free_Gacha"));
    itemGroup->SetActive(currency == CASH_TYPE::NULL_);
    gemGroup->SetActive(currency == CASH_TYPE::GEM);
    // Any currency other than gems or none falls back to the gold group, so exactly one of the
    // three groups is on.
    goldGroup->SetActive(currency != CASH_TYPE::NULL_ && currency != CASH_TYPE::GEM);
    goldValue->SetActive(false);
    gemValue->SetActive(false);
    goDimm->SetActive(isDimmed);
}

void stUIBtn::ShowPrice(const GachaData& product, int drawCount) {
    bool isGold = product.z.price_type == CASH_TYPE::GOLD;
    long price = CGachaManager::GachaPrice(product);
    btnName->SetText(GetStringFormat("Shop_Value_1", drawCount));
    goldGroup->SetActive(isGold);
    gemGroup->SetActive(!isGold);
    itemGroup->SetActive(false);
    gemValue->SetNumber(price);
    // This also runs for a gem price, but the gold group is hidden then, so the red text goes
    // unseen. A gem price itself does not turn red.
    if (CanPay(CASH_TYPE::GOLD, price)) goldValue->SetNumber(price);
    else goldValue->SetText(CountTexts::GetTextOfRedColor(price));
}

} // namespace game
