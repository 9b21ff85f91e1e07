/*
 * Draws the shop's product tiles and handles a purchase started from one. A container makes one
 * row object per product, the row passes the product on to its tiles, and each tile keeps it in
 * Data until it is replaced or disposed of. A tap on the price opens the purchase popup, whose
 * callback redraws the tile or has the list loaded again, then offers the mailbox or shows the
 * reward. Countdowns are shared by product name, so a tile must stop listening to its old one
 * before it shows another product.
 */
#include "game/shop/screen/shop_item_slot.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/countdown.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/shared_ui/widgets/price_label_button.h"
#include "game/shop/popup_shop_item_buy.h"
#include "game/shop/product_views.h"
#include "game/shop/screen/shop_ui_manager.h"
#include "game/social/mail/mail_manager.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/openers/social_popups.h"
#include <algorithm>

namespace game {

DESCRIBE(ShopItemSlot, Component, FIELD(NewObject, "Tag/New"), FIELD(HotObject, "Tag/Hot"), FIELD(SaleObject, "Tag/Sale"),
         FIELD(TagDummy, "TagDummy"), FIELD(ExpireDateObject, "Terms/Expire"), FIELD(CountObject, "Terms/Count"),
         FIELD(SoldOutObject, "SoldOut"), FIELD(ItemNameText, "Name"), FIELD(ItemImage, "Picture/Image"), FIELD(PriceButton, "Price"));
DESCRIBE(ShopItemSlotList, Component, FIELD(ItemList, "."));
DESCRIBE(ShopItemSlotListContainer, Component, FIELD(SlotItemPrefab));

// The shop manager runs this, because a reload may recycle the tile while the question is open.
static Async<> OfferPackageMail() {
    if (co_await AskToOpenMailbox()) {
        ShopManager::ForceUpdateShopList();
        SocialPopups::ShowMail(int(MailTab::Package));
    } else if (std::ranges::any_of(CAlramManager::GetHookShopList(), [](const ShopData& offer) { return offer.TableData->IsRelay(); })) {
        // This runs on the manager and is not awaited, so the reload below does not wait until the
        // offer is closed.
        CAlramManager::Instance().RunWhileAlive(CAlramManager::ShowHookShop());
        ShopManager::ForceUpdateShopList();
    }
}

void ShopItemSlot::OnStart() { PriceButton->Btn->Bind(this, &Self::OnPriceTapped, ShortRest); }

void ShopItemSlot::Init() {
    for (Ref<Object> part : {NewObject, HotObject, SaleObject, TagDummy, ExpireDateObject, CountObject, SoldOutObject})
        part->SetActive(false);
    ItemNameText->SetActive(false);
    ItemNameText->SetText("");
    PriceButton->SetActive(false);
    ItemImage->SetSprite({});
}

void ShopItemSlot::SetData(Product product) {
    Data = product;
    const ShopTableData& terms = *Data->TableData;
    ShowTagMark(NewObject, TAG_TYPE::NEW, terms.Tag_Type);
    ShowTagMark(HotObject, TAG_TYPE::HOT, terms.Tag_Type);
    ShowTagMark(SaleObject, TAG_TYPE::SALE, terms.Tag_Type);
    // Must follow the three marks, because it reads whether one of them is active.
    CheckTagDummy();
    ItemNameText->SetActive(true);
    ItemNameText->SetText(GetString(terms.Name));
    ResourceLookups::GetSprite(terms.Resource_ID, ItemImage, false);
    ShowExpiry();
    ShowPurchasesLeft();
    PriceButton->SetActive(true);
    PriceButton->Init(*Data);
    PriceButton->Btn->SetInteractable(PassesLimit(*Data)); // A product that is used up for today stays in the list.
}

void ShopItemSlot::CheckTagDummy() {
    TagDummy->SetActive(NewObject->IsActiveSelf() || HotObject->IsActiveSelf() || SaleObject->IsActiveSelf());
}

Ref<TimeStream> ShopItemSlot::GetTimeStream() {
    OnTimeStream = GlobalTimer::GetTimeStream(Data->TableData->Name);
    return OnTimeStream;
}

void ShopItemSlot::ShowExpiry() {
    // This comes before GetTimeStream replaces OnTimeStream; otherwise a recycled tile would keep
    // getting the ticks of its former product.
    StopListening();
    ExpireDateObject->SetActive(Data->remain_ts > 0);
    if (Data->remain_ts <= 0) return;
    Find<Text>("Terms/Expire/Date")->SetText(TimeTexts::GetTimeFormat(Data->remain_ts));
    if (!TimeTexts::CheckTimeFormat(Data->remain_ts)) return;
    // A countdown that already exists for this name keeps its time, and only a missing one is
    // started from remain_ts. The purchase popup of a shop product listens to the same countdown.
    if (!GlobalTimer::HasTimeStream(Data->TableData->Name)) GetTimeStream()->SetTime(double(Data->remain_ts), 0, TimeStreamType::DECREASE);
    GetTimeStream()->OnTimeStreamObservable.Bind(this, &Self::OnTick);
}

void ShopItemSlot::OnTick(const TimeStreamData& time) {
    Find<Text>("Terms/Expire/Date")->SetText(TimeTexts::GetTimeFormat(SecondsLeft(time)));
    if (time.IsEnd) ShopManager::ForceUpdateShopList();
}

void ShopItemSlot::StopListening() {
    if (OnTimeStream) OnTimeStream->OnTimeStreamObservable.Unbind(this);
}

void ShopItemSlot::ShowPurchasesLeft() {
    bool isLimited = Data->TableData->Price_Limit > 0;
    CountObject->SetActive(isLimited);
    if (isLimited) ShowLimitText(*Find<Text>("Terms/Count/number"), *Data);
}

void ShopItemSlot::OnPriceTapped() {
    if (!PriceButton->IsBtnInteractable || !Data) return;
    CSoundManager::PlayTouchSound();
    bool isPackage = Data->TableData->Product_Type == PRODUCT_TYPE::INAPP_PACKAGE;
    ShopPopups::ShowShopItemBuyPopup(*Data, false)->SetCallback({this, isPackage ? &Self::OnPackageBought : &Self::OnProductBought});
}

void ShopItemSlot::ShowUpdatedProduct(Product updated) {
    // Without an updated product the tile stays as it is.
    if (!updated) return;
    // With a Price_Limit of 3 and 0 left the product is used up; with 2 left it can be redrawn in
    // place. With a limit of 0 the number left is ignored.
    bool isUsedUp = updated->TableData->Price_Limit > 0 && updated->buy_leave_user == 0;
    // A reload may have come while the popup was open.
    bool isRecycled = !Data || Data->gdid != updated->gdid;
    // A recycled tile shows another product by now, so the list is loaded again instead of drawing
    // the bought one over it.
    if (isUsedUp || isRecycled) return ShopManager::ForceUpdateShopList();
    Init();
    SetData(updated);
}

void ShopItemSlot::OnPackageBought(const ShopPurchase& purchase) {
    ShowUpdatedProduct(purchase.Updated);
    ShopManager::Instance().RunWhileAlive(OfferPackageMail());
}

void ShopItemSlot::OnProductBought(const ShopPurchase& purchase) {
    ShowUpdatedProduct(purchase.Updated);
    // An empty reward opens no popup, so the currencies are refreshed here instead.
    if (AllGainsOf(purchase.Reward).empty()) RefreshHudCurrencies();
    else PlayerPopups::ShowPopupItemPackage(purchase.Reward, "", "");
}

// Ends the tile for good: Init and SetData use its parts without a test, so neither may be called
// afterwards. The images are released before the objects that show them are destroyed.
void ShopItemSlot::Dispose() {
    if (OnTimeStream) OnTimeStream->Remove();
    OnTimeStream = {};
    Data = {};
    ResourceLookups::ReleaseChildImg(ObjectRef());
    for (Ref<Object> part : {NewObject, HotObject, SaleObject, TagDummy, ExpireDateObject, CountObject, SoldOutObject})
        if (part) part->Destroy();
    if (ItemImage) ItemImage->GetObject().Destroy();
    if (PriceButton) PriceButton->Remove();
    ItemNameText = {};
    PriceButton = {};
}

void ShopItemSlotList::Init() {
    for (Ref<ShopItemSlot> tile : ItemList) tile->Init();
}

// Every tile of the row gets the same product.
void ShopItemSlotList::SetData(Product product) {
    for (Ref<ShopItemSlot> tile : ItemList) tile->SetData(product);
}

void ShopItemSlotList::Dispose() {
    for (Ref<ShopItemSlot> tile : ItemList)
        if (tile) tile->Dispose();
    ItemList.clear();
}

void ShopItemSlotListContainer::SetItemSlotList(const ProductList& products) {
    // Only the references are dropped here. Rows of an earlier call need Remove first, because it
    // reaches only the rows in SlotList.
    SlotList.clear();
    for (Product product : products) SlotList.push_back(MakeSlotList(product));
}

Ref<ShopItemSlotList> ShopItemSlotListContainer::MakeSlotList(Product product) {
    Ref<ShopItemSlotList> row = ObjectHelpers::AddChild(ObjectRef(), SlotItemPrefab)->Get<ShopItemSlotList>();
    // Init comes first, because SetData does not touch every part; SoldOutObject, for one, is
    // hidden only there.
    row->Init();
    row->SetData(product);
    return row;
}

// Disposes of what the tiles hold but leaves the row objects as children; DestroyAllChild takes
// those away.
void ShopItemSlotListContainer::Remove() {
    for (Ref<ShopItemSlotList> row : SlotList)
        if (row) row->Dispose();
    SlotList.clear();
}

void ShopItemSlotListContainer::DestroyAllChild() { ObjectHelpers::DestroyAllChild(ObjectRef()); }

} // namespace game
