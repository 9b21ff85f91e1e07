/*
 * Lets the player choose how many pieces of a good to buy and see their price in keys. SetUI
 * copies the offer and fills the screen from it. Each change of the count goes from BuyQuantity
 * through its callback to BuyKeyButton, which works out the price again, and a tap on the buy
 * button passes the current count to the offer's own callback. A star powder of the highest rarity
 * also brings up the owned cards that need it.
 */
#include "game/shop/magic/popup_shop_magic_item_buy.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/media/sound_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_attr.h"
#include "game/player/items/member_card_item.h"
#include "game/shop/magic/star_powder.h"
#include "game/shop/magic_shop_data_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"
#include <algorithm>

namespace game {

DESCRIBE(BuyQuantity, Component, FIELD(txtCnt, "ItemCount/Count"));
DESCRIBE(BuyKeyButton, Component, FIELD(txtCost, "Btn01/OkBtn/Value1/Key/Price"), FIELD(txtRate, "Btn01/OkBtn/Value1/Sale/Text"),
         FIELD(objSale, "Btn01/OkBtn/Value1/Sale"), FIELD(txtOriginCost, "Btn01/OkBtn/Value1/Key/Sale/OriginPrice"),
         FIELD(objOriginCost, "Btn01/OkBtn/Value1/Key/Sale"));
DESCRIBE(MagicCardSlot, Component, FIELD(CardUI, "New_CharacterCard"), FIELD(objComplete, "Complete"));
const POPUP_TYPE PopupShopMagicItemBuy::Kind = POPUP_TYPE::SHOP_MAGIC_ITEMBUY_POPUP;
DESCRIBE(PopupShopMagicItemBuy, Popup, FIELD(txtTitle, "Box/Title/Text"), FIELD(imgRes, "Box/SlotList/ItemSlot2/ItemImg"),
         FIELD(pieceAmount, "Box/SlotList/ItemSlot2/Amount"), FIELD(Quantity, "Box/Quantity"), FIELD(OkButton, "Box/ButtonLayout"),
         FIELD(mailNotice, "Box/String2"), FIELD(ObjNeedCard, "Box/NeedCard"), FIELD(loopScroll, "Box/NeedCard/ListBox/Scroll View"),
         FIELD(txtNotCardItem, "Box/NeedCard/ListBox/Text"));

// A maximum of 0 or less becomes 1, which keeps the range valid for std::clamp in SetCount. The
// callback is stored before SetCount(1), because SetCount calls it at once.
void BuyQuantity::Init(int maximum, ValueCallback<int> onCount) {
    SetActive(true);
    maxCount = std::max(maximum, 1);
    CntAct = onCount;
    Find<Button>("ItemCount/minus")->Bind(this, [this] { Step(-1); });
    Find<Button>("ItemCount/plus")->Bind(this, [this] { Step(1); });
    SetCount(1);
}

void BuyQuantity::Step(int step) { SetCount(Count + step); }

// With a maximum of 5, a plus at 5 asks for 6 and is clamped back to 5. The callback runs even
// then.
void BuyQuantity::SetCount(int count) {
    Count = std::clamp(count, 1, maxCount);
    CntAct(Count);
    txtCnt->SetText(Format("{0}/{1}", Count, maxCount));
}

void BuyKeyButton::Init(Callback onBuy) {
    buyAction = onBuy;
    Find<Button>("Btn01/OkBtn")->Bind(this, [this] { buyAction(); }, LongRest);
}

// The unit prices are stored before SetCost, which multiplies them. With unit prices of 30 and 40,
// a count of 4 shows 120 and 160.
void BuyKeyButton::SetData(int rate, long unitCost, long unitCostBeforeDiscount, int count) {
    cost = unitCost;
    origin_cost = unitCostBeforeDiscount;
    SetCost(count);
    txtRate->SetText(Format("{0}%", rate));
    objOriginCost->SetActive(rate > 0);
    objSale->SetActive(rate > 0);
}

void BuyKeyButton::SetCost(int count) {
    txtCost->SetNumber(count * cost);
    txtOriginCost->SetNumber(count * origin_cost);
}

// The flag lets the body run once, so a slot that is given another card does not set up its card
// widget again.
void MagicCardSlot::InitUI() {
    if (std::exchange(Isinit, true)) return;
    CardUI->Init();
}

void MagicCardSlot::SetCardUI(const CMemberCardItem& card) {
    bool isComplete = card.GetMemberCardItemAttr()->IsEvoMax();
    InitUI();
    CardUI->SetData(card.GetItemID(), card.CurLv, false);
    CardUI->SetLevelObject(false);
    CardUI->SetCardCover(isComplete);
    objComplete->SetActive(isComplete);
}

void PopupShopMagicItemBuy::Init() { Find<Button>("Box/CloseBtn")->Bind(this, &Self::OnBackKeyPress); }

void PopupShopMagicItemBuy::SetUI(const PopShopMagicItemData& offer) {
    data = offer;
    txtTitle->SetText(data.strTitle);
    ResourceLookups::GetSprite(data.resID, imgRes, false);
    // The quantity comes first: its Init sets the count to 1 and already calls SetCost, but with
    // the button's old unit prices. SetData below stores the new ones and shows the price again
    // for that count.
    Quantity->Init(data.maxCnt, {OkButton.Get(), &BuyKeyButton::SetCost});
    OkButton->Init({this, &Self::OnBuyTapped});
    IgnoreTapsAtFirst(OkButton->GetObject()); // It may lie over the door that was tapped.
    OkButton->SetData(data.rate, data.cost, data.origin_cost, Quantity->BuyCnt());
    // An id that the table lacks makes at() throw.
    const MagicShopGachaItem& good = CMagicShopDataManager::GachaData().at(data.gdid);
    pieceAmount->SetActive(good.Count > 1);
    pieceAmount->SetNumber(good.Count);
    // A currency is not looked up as an item. Its item stays null, which hides both the mail
    // notice and the card list.
    auto item = good.IsCurrency() ? nullptr : CItemManager::GetNormalItemData(good.Reward_Sub_Type);
    bool comesByMail = item && item->Type == int(NORMAL_ITEM_TYPE::CONSUME) && item->SubType == C_GACHA_TICKET;
    mailNotice->SetActive(comesByMail);
    bool evolvesCards = item && IsTranscendPowder(*item);
    ObjNeedCard->SetActive(evolvesCards);
    if (evolvesCards) ShowNeededCards();
}

void PopupShopMagicItemBuy::OnBuyTapped() {
    CSoundManager::PlayTouchSound();
    data.actBuy(Quantity->BuyCnt());
}

void PopupShopMagicItemBuy::ShowNeededCards() {
    constexpr int CardsThatFill = 5;
    // In a view 880 wide, three cards take 528, which leaves a left padding of (880 - 528) / 2 =
    // 176.
    constexpr float CardWidth = 176;
    // CardAt dereferences its entry, so null cards are removed before the count is taken.
    std::erase_if(data.CardList, [](Ref<CMemberCardItem> card) { return !card; });
    int count = int(data.CardList.size());
    loopScroll->SetActive(count > 0);
    txtNotCardItem->SetActive(count == 0);
    if (count == 0) return;
    // Fewer cards are centred.
    if (count < CardsThatFill) loopScroll->padding.left = (loopScroll->GetObject().GetSize().x - float(count) * CardWidth) / 2;
    loopScroll->Bind(this, &Self::CardAt);
    loopScroll->SetCount(count);
}

Component* PopupShopMagicItemBuy::CardAt(int index) {
    auto* slot = loopScroll->Take<MagicCardSlot>("MagicCardSlot");
    slot->SetCardUI(*data.CardList.at(index));
    return slot;
}

} // namespace game
