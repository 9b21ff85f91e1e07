/*
 * Shows a product's price on one of four forms: gems, gold, an event item or free. Init copies the
 * product's terms, hides the forms and the sale marks, and picks the form for the price type; the
 * discount, the amounts and the currency icon are then written into that form. SetChange later
 * rewrites the amounts from the same copy, so Init has to come first.
 */
#include "game/shared_ui/widgets/price_label_button.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/global_timer.h"
#include "game/data/resources/strings.h"
#include "game/player/items/item_manager.h"

namespace game {

DESCRIBE(PriceLabelButton, Component, FIELD(Btn, "."), FIELD(Gem, "Gem"), FIELD(Gold, "Gold"),
         FIELD(EventCurrencyItem, "EventCurrencyItem"), FIELD(Free, "Free"), FIELD(Sale, "Sale", Optional),
         FIELD(SaleTag, "SaleTag", Optional));

// A null root or a path that is not there gives null, so a caller can skip a text that the chosen
// form lacks.
static Ref<Text> TextAt(Ref<Object> root, std::string_view path) {
    Ref<Object> found = root ? root->Find(path) : nullptr;
    return found ? found->Get<Text>() : nullptr;
}

void PriceLabelButton::Init(const ShopData& product) {
    IsBtnInteractable = true;
    CurrentTypeShopData = product.TableData.value_or(ShopTableData());
    // An earlier Init may have left another form or a sale mark on.
    for (Ref<Object> part : {Gem, Gold, EventCurrencyItem, Free, Sale, SaleTag})
        if (part) part->SetActive(false);
    SetPrice();
}

void PriceLabelButton::SetPrice() {
    switch (CurrentTypeShopData.Price_Type) {
        case CASH_TYPE::GEM: CurrentTypeObject = Gem; break;
        case CASH_TYPE::GOLD: CurrentTypeObject = Gold; break;
        case CASH_TYPE::EVENT_CURRENCY_ITEM: CurrentTypeObject = EventCurrencyItem; break;
        case CASH_TYPE::FREE: CurrentTypeObject = Free; break;
        // With no current form, a later SetChange finds no texts and does nothing.
        default: CurrentTypeObject = {}; return;
    }
    CurrentTypeObject->SetActive(true);
    SetShopData();
}

void PriceLabelButton::SetShopData() {
    ShowDiscount();
    SetChange(1);
    if (CurrentTypeShopData.Price_Type == CASH_TYPE::EVENT_CURRENCY_ITEM) ShowCurrencyItem();
}

void PriceLabelButton::ShowDiscount() {
    const ShopTableData& product = CurrentTypeShopData;
    // The price before the sale is the divisor below, so a zero there counts as no sale.
    bool isOnSale = product.Tag_Type == TAG_TYPE::SALE && product.Price_Before_Value != 0;
    if (Ref<Object> salePart = CurrentTypeObject->Find("Sale")) salePart->SetActive(isOnSale);
    if (!isOnSale) return;
    // A price of 150 that was 200 before gives (200 - 150) / 200 * 100 = 25.
    float percent = float(long(product.Price_Before_Value) - product.Price_Value) / float(product.Price_Before_Value) * 100;
    if (Ref<Text> ratio = TextAt(CurrentTypeObject, "Sale/RatioText")) ratio->SetText(Format("{0}%", percent));
    if (!SaleTag) return;
    SaleTag->SetActive(true);
    TextAt(SaleTag, "Text")->SetText(GetStringFormat("Magic_Shop_Discount_Percent", percent));
}

void PriceLabelButton::ShowCurrencyItem() {
    // Two paths are tried, and a form with neither goes without an item picture.
    Ref<Object> icon = CurrentTypeObject->Find("Icon/Image");
    if (!icon) icon = CurrentTypeObject->Find("Icon/Icon");
    if (!icon) return;
    auto item = CItemManager::GetNormalItemData(CurrentTypeShopData.Price_ID);
    if (item) ResourceLookups::GetSprite(item->ResourceID, icon->Get<Image>(), false);
    else icon->SetActive(false);
}

void PriceLabelButton::SetChange(int count) {
    // For 3 units at 150 that were 200 each, this writes 600 and then 450.
    if (Ref<Text> before = TextAt(CurrentTypeObject, "Sale/OriginPrice"))
        before->SetNumber(long(count) * CurrentTypeShopData.Price_Before_Value);
    if (Ref<Text> price = TextAt(CurrentTypeObject, "Price")) price->SetNumber(long(count) * CurrentTypeShopData.Price_Value);
}

void PriceLabelButton::SetMagicSaleIcon(int percent) {
    Sale->SetActive(true);
    TextAt(Sale, "Text")->SetText(Format("{0}%", percent));
    TextAt(Sale, "Sale/Text")->SetText(GetString("Shop_Sale"));
}

Ref<TimeStream> PriceLabelButton::GetTimeStream() {
    OnTimeStream = GlobalTimer::GetTimeStream(CurrentTypeShopData.Name);
    return OnTimeStream;
}

void PriceLabelButton::Remove() {
    if (OnTimeStream) OnTimeStream->Remove();
    // The sprites are released while the forms still exist; the forms are destroyed next.
    ResourceLookups::ReleaseChildImg(ObjectRef());
    for (Ref<Object> form : {Gem, Gold, EventCurrencyItem, Free})
        if (form) form->Destroy();
    OnTimeStream = {};
    CurrentTypeObject = {};
    Btn = {};
}

} // namespace game
