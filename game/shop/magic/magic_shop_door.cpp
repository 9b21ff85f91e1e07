/*
 * Runs the magic shop's doors, from filling them to buying what is behind them. MagicShopDoorCtrl
 * places one door at each position and matches it with a member's slot and stock. A first tap
 * opens a door, stores that in CMagicShopDataManager and tells the screen; a later tap offers the
 * good in a popup, whose action comes back to CheckAndBuyMagicShop. The answer to a purchase goes
 * to the screen first, which hands new stock to the doors. The doors also share the screen's
 * IsOpenSound flag, so that a group opening together sounds once.
 */
#include "game/shop/magic/magic_shop_door.h"
#include "engine/anim/animator.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/core/random.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/defines.h"
#include "game/app/system/sys_defines.h"
#include "game/cards/card_management_manager.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/send.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_attr.h"
#include "game/player/items/member_card_item.h"
#include "game/player/state/member_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/shared_ui/helpers/shortage_notices.h"
#include "game/shop/magic/magic_shop_ui.h"
#include "game/shop/magic/popup_shop_magic_item_buy.h"
#include "game/shop/magic/star_powder.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include <algorithm>

namespace game {

DESCRIBE(MagicShopDoorUI, Component, FIELD(Anim, "."), FIELD(imgDoor, "DoorImg"), FIELD(imgItem, "ItemSlot/Img"), FIELD(objCloud, "Cloud"),
         FIELD(objItemSlot, "ItemSlot"), FIELD(objSale, "Sale"), FIELD(txtSaleRate, "Sale/Text"), FIELD(objSoldOut, "SoldOut"),
         FIELD(txtName, "NameText"), FIELD(objNeed, "Need"), FIELD(fxOpenEffect, "FX_Another2_MagicShop_open"), METHOD(PlayTouchSound),
         METHOD(PlayOpenSaleIcon));
DESCRIBE(MagicShopDoorCtrl, Component);

// Gives 0 for an item that the item table does not know.
static long PictureOf(const MagicShopGachaItem& good) {
    if (good.IsCurrency()) return CSysDefines::GetRewardTypeIconID(good.Reward_Type);
    CItemManager::Attr item = CItemManager::GetItemInfo(good.Reward_Type, good.Reward_Sub_Type);
    return item ? item->ResourceID : 0;
}

static std::string TitleOf(const MagicShopGachaItem& good) {
    if (good.IsCurrency()) return GetString(CSysDefines::GetRewardTypeName(good.Reward_Type));
    auto item = CItemManager::GetNormalItemData(good.Reward_Sub_Type);
    return item && IsTranscendPowder(*item) ? PowderText(item->Name_ID, *item) : NameOfItem(good.Reward_Sub_Type);
}

// A member without an entry gets a record with only btid filled in, so the caller needs no special
// case.
static MagicShopServerData StockOf(MEMBER_TYPE member, const std::vector<MagicShopServerData>& stock) {
    auto found = std::ranges::find(stock, int(member), &MagicShopServerData::btid);
    return found == stock.end() ? MagicShopServerData{.btid = int(member)} : *found;
}

static void ShowReward(const RewardDB& reward) {
    if (reward.items.empty()) return;
    using enum REWARD_TYPE;
    // The inventory takes the new items before the effect plays.
    for (const RewardDB::itemReward& item : reward.items) CInventoryManager::SetNormalInvenItem(item.inven);
    PlayRewardEntries(RewardEntries(reward, {AP, GOLD, GEM, ITEM}));
    // A reward of items alone has no AP, gold or gem entry, so the HUD is refreshed here instead.
    if (RewardEntries(reward, {AP, GOLD, GEM}).empty()) RefreshHudCurrencies();
}

// One door.

void MagicShopDoorUI::Init(Ref<MagicShopUI> owner) {
    screen = owner;
    GetObject().GetOrAdd<Button>()->Bind(this, &Self::OnTapped, LongRest);
    Anim->Trigger("start");
}

// Looks up the good by the gdid in servData, and gives null if the table lacks it. The pointer
// leads into the data manager's table, which keeps ownership.
const MagicShopGachaItem* MagicShopDoorUI::FindGood() const {
    auto found = CMagicShopDataManager::GachaData().find(servData.gdid);
    return found == CMagicShopDataManager::GachaData().end() ? nullptr : &found->second;
}

void MagicShopDoorUI::SetUI(const MagicShopData& slot, const MagicShopServerData& stock) {
    clientData = slot;
    // The stock must be stored before FindGood is called, because that reads servData.
    SetRefreshData(stock);
    CardList.clear();
    imgDoor->SetSprite(ResourceLookups::GetSprite(slot.resource_id));
    txtName->SetText(MemberNameOf(int(slot.member_id)));
    // The picture is hidden first, so a door whose good is unknown shows none.
    imgItem->SetActive(false);
    if (const MagicShopGachaItem* good = FindGood()) {
        // Currencies evolve no card, so their list stays empty. CardList has just been cleared, so
        // falling back to it also means an empty list.
        if (!good->IsCurrency())
            CardList = CardManagementManager::FindCardByEvolutionMetarialItem(good->Reward_Sub_Type).value_or(CardList);
        ResourceLookups::GetSprite(PictureOf(*good), imgItem, false);
    }
    txtSaleRate->SetText(Format("{0}%", stock.discount));
    RunWhileAlive(RestoreOpenState());
}

void MagicShopDoorUI::SetRefreshData(const MagicShopServerData& stock) {
    // The whole record is kept, so the next offer uses the new count, price and discount, although
    // only the overlay changes on screen.
    servData = stock;
    objSoldOut->SetActive(stock.remain_cnt < 1);
}

Async<> MagicShopDoorUI::RestoreOpenState() {
    constexpr double ArrivalSeconds = 1;
    co_await Seconds(ArrivalSeconds);
    // The stored flag is read after the wait, so a door opened or reset in that second is judged
    // by its latest state.
    if (CMagicShopDataManager::GetShopOpen(clientData->member_id)) OpenUI();
    PlayIdleAnim();
}

void MagicShopDoorUI::PlayIdleAnim() {
    constexpr int IdleVariants = 3;
    // The variant is set before the trigger, so the animator has it when the idle animation
    // starts.
    Anim->Set("door", float(RandomInt(1, IdleVariants + 1)));
    Anim->Trigger("play");
}

// The flag is stored even for an open door, because a failed renewal has cleared it.
void MagicShopDoorUI::OpenUI() {
    // SetOpenAll also reaches doors without a member, for which SetUI never ran and clientData is
    // empty.
    if (clientData) CMagicShopDataManager::SetShopOpen(clientData->member_id, true);
    // The exchange returns the old state, so only the first call plays the opening.
    if (!std::exchange(isOpen, true)) Anim->Trigger("touch");
}

// A tapped door always sounds, shows its effect and clears IsOpenSound. A door opened otherwise
// sounds only while that flag is false, and then sets it. If three doors open together with the
// flag false, the first plays and the other two stay silent.
void MagicShopDoorUI::PlayTouchSound() {
    bool wasTapped = std::exchange(IsButtonClick, false);
    if (wasTapped) fxOpenEffect->SetActive(true);
    if (wasTapped || !screen->IsOpenSound) CSoundManager::PlayEffect(effect_magicshop_open);
    screen->IsOpenSound = !wasTapped;
}

void MagicShopDoorUI::PlayOpenSaleIcon() {
    objSale->SetActive(servData.discount > 0);
    // Shown if at least one listed card can still evolve. An empty list, as for a currency, hides
    // the mark, and null cards are skipped.
    objNeed->SetActive(
        std::ranges::any_of(CardList, [](Ref<CMemberCardItem> card) { return card && !card->GetMemberCardItemAttr()->IsEvoMax(); }));
}

void MagicShopDoorUI::OnTapped() {
    // Noted before OpenUI, which sets isOpen and starts the animation whose event reads this flag.
    IsButtonClick = !isOpen;
    if (isOpen) {
        CSoundManager::PlayTouchSound();
        OfferGood();
    } else {
        OpenUI();
        // Called after OpenUI, so the screen's check for all doors being open already counts this
        // one.
        screen->OnDoorOpened();
    }
}

void MagicShopDoorUI::OfferGood() {
    const MagicShopGachaItem* good = FindGood();
    // An unknown good or an empty stock opens no popup, so the code below can rely on both.
    if (!good || servData.remain_cnt < 1) return;
    // The screen owns the action, because a renewal replaces the doors while their popup stays open.
    auto buy = [owner = screen, door = Ref<MagicShopDoorUI>(this)](int count) {
        // A renewed shop shows its notice and buys nothing. Otherwise the purchase runs on the
        // door, provided it is still there.
        if (!owner->RefuseIfRenewed() && door) door->RunWhileAlive(door->CheckAndBuyMagicShop(count));
    };
    ShopPopups::ShowShopMagicItemBuyPopup({.strTitle = TitleOf(*good),
                                           .gdid = servData.gdid,
                                           .resID = PictureOf(*good),
                                           .maxCnt = servData.remain_cnt,
                                           .rate = servData.discount,
                                           .cost = servData.price,
                                           .origin_cost = good->Price_Value,
                                           .CardList = CardList,
                                           .actBuy = {screen.Get(), buy}});
}

Async<> MagicShopDoorUI::CheckAndBuyMagicShop(int count) {
    long keyItem = CDefines::GetConfigureValue(CONFIGURE_TYPE::MAGICSHOP_PRICE_ID);
    // The price is for one piece, so 4 pieces at 30 need 120 keys. The cast makes the
    // multiplication run in long instead of int.
    if (isBuying || !CheckItemPrice(keyItem, long(servData.price) * count)) co_return;
    // Blocks a second purchase while this one waits for its answer, and is reset however the task
    // ends.
    ScopedValue underWay(isBuying, true, false);
    // After a refusal the popup stays.
    co_await IsGranted(BuyMagicShopItem(count));
}

// The steps after the request run only if Send returns; if it throws, no reward is shown and the
// popup is not removed.
Async<> MagicShopDoorUI::BuyMagicShopItem(int count) {
    CS_SHOP_MAGIC_BUY request;
    request.btid = int(clientData->member_id);
    request.gdid = servData.gdid;
    request.cnt = count;
    auto answer = co_await Send(request);
    // Comes before the log, because the screen may replace servData, from which remain_cnt is then
    // read.
    screen->OnPurchased(answer);
    ShowReward(answer.Reward);
    CorvaneLog::SendCorvaneLog_MagicShop_Buy(&answer.Reward, clientData->member_id, servData.remain_cnt);
    CPopupManager::RemovePopupType(POPUP_TYPE::SHOP_MAGIC_ITEMBUY_POPUP);
}

// The row.

void MagicShopDoorCtrl::Init(Ref<Object> doorTemplate, const std::vector<MagicShopServerData>& stock, Ref<MagicShopUI> screen) {
    // Doors of an earlier stock are destroyed first, so that no position holds two.
    for (Ref<MagicShopDoorUI> door : arrDoorList) door->GetObject().DetachAndDestroy();
    arrDoorList.clear();
    for (Ref<Object> position : GetObject().Children()) {
        Ref<MagicShopDoorUI> door = ObjectHelpers::AddChild(position, doorTemplate)->Get<MagicShopDoorUI>();
        door->Init(screen);
        arrDoorList.push_back(door);
        bool hasMember = false;
        for (const auto& [member, slot] : CMagicShopDataManager::SlotData()) {
            // The door is already in the list, so its size is the position counted from 1: the
            // third door takes the slot with order 3.
            if (slot.order != std::ssize(arrDoorList)) continue;
            door->SetUI(slot, StockOf(member, stock));
            hasMember = true;
        }
        // A position without a matching slot keeps its door in the list, only hidden, so indexes
        // still follow the positions.
        door->SetActive(hasMember);
    }
}

void MagicShopDoorCtrl::RefreshUI(const std::vector<MagicShopServerData>& stock) {
    for (int i = 0; i < std::ssize(arrDoorList); ++i) arrDoorList[i]->SetRefreshData(StockOf(CMemberManager::GetMemberType(i), stock));
}

void MagicShopDoorCtrl::SetOpenAll() {
    for (Ref<MagicShopDoorUI> door : arrDoorList) door->OpenUI();
}

} // namespace game
