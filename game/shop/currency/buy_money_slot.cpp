/*
 * Shows products of the money and event tabs in slots, and starts their purchase. Init hides the
 * marks and the bonus; SetShopData then picks the layout, reads the first content row as the
 * product itself and the later rows as bonuses, and fills the price button. An event product is
 * bought directly, while others go through a popup that hands back the updated product. A grid row
 * maps a stretch of the product list onto its slots, and the icon slot shows a single content row
 * without a price.
 */
#include "game/shop/currency/buy_money_slot.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/strings.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/shared_ui/widgets/price_label_button.h"
#include "game/shop/currency/popup_shop_money_buy.h"
#include "game/shop/product_views.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/widgets/widget_steps.h"
#include <cmath>

namespace game {

DESCRIBE(BuyMoneySlot, Component, FIELD(BuyButton, "Price"), FIELD(HaveItemButton, "Owned", Optional), FIELD(BuyAbleCount, "Count"),
         FIELD(BGType1, "BG1", Optional), FIELD(BGType2, "BG2", Optional), FIELD(ItemImage, "Item"), FIELD(ItemName, "Name", Optional),
         FIELD(ItemValue, "Value"), FIELD(BonusObject, "Bonus"), FIELD(HotIcon, "Tag/Hot", Optional), FIELD(NewIcon, "Tag/New", Optional),
         FIELD(SaleIcon, "Tag/Sale", Optional));
DESCRIBE(BuyMoneyGridSlot, Component, FIELD(ItemList, "."));
DESCRIBE(BuyMoneySlotInIconSlot, Component, FIELD(ItemNameObject, "Name"), FIELD(BonusObject, "Bonus"), FIELD(ItemIcon, "Icon"));

static void ShowPart(Ref<Object> part, bool isShown) {
    if (part) part->SetActive(isShown);
}

// Unlike ShowPart, this needs the part and the path to exist, so callers test an optional part
// first.
static Text& TextOf(Ref<Object> part, std::string_view path = "Text") { return *part->Find(path)->Get<Text>(); }

void BuyMoneySlot::OnStart() { BuyButton->Btn->Bind(this, &Self::OnPriceTapped, ShortRest); }

void BuyMoneySlot::Init() {
    for (Ref<Object> part : {HotIcon, NewIcon, SaleIcon, BonusObject}) ShowPart(part, false);
    BGOff();
}

void BuyMoneySlot::BGOff() {
    ShowPart(BGType1, false);
    ShowPart(BGType2, false);
}

void BuyMoneySlot::SetUsePriceLabelButton(bool isShown) { BuyButton->SetActive(isShown); }

void BuyMoneySlot::SetShopData(Product product, bool showsTags) {
    shopData = product;
    ShowLayoutOf(product->TableData->SubCategory);
    const std::vector<PackageTableData>& rows = product->PackageData;
    ItemImage->SetActive(!rows.empty());
    ItemValue->SetActive(!rows.empty());
    // Without contents there is no first row to read, so the parts that describe it are hidden and
    // the method ends before the price and the tags.
    if (rows.empty()) {
        for (Ref<Object> part : {ItemName, BuyAbleCount, HaveItemButton}) ShowPart(part, false);
        return SetUsePriceLabelButton(false);
    }
    if (ItemName) TextOf(ItemName).SetText(GetString(rows[0].Description));
    ResourceLookups::GetSprite(rows[0].Resource_ID, ItemImage->Find("Img")->Get<Image>());
    TextOf(ItemValue).SetNumber(rows[0].Reward_Value);
    ShowOwnedStateAndLimit();
    // Both blocks start hidden, and ShowBonusRow turns on the ones that the later rows use.
    if (rows.size() > 1) {
        BonusObject->SetActive(true);
        BonusObject->Find("MoneyBonus")->SetActive(false);
        BonusObject->Find("ItemBonus")->SetActive(false);
    }
    // This must follow the ItemValue number above, because a money bonus replaces it with a text
    // that holds both amounts.
    for (size_t i = 1; i < rows.size(); ++i) ShowBonusRow(rows[i]);
    BuyButton->Init(*product);
    if (!showsTags) return;
    InitHot();
    InitNew();
    InitSale();
}

void BuyMoneySlot::InitHot() { ShowTagMark(HotIcon, TAG_TYPE::HOT, shopData->TableData->Tag_Type); }

void BuyMoneySlot::InitNew() { ShowTagMark(NewIcon, TAG_TYPE::NEW, shopData->TableData->Tag_Type); }

void BuyMoneySlot::InitSale() { ShowTagMark(SaleIcon, TAG_TYPE::SALE, shopData->TableData->Tag_Type); }

void BuyMoneySlot::ShowLayoutOf(SUB_CATEGORY tab) {
    bool isEvent = tab == SUB_CATEGORY::EVENT;
    ShowPart(BGType1, !isEvent);
    ShowPart(BGType2, isEvent);
    ShowPart(ItemName, isEvent);
}

void BuyMoneySlot::ShowOwnedStateAndLimit() {
    const ShopTableData& terms = *shopData->TableData;
    // SetShopData has already returned if there are no rows, so the first one exists.
    const PackageTableData& first = shopData->PackageData[0];
    bool isCostume = first.Reward_Type == PACKAGE_REWARD_TYPE::COSTUME;
    // An owned costume swaps the price button for the owned mark; any other product keeps its
    // price.
    bool isOwned = isCostume && first.is_costume_have;
    ShowPart(HaveItemButton, isOwned);
    if (isOwned && HaveItemButton) TextOf(HaveItemButton, "TextBtn/Text").SetText(GetString("Common_Info_Already_Have"));
    SetUsePriceLabelButton(!isOwned);
    bool isEventProduct = terms.SubCategory == SUB_CATEGORY::EVENT && terms.Product_Type == PRODUCT_TYPE::EVENT_SHOP_PRODUCT;
    // A limit is shown for a costume in any tab, but otherwise only for an event shop product in
    // the event tab.
    BuyAbleCount->SetActive(terms.Price_Limit > 0 && (isCostume || isEventProduct));
    TextOf(BuyAbleCount, "number")
        .SetText(GetStringFormat("Shop_PriceLimit_All", std::max(shopData->buy_leave_user, 0), terms.Price_Limit));
}

void BuyMoneySlot::ShowBonusRow(const PackageTableData& bonus) {
    using enum PACKAGE_REWARD_TYPE;
    // Gems and gold share one block, and the other kinds share the second. Of several bonuses for
    // the same block, the last one remains.
    if (bonus.Reward_Type == CRYSTAL || bonus.Reward_Type == GOLD) return ShowMoneyBonus(bonus);
    if (bonus.Reward_Type != CARD && bonus.Reward_Type != ITEM && bonus.Reward_Type != COSTUME) return;
    Ref<Object> block = BonusObject->Find("ItemBonus");
    block->SetActive(true);
    ResourceLookups::GetSprite(bonus.Resource_ID, block->Find("Itemimg")->Get<Image>());
    TextOf(block, "BonusText").SetNumber(bonus.Reward_Value);
}

void BuyMoneySlot::ShowMoneyBonus(const PackageTableData& bonus) {
    bool isGem = bonus.Reward_Type == PACKAGE_REWARD_TYPE::CRYSTAL;
    // The bonus is stated relative to the first row: 25 on top of 200 is 12.5 percent and shows as
    // 12, while 75 on top of 200 is 37.5 and shows as 38.
    int amount = shopData->PackageData[0].Reward_Value;
    // A half is rounded to the even neighbour.
    long percent = std::lrint(DivideOrZero(float(bonus.Reward_Value), float(amount)) * 100);
    Ref<Object> block = BonusObject->Find("MoneyBonus");
    block->SetActive(true);
    block->Find("Gem")->SetActive(isGem);
    block->Find("Gold")->SetActive(!isGem);
    TextOf(block, "BonusText").SetText(GetStringFormat(isGem ? "Shop_BonusCash_Percentage" : "Shop_BonusGold_Percentage", percent));
    TextOf(ItemValue).SetText(GetStringFormat(isGem ? "Shop_Bonus_CashValue" : "Shop_Bonus_Value", amount, bonus.Reward_Value));
}

Async<> BuyMoneySlot::OnPriceTapped() {
    // Event products are bought on the spot; anything else goes through the popup, which reports
    // to OnCurrencyBought.
    if (shopData->TableData->SubCategory == SUB_CATEGORY::EVENT) co_await BuyEventProduct();
    else ShopPopups::BuyMoneyDatail(*shopData)->SetCallback({this, &Self::OnCurrencyBought});
}

Async<> BuyMoneySlot::BuyEventProduct() {
    // Kept apart from shopData, which may be refilled during the await.
    Product bought = shopData;
    if (!ShopManager::CheckMyMoney(*bought, 1)) co_return;
    std::optional<ShopPurchase> purchase = co_await ShopManager::GoBuy(bought);
    if (!purchase) co_return;
    IgnoreTapsAtFirst(GetObject()); // The price buys without a question, and a double tap means one purchase.
    ShopManager::UpdateEventCurrencyItemCnt();
    Product updated = purchase->Updated;
    // With a limit of 2, the first purchase leaves 1 and the slot can be refreshed; the second
    // leaves 0 and the list is updated. A limit below 1 means none, so the count left does not
    // matter.
    bool isStillOnOffer = updated && (bought->TableData->Price_Limit < 1 || updated->buy_leave_user > 0);
    if (isStillOnOffer && shopData == bought) SetShopData(updated, true);
    else ShopManager::ForceUpdateShopList();
    ShowRewardEffect(purchase->Reward);
}

void BuyMoneySlot::ShowRewardEffect(const RewardDB& reward) { PlayRewardEntries(AllGainsOf(reward)); }

void BuyMoneySlot::OnCurrencyBought(Product updated) {
    // Without an updated product the slot keeps what it shows.
    if (!updated) return;
    // Init hides the bonus first, since SetShopData only ever turns it on.
    Init();
    SetShopData(updated, true);
}

void BuyMoneySlot::Dispose() {
    // The button is removed and the images are released before the last step destroys the
    // children.
    if (BuyButton) BuyButton->Remove();
    BuyButton = {};
    shopData = {};
    ResourceLookups::ReleaseChildImg(ObjectRef());
    ObjectHelpers::DestroyAllChild(ObjectRef());
}

void BuyMoneyGridSlot::Dispose() {
    for (Ref<BuyMoneySlot> slot : ItemList)
        if (slot) slot->Dispose();
    ItemList.clear();
}

void BuyMoneyGridSlot::Init() {
    for (Ref<BuyMoneySlot> slot : ItemList) slot->Init();
}

void BuyMoneyGridSlot::Show(const ProductList& products, int row) {
    Init();
    for (int i = 0; i < ProductsPerGridRow; ++i) {
        // If a grid row held 2 products, row 3 would start at position 6; with 7 products its
        // first slot would be filled and its second hidden.
        int position = row * ProductsPerGridRow + i;
        bool isUsed = position < std::ssize(products);
        // The checked access throws if the layout has too few slots, so the plain index below is
        // in range.
        ItemList.at(i)->SetActive(isUsed);
        if (isUsed) ItemList[i]->SetShopData(products[position], true);
    }
}

void BuyMoneySlotInIconSlot::Init() {
    ItemNameObject->SetActive(false);
    BonusObject->SetActive(false);
    ItemIcon->SetSprite({});
}

void BuyMoneySlotInIconSlot::SetData(const ShopData& product, const PackageTableData& row, int index) {
    ItemNameObject->SetActive(true);
    TextOf(ItemNameObject).SetText(GetString(row.Description));
    ItemIcon->SetSprite(ResourceLookups::GetSprite(row.Resource_ID));
    // Only the first content row decides the mark; for later rows it stays as Init left it.
    if (index != 0) return;
    BonusObject->SetActive(product.TableData->Tag_Type == TAG_TYPE::HOT);
    TextOf(BonusObject).SetText(GetString("Shop_Sale"));
}

void BuyMoneySlotInIconSlot::Dispose() {
    if (ItemIcon) ItemIcon->SetSprite({});
    ItemNameObject = {};
    BonusObject = {};
    ItemIcon = {};
}

} // namespace game
