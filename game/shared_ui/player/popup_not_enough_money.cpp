/*
 * Shows the gap between a price and what the player holds, for gems or gold. Both SetData
 * overloads end in the one that takes a currency and a cost, which picks the matching block and
 * texts. The amounts are read once, so a later change of the balance does not update the popup.
 */
#include "game/shared_ui/player/popup_not_enough_money.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/common/types/shop_data.h"
#include "game/data/resources/strings.h"
#include "game/player/state/player.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupNotEnoughMoney::Kind = POPUP_TYPE::BUY_MONEY_NOTENOUGH;
DESCRIBE(PopupNotEnoughMoney, Popup, FIELD(Title, "Box/Title"), FIELD(CloseBtn, "Box/Close"), FIELD(GemObject, "Box/Missing/Gem"),
         FIELD(GemText, "Box/Missing/Gem/Text"), FIELD(GoldObject, "Box/Missing/Gold"), FIELD(GoldText, "Box/Missing/Gold/Text"),
         FIELD(OkBtn, "Box/Buy"), FIELD(OkBtnText, "Box/Buy/Text"));

void PopupNotEnoughMoney::OnWake() {
    CloseBtn->Bind(this, &PopupNotEnoughMoney::OnBackKeyPress);
    OkBtn->Bind(this, [this] { Close(FirstButton); });
}

void PopupNotEnoughMoney::SetData(const ShopData& product) {
    SetData(CURRENCY_TYPE(product.TableData->Price_Type), product.TableData->Price_Value);
}

void PopupNotEnoughMoney::SetData(CURRENCY_TYPE type, long cost) {
    bool isGem = type == CURRENCY_TYPE::GEM, isGold = type == CURRENCY_TYPE::GOLD;
    GemObject->SetActive(isGem);
    GoldObject->SetActive(isGold);
    // Any other currency leaves both blocks hidden and the texts untouched.
    if (!isGem && !isGold) return;
    const CPlayer& player = CPlayer::Instance();
    if (isGem) {
        Title->SetText(GetString("Shop_Crystal_Limit"));
        OkBtnText->SetText(GetString("Shop_Crystal_Purchase"));
        // A cost of 300 with 120 gems held shows 180. The caller must have found the cost to be
        // higher than the balance, or the number would be zero or negative.
        GemText->SetNumber(cost - player.Gem);
    } else {
        Title->SetText(GetString("Shop_gold_Limit"));
        OkBtnText->SetText(GetString("Shop_gold_Purchase"));
        GoldText->SetNumber(cost - player.GameMoney);
    }
}

} // namespace game
