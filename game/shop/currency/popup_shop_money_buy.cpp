/*
 * Shows one product with its price and buys it when the price is tapped. SetData hands the product
 * to the slot, the description and the price button, and keeps it in Data for CheckAndBuy. A
 * successful purchase reports to the callback, closes the popup and then plays the gains.
 */
#include "game/shop/currency/popup_shop_money_buy.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/shared_ui/widgets/price_label_button.h"
#include "game/shop/currency/buy_money_slot.h"
#include "game/shop/product_views.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

const POPUP_TYPE PopupShopMoneyBuy1::Kind = POPUP_TYPE::BUY_MONEY_DETAIL;
DESCRIBE(PopupShopMoneyBuy1, Popup, FIELD(CloseBtn, "Box/CloseBtn"), FIELD(ItemSlotList, "Box/Product/Slot"),
         FIELD(DescTextObject, "Box/Description"), FIELD(GemObject, "Box/Gems"), FIELD(PayGEM, "Box/Gems/Balances/Paid/Caption"),
         FIELD(PayGEMValue, "Box/Gems/Balances/Paid/Value"), FIELD(FreeGEM, "Box/Gems/Balances/Free/Caption"),
         FIELD(FreeGEMValue, "Box/Gems/Balances/Free/Value"), FIELD(PriceButton, "Box/Price"));

void PopupShopMoneyBuy1::OnStart() {
    CloseBtn->Bind(this, &Self::OnBackKeyPress);
    PriceButton->Btn->Bind(this, &Self::OnPriceTapped, ShortRest);
    IgnoreTapsAtFirst(PriceButton->GetObject()); // It may lie over the price that was tapped.
    ShowGemBalances(*PayGEM, *PayGEMValue, *FreeGEM, *FreeGEMValue);
}

void PopupShopMoneyBuy1::SetData(const ShopData& product) {
    // The popup keeps its own copy, which the slot shares and the purchase uses.
    Data = std::make_shared<ShopData>(product);
    ItemSlotList->Init();
    ItemSlotList->SetShopData(Data, false);
    // The popup has its own PriceButton, so the slot's is hidden.
    ItemSlotList->SetUsePriceLabelButton(false);
    ItemSlotList->BGOff();
    GemObject->SetActive(product.TableData->Price_Type != CASH_TYPE::EVENT_CURRENCY_ITEM);
    DescTextObject->Find("Text")->Get<Text>()->SetText(GetString(product.TableData->Description));
    PriceButton->Init(product);
}

void PopupShopMoneyBuy1::OnBackKeyPress() {
    Close();
    CSoundManager::PlayTouchSound();
}

Async<> PopupShopMoneyBuy1::OnPriceTapped() { co_await CheckAndBuy(); }

Async<> PopupShopMoneyBuy1::CheckAndBuy() {
    // Too little money or a purchase without a result ends the task early, leaving the popup open
    // and the callback uncalled.
    if (!ShopManager::CheckMyMoney(*Data, 1)) co_return;
    std::optional<ShopPurchase> purchase = co_await ShopManager::GoBuy(Data);
    if (!purchase) co_return;
    Callback(purchase->Updated);
    // Without an updated product the callback got null, so the whole shop list is fetched again.
    if (!purchase->Updated) ShopManager::ForceUpdateShopList();
    Close(FirstButton);
    // The reward comes from the local result, so no member is needed once the popup has closed.
    PlayRewardEntries(RewardEntries(purchase->Reward, {REWARD_TYPE::GOLD, REWARD_TYPE::GEM, REWARD_TYPE::AP}));
}

} // namespace game
