/*
 * Shows what a gacha costs and, for a price in gems, the player's paid and free gems. SetData
 * converts the gacha to a shop product so that the shop's price label can display it. A tap on the
 * price either runs OnConfirm or closes the popup with an answer.
 */
#include "game/gacha/purchase/popup_gacha_item_buy.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/gacha/gacha_manager.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/shared_ui/widgets/price_label_button.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupGachaItemBuy::Kind = POPUP_TYPE::GACHA_ITEMBUY_POPUP;
// OkButton and PriceButton are two components of the same object: one takes the tap, the other
// draws the price.
DESCRIBE(PopupGachaItemBuy, Popup, FIELD(CloseButton, "Box/CloseBtn"), FIELD(OkButton, "Box/ButtonLayout/Btn01/OkBtn"),
         FIELD(PriceButton, "Box/ButtonLayout/Btn01/OkBtn"), FIELD(ItemDescText, "Box/String2/Text"), FIELD(GemObject, "Box/Value"),
         FIELD(PayGEMValue, "Box/Value/Gem1/Text"), FIELD(FreeGEMValue, "Box/Value/Gem2/Text"));

void PopupGachaItemBuy::OnWake() {
    CloseButton->Bind(this, &Self::OnBackKeyPress);
    OkButton->Bind(this, [this] {
        // Looked up at the time of the tap, so OnConfirm can be set after the popup has woken.
        if (OnConfirm) OnConfirm();
        else Close(FirstButton);
    });
}

// Without a sale, a price of 300 fills both price fields and gets no tag. With one, the full price
// stays as the price before, and GachaPrice works out the one to pay.
static ShopData AsShopProduct(const GamblingData& product) {
    bool isOnSale = product.Sale_value > 0;
    ShopTableData table{.Name = product.title_string_ID,
                        .Price_Type = product.price_type,
                        .Price_Before_Value = product.price,
                        .Price_Value = isOnSale ? int(CGachaManager::GachaPrice(product.Sale_value, product.price)) : product.price,
                        .Tag_Type = isOnSale ? TAG_TYPE::SALE : TAG_TYPE::NONE};
    return {.TableData = table};
}

void PopupGachaItemBuy::SetData(const GachaData& gachaData, bool isChallenge) {
    ItemDescText->SetText(isChallenge ? GetString("Challenge_Selection_UI_Success_Message")
                                      : GetStringFormat("shop_Gacha_popup", gachaData.z.DrawCount()));
    PriceButton->Init(AsShopProduct(gachaData.z));
    GemObject->SetActive(gachaData.z.price_type == CASH_TYPE::GEM);
    // Bound rather than read once, so that the amounts can follow a purchase while the popup stays
    // open.
    CPlayer::Instance().Gem_PAY.Bind(this, [this](long gems) { PayGEMValue->SetNumber(gems); });
    CPlayer::Instance().Gem_FREE.Bind(this, [this](long gems) { FreeGEMValue->SetNumber(gems); });
}

void PopupGachaItemBuy::OnBackKeyPress() {
    CSoundManager::PlayTouchSound();
    Close();
}

} // namespace game
