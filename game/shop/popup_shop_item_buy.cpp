/*
 * Shows one product with its price, limits and time left, and runs its purchase. Init must come
 * before SetData: it hides the blocks that SetData's steps then turn on as needed, and it sets
 * isHook, which the countdown reads. SetData keeps a copy of the product in Data, and the later
 * handlers work from that copy. A tap on the price goes through OnPriceTapped to CheckAndBuy,
 * which closes the popup and reports the purchase. The cross and a finished countdown are the
 * other ways out, and both treat an offer differently.
 */
#include "game/shop/popup_shop_item_buy.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/countdown.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/shared_ui/widgets/price_label_button.h"
#include "game/shop/product_views.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"
#include <algorithm>

namespace game {

DESCRIBE(ShopPopupItemSlot, Component, FIELD(ItemIcon, "Icon"), FIELD(CountObject, "Count", Optional), FIELD(ItemName, "Name", Optional),
         FIELD(BonusObject, "Bonus", Optional));

const POPUP_TYPE PopupShopItemBuy::Kind = POPUP_TYPE::SHOP_ITEMBUY_POPUP;
DESCRIBE(PopupShopItemBuy, Popup, FIELD(TitleText, "Box/Title/Text"), FIELD(CloseButton, "Box/CloseBtn"),
         FIELD(ItemSlot, "Box/Product/Slot"), FIELD(ItemDescText, "Box/Product/Contents"), FIELD(ItemInfo2Text, "Box/Relay/Text", Optional),
         FIELD(RemainTimeBuyableCount, "Box/Terms", Optional), FIELD(RemainTime, "Box/Terms/Time", Optional),
         FIELD(BuyableCount, "Box/Terms/Count", Optional), FIELD(PriceButton, "Box/Price"), FIELD(GemObject, "Box/Gems"),
         FIELD(PayGEM, "Box/Gems/Balances/Paid/Caption"), FIELD(PayGEMValue, "Box/Gems/Balances/Paid/Value"),
         FIELD(FreeGEM, "Box/Gems/Balances/Free/Caption"), FIELD(FreeGEMValue, "Box/Gems/Balances/Free/Value"),
         FIELD(GachaNotice, "Box/String0"));

void ShopPopupItemSlot::Init() {
    ItemIcon->SetActive(false);
    for (Ref<Object> part : {CountObject, ItemName, BonusObject})
        if (part) part->SetActive(false);
}

void ShopPopupItemSlot::SetData(const ShopData& product) { ResourceLookups::GetSprite(product.TableData->Resource_ID, ItemIcon, false); }

void PopupShopItemBuy::OnStart() {
    GachaNotice->Find("Icon")->Get<Button>()->Bind(this, &Self::OnNoticeTapped, ShortRest);
    CloseButton->Bind(this, &Self::OnCloseTapped);
    PriceButton->Btn->Bind(this, &Self::OnPriceTapped, ShortRest);
    RefreshHudCurrencies();
}

void PopupShopItemBuy::Init(bool isOffer) {
    isHook = isOffer;
    IgnoreTapsAtFirst(PriceButton->GetObject()); // An offer opens by itself, and any other popup may cover the price that was tapped.
    isRelay = false;
    TitleText->SetText("");
    ItemDescText->SetText("");
    ItemSlot->SetActive(false);
    ItemSlot->Init();
    // Two of these blocks are optional in the layout, hence the test. RemainTimeBuyableCount must
    // start hidden, because the expiry and limit steps only ever turn it on.
    for (Ref<Object> block : {RemainTimeBuyableCount, BuyableCount, GemObject})
        if (block) block->SetActive(false);
    if (RemainTime) RemainTime->SetActive(false);
    if (ItemInfo2Text) ItemInfo2Text->GetObject().Parent().SetActive(false);
}

void PopupShopItemBuy::SetData(const ShopData& product) {
    Data = std::make_shared<ShopData>(product);
    InitTitle();
    InitItemSlot();
    InitDesc();
    InitPriceButton();
    InitMyGem();
    InitExpireTime();
    InitBuyableCount();
    InitGachaNotice();
}

void PopupShopItemBuy::InitTitle() { TitleText->SetText(GetString(Data->TableData->Name)); }

void PopupShopItemBuy::InitItemSlot() {
    ItemSlot->SetActive(true);
    ItemSlot->SetData(*Data);
}

void PopupShopItemBuy::InitDesc() {
    if (Data->TableData->IsRelay() && ItemInfo2Text) {
        ItemInfo2Text->GetObject().Parent().SetActive(true);
        ItemInfo2Text->SetText(GetString("Shop_Relay_Noitce_BonusRate"));
    }
    // Builds one line per package row. The break goes in front of each line but the first, so a
    // skipped row leaves no gap: descriptions A, "0" and B give two lines, A and B.
    std::string lines;
    for (const PackageTableData& row : Data->PackageData) {
        if (row.Description == "0") continue;
        if (!lines.empty()) lines += '\n';
        lines += GetStringFormat(row.Description, row.Reward_Value);
    }
    ItemDescText->SetText(lines);
}

void PopupShopItemBuy::InitPriceButton() {
    PriceButton->SetActive(true);
    PriceButton->Init(*Data);
}

void PopupShopItemBuy::InitMyGem() {
    bool costsGems = Data->TableData->Price_Type == CASH_TYPE::GEM;
    GemObject->SetActive(costsGems);
    if (!costsGems) return;
    ShowGemBalances(*PayGEM, *PayGEMValue, *FreeGEM, *FreeGEMValue);
}

Ref<TimeStream> PopupShopItemBuy::GetTimeStream() const { return GlobalTimer::GetTimeStream(Data->TableData->Name); }

// Needs both the block and its time text, and shows no time when remain_ts is 0 or less. The
// countdown is found by the product's name, so this popup and a tile with the same product share
// one.
void PopupShopItemBuy::InitExpireTime() {
    if (!RemainTimeBuyableCount || !RemainTime) return;
    RemainTime->SetActive(Data->remain_ts > 0);
    if (Data->remain_ts <= 0) return;
    RemainTimeBuyableCount->SetActive(true);
    RemainTime->SetText(TimeTexts::GetTimeFormat(Data->remain_ts));
    if (!TimeTexts::CheckTimeFormat(Data->remain_ts)) return;
    // An offer starts its own countdown, so 90 seconds left run from 90 down to 0. A shop product
    // joins the countdown that its tile has already started.
    if (isHook) GetTimeStream()->SetTime(double(Data->remain_ts), 0, TimeStreamType::DECREASE);
    GetTimeStream()->OnTimeStreamObservable.Bind(this, &Self::OnTick);
}

void PopupShopItemBuy::OnTick(const TimeStreamData& time) {
    RemainTime->SetText(TimeTexts::GetTimeFormat(SecondsLeft(time)));
    if (time.IsEnd) RunWhileAlive(OnTimeOver());
}

Async<> PopupShopItemBuy::OnTimeOver() {
    // The notice is a popup too, so its answer is awaited before all popups are removed. The list
    // is loaded again only for a product of the shop, not for an offer.
    co_await ShowTimeOverNotice(false)->Answer();
    CPopupManager::RemoveAllPopup();
    if (!isHook) ShopManager::ForceUpdateShopList();
}

void PopupShopItemBuy::InitBuyableCount() {
    if (!RemainTimeBuyableCount || !BuyableCount) return;
    bool isLimited = Data->TableData->Price_Limit > 0;
    BuyableCount->SetActive(isLimited);
    if (!isLimited) return;
    RemainTimeBuyableCount->SetActive(true);
    ShowLimitText(*BuyableCount->Find("Text")->Get<Text>(), *Data);
}

// isRelay is kept for OnNoticeTapped, which picks the page by it. The notice shows for a relay
// product, or when at least one package row is drawn at random.
void PopupShopItemBuy::InitGachaNotice() {
    isRelay = Data->TableData->IsRelay();
    GachaNotice->SetActive(isRelay || std::ranges::any_of(Data->PackageData, &PackageTableData::IsDrawnAtRandom));
    GachaNotice->Find("Text")->Get<Text>()->SetText(GetString(isRelay ? "Relay_Package_Probability" : "Gacha_Probability"));
}

void PopupShopItemBuy::OnNoticeTapped() {
    constexpr int RelayOddsPage = 22, PackageOddsPage = 15;
    CCorvaneSDK::Instance()->RunWhileAlive(CCorvaneSDK::ShowPromotion(isRelay ? RelayOddsPage : PackageOddsPage));
}

Async<> PopupShopItemBuy::OnCloseTapped() {
    // A shop product closes at once. An offer asks first, and a refusal leaves it open.
    if (!isHook) co_return Close();
    Ref<BasePopup> question =
        CPopupManager::ShowTitleNotice("Common_Info_Push", "Shop_PopupClose_Desc", ButtonLayOutType::TWO, "Common_Cancel", "Common_OK");
    if (!co_await question->Confirmed()) co_return;
    Close(SecondButton);
    CPopupManager::RemovePopupType(Kind);
}

// The button stays locked until the answer is there, so a slow answer cannot lead to a second purchase.
Async<> PopupShopItemBuy::OnPriceTapped() {
    CSoundManager::PlayEffect(SE_BTN_Purchase);
    co_await CheckAndBuy();
}

Async<> PopupShopItemBuy::CheckAndBuy() {
    // The money check comes first, so a player who cannot pay never gets as far as GoBuy. An empty
    // result from GoBuy also leaves the popup open, with no callback and no event.
    if (!ShopManager::CheckMyMoney(*Data, 1)) co_return;
    std::optional<ShopPurchase> purchase = co_await ShopManager::GoBuy(Data);
    if (!purchase) co_return;
    // Closing comes first, because the callback may open a popup of its own, such as the reward
    // popup or the mailbox question.
    Close(FirstButton);
    Callback(*purchase);
    Purchased(Data->TableData->Package_Type);
}

} // namespace game
