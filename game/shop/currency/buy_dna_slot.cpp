/*
 * Shows one shop product, as a card or as an item picture, and buys it when its price is tapped.
 * Init hides the parts, SetShopData shows those that the product needs, and the price button takes
 * the same product. A purchase checks the money, waits for the shop manager, refreshes the slot or
 * the whole list, and then presents the reward. The slot may receive another product during that
 * wait, so the purchase works on its own reference.
 */
#include "game/shop/currency/buy_dna_slot.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/sys_defines.h"
#include "game/data/resources/strings.h"
#include "game/gacha/popup_gacha_result.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_attr.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/shared_ui/widgets/price_label_button.h"
#include "game/shop/currency/buy_money_slot.h"
#include "game/shop/product_views.h"
#include "game/social/mail/mail_manager.h"
#include "game/ui/openers/gacha_popups.h"
#include "game/ui/openers/social_popups.h"
#include "game/ui/widgets/widget_steps.h"
#include <algorithm>

namespace game {

DESCRIBE(BuyDNASlot, Component, FIELD(Name, "Name"), FIELD(NameText, "Name/Text"), FIELD(BuyAbleCount, "Count"),
         FIELD(BuyAbleCountText, "Count/number"), FIELD(Item, "Item"), FIELD(ItemImage, "Item/Img"), FIELD(CardThum, "CardThum"),
         FIELD(CardThumImage, "CardThum/Img"), FIELD(CardMemberNameText, "CardThum/Text (TMP)"),
         FIELD(CardPropertyImage, "CardThum/Property/01"), FIELD(CardStars, "CardThum/Stars"), FIELD(CardFrame, "CardThum/CradFrame"),
         FIELD(Value, "Value"), FIELD(ValueText, "Value/Text"), FIELD(BuyButton, "PriceLabelButton"),
         FIELD(SaleObject, "Icon_Sale", Optional));
DESCRIBE(BuyDNAGridSlot, Component, FIELD(ItemList, "."));

static bool IsConsumable(const PackageTableData& row) {
    auto item = row.Reward_Type == PACKAGE_REWARD_TYPE::ITEM ? CItemManager::GetNormalItemData(row.Reward_Sub_Type) : nullptr;
    return item && item->Type == int(NORMAL_ITEM_TYPE::CONSUME);
}

// The shop manager runs this, because a reload may recycle the slot while the question is open.
static Async<> OfferMailbox() {
    if (co_await AskToOpenMailbox("Shop_Price_Complete", "Common_Gacha_Item_Mail")) SocialPopups::ShowMail(int(MailTab::SystemMail));
}

// Bound once; the handler reads shopData at the tap, so a refill needs no new binding.
void BuyDNASlot::OnStart() { BuyButton->Btn->Bind(this, &Self::OnPriceTapped, ShortRest); }

void BuyDNASlot::Init() {
    for (Ref<Object> part : {Name, BuyAbleCount, Item, CardThum, Value, SaleObject})
        if (part) part->SetActive(false);
    BuyButton->SetActive(false);
}

void BuyDNASlot::SetShopData(Product product) {
    shopData = product;
    // ShowPictureAndName comes last, as it reads the first content row. Each of these cases
    // returns before a part is switched on, so a slot fresh from Init stays hidden.
    if (!product || product->PackageData.empty() || !ShowPictureAndName()) return;
    const ShopTableData& terms = *product->TableData;
    Name->SetActive(true);
    Value->SetActive(true);
    BuyButton->SetActive(true);
    ValueText->SetNumber(product->PackageData[0].Reward_Value);
    if (SaleObject) {
        SaleObject->SetActive(terms.Tag_Type == TAG_TYPE::SALE);
        SaleObject->Find("Bg/Text")->Get<Text>()->SetText(GetString("Shop_Sale"));
    }
    // A limit of 0 means that there is no limit, so no count is shown.
    BuyAbleCount->SetActive(terms.Price_Limit > 0);
    BuyAbleCountText->SetText(GetStringFormat("Shop_PriceLimit_All", product->buy_leave_user, terms.Price_Limit));
    BuyButton->Init(*product);
}

// Returns false for a card that no table knows.
bool BuyDNASlot::ShowPictureAndName() {
    const PackageTableData& first = shopData->PackageData[0];
    bool isCard = first.Reward_Type == PACKAGE_REWARD_TYPE::CARD;
    auto card = isCard ? CItemManager::GetMemberCardData(first.Reward_Sub_Type) : nullptr;
    // Checked before any part changes and before the card is read below.
    if (isCard && !card) return false;
    Item->SetActive(!isCard);
    CardThum->SetActive(isCard);
    NameText->SetText(GetString(isCard ? card->Name_ID : shopData->TableData->Name));
    if (isCard) SetCard(*card, true);
    else ResourceLookups::GetSprite(shopData->TableData->Resource_ID, ItemImage, false);
    return true;
}

void BuyDNASlot::SetCard(const CMemberCardItemAttr& card, bool isThumbnail) {
    CardImages::GetCardFrameSprite(card.Temper, card.MemberType, CardMemberNameText, CardPropertyImage);
    CardThumImage->kind = ImageKind::Simple;
    ResourceLookups::GetSprite(card.ThumbnailID, CardThumImage, isThumbnail);
    // A card of grade 3 turns on children 0 to 2 and hides the rest.
    for (int i = 0; i < CardStars->ChildCount(); ++i) CardStars->Child(i)->SetActive(i < card.Grade);
    CardFrame->SetActive(card.Grade == CSysDefines::MAX_GRADE_STAR);
}

Async<> BuyDNASlot::OnPriceTapped() {
    if (shopData->TableData->SubCategory == SUB_CATEGORY::DNA) co_await Buy();
}

Async<> BuyDNASlot::Buy() {
    // Held in a local, because shopData may change during the await below.
    Product bought = shopData;
    if (!ShopManager::CheckMyMoney(*bought, 1)) co_return;
    std::optional<ShopPurchase> purchase = co_await ShopManager::GoBuy(bought);
    if (!purchase) co_return;
    IgnoreTapsAtFirst(GetObject()); // The price buys without a question, and a double tap means one purchase.
    ShopManager::UpdateDNAItemCnt();
    Product updated = purchase->Updated;
    // Without a limit the product stays on offer. With a limit of 3, the slot can be refreshed
    // while 1 or 2 are left, and the third purchase has the list updated instead.
    bool isStillOnOffer = updated && (bought->TableData->Price_Limit < 1 || updated->buy_leave_user != 0);
    // If the slot was refilled in the meantime, writing the update here would replace another
    // product.
    if (isStillOnOffer && shopData == bought) SetShopData(updated);
    else ShopManager::ForceUpdateShopList();
    // Present reads the contents of Updated, so the bought product stands in when no update came.
    if (!updated) purchase->Updated = bought;
    Present(*purchase);
}

void BuyDNASlot::Present(const ShopPurchase& purchase) {
    const RewardDB& reward = purchase.Reward;
    // A consumable that came without a card ends in the mailbox question, with no reward effect.
    if (reward.mcards.empty() && std::ranges::any_of(purchase.Updated->PackageData, IsConsumable))
        return ShopManager::Instance().RunWhileAlive(OfferMailbox());
    // Only the first card is looked up. No card, an unknown one, or a null popup leads to the
    // plain reward effect.
    auto card = reward.mcards.empty() ? nullptr : CItemManager::GetMemberCardData(reward.mcards[0].gdid);
    Ref<PopupGachaResult> reveal = card ? GachaPopups::ShowPopupGachaResult() : nullptr;
    if (!reveal) return BuyMoneySlot::ShowRewardEffect(reward);
    // Only a card of exactly the top grade is passed on as GEM; others go as GOLD.
    reveal->SetData(reward, card->Grade == CSysDefines::MAX_GRADE_STAR ? CASH_TYPE::GEM : CASH_TYPE::GOLD, false, {});
}

void BuyDNASlot::Dispose() {
    if (BuyButton) BuyButton->Remove();
    BuyButton = {};
    shopData = {};
    for (Ref<Object> part : {Name, BuyAbleCount, Item, CardThum, Value}) ResourceLookups::ReleaseChildImg(part);
}

void BuyDNAGridSlot::Dispose() {
    // Null entries are skipped here, and the emptied list makes a second call do nothing.
    for (Ref<BuyDNASlot> slot : ItemList)
        if (slot) slot->Dispose();
    ItemList.clear();
}

void BuyDNAGridSlot::Init() {
    for (Ref<BuyDNASlot> slot : ItemList) slot->Init();
}

} // namespace game
