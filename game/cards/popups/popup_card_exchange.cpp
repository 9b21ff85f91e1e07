/*
 * Previews what the picked cards will yield and sends the exchange. Init goes through the
 * selection once, building both the list for the server and the totals for each item. The totals
 * are then shown in three groups: evolution materials in two rows, purple hearts, and everything
 * else. They serve the display only, as the request carries just card ids and counts. Once a good
 * answer is in, Exchange logs it, opens the effect if that view exists, and closes the popup.
 */
#include "game/cards/popups/popup_card_exchange.h"
#include "engine/ui/button.h"
#include "game/cards/card_answer.h"
#include "game/cards/card_management_manager.h"
#include "game/cards/effects/card_exchange_effect_ui.h"
#include "game/net/packet/send.h"
#include "game/player/items/item_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/widgets/item_slot.h"
#include "game/ui/popup/popup_type.h"

namespace game {

DESCRIBE(ExchangeItemSlot, Component);
const POPUP_TYPE PopupCardExchange::Kind = POPUP_TYPE::CARD_EXCHANGE_PREV;
DESCRIBE(PopupCardExchange, Popup,
         FIELD(_evSlot, "Box/Item_Evolution/CardExchange_ItemSlotList|Box/Item_Evolution/CardExchange_ItemSlotList (1)"),
         FIELD(_lvSlot, "Box/Item_Levelup/CardExchange_ItemSlotList"), FIELD(_dnaSlot, "Box/Item_DNA/CardExchange_ItemSlotList"),
         FIELD(okButton, "Box/ButtonArea/Ok"), FIELD(cancelButton, "Box/ButtonArea/Cancle"));

constexpr size_t StonesInFirstRow = 4;

// The refs point at the map's own values, which std::map does not move, so they hold as long as
// the entries do. They come in order of item id.
static std::vector<Ref<CNormalItem>> ItemsOf(std::map<long, CNormalItem>& totals) {
    std::vector<Ref<CNormalItem>> items;
    for (auto& [id, item] : totals) items.push_back(&item);
    return items;
}

void ExchangeItemSlot::SetData(std::span<const Ref<CNormalItem>> items) {
    // Goes through the children, not the items, so that spare slots are hidden: with six slots and
    // two items, children 2 to 5 go off. Items beyond the last child are not shown.
    for (int i = 0; i < GetObject().ChildCount(); ++i) {
        Ref<Object> child = GetObject().Child(i);
        Ref<ItemSlot> slot = child->Get<ItemSlot>();
        bool isUsed = slot && i < int(items.size());
        child->SetActive(isUsed);
        if (isUsed) slot->SetItemSlot(items[i], true);
    }
}

void ExchangeItemSlot::SetDNAData(Ref<CNormalItem> hearts) {
    // Switches the parent, Item_DNA, so that the whole section goes when there are no hearts.
    GetObject().Parent().SetActive(hearts->ItemCount > 0);
    if (hearts->ItemCount > 0) SetData({&hearts, 1});
}

void PopupCardExchange::Init(const ExchangeSelection& list) {
    okButton->Bind(this, &Self::Exchange);
    cancelButton->Bind(this, [this] { Close(); });
    SetRewardItem(list);
    SetRewardItemUI();
}

// A card without a row in the table adds nothing here; the server decides what it really yields.
void PopupCardExchange::SetRewardItem(const ExchangeSelection& list) {
    for (const auto& [card, picked] : list) {
        // Comes before the table lookup, so that a card without a row is still sent.
        _ServerList.push_back({.gdid = card, .cnt = picked._Cnt});
        const tCardBreak* yield = CardManagementManager::GetCardBreakInfo(card);
        if (!yield) continue;
        for (int i = 0; i < CSysDefines::MAX_CARD_BREAK_GET_ITEM; ++i) AddYield(yield->Items[i], yield->Items_vol[i] * picked._Cnt);
    }
}

// Sums an item over all cards: 3 copies that give 20 each and another card that gives 30 make one
// slot of 90. An id without item data is dropped.
void PopupCardExchange::AddYield(long itemId, int count) {
    auto attr = CItemManager::GetNormalItemData(itemId);
    if (!attr) return;
    bool isEvolutionMaterial = attr->Type == int(NORMAL_ITEM_TYPE::MATERIAL) && attr->SubType == M_EVOLUTION;
    ItemTotals& group = isEvolutionMaterial ? _evItemList : _lvItemlist;
    // Only the chosen side is evaluated, so hearts make no entry in group and are not shown twice.
    CNormalItem& total = itemId == CSysDefines::PURPLE_HEART_ITEM_INDEX ? _dna : group[itemId];
    total.ItemAttr = attr;
    total.ItemCount += count;
}

void PopupCardExchange::SetRewardItemUI() {
    std::vector<Ref<CNormalItem>> stones = ItemsOf(_evItemList);
    // Six stones split into 4 and 2. With three, split is 3 and the second row gets an empty span,
    // which hides its slots.
    size_t split = std::min(stones.size(), StonesInFirstRow);
    _evSlot[0]->SetData(std::span(stones).first(split));
    _evSlot[1]->SetData(std::span(stones).subspan(split));
    _lvSlot->SetData(ItemsOf(_lvItemlist));
    _dnaSlot->SetDNAData(&_dna);
}

Async<> PopupCardExchange::Exchange() {
    CS_MANAGEMENT_BREAK_MUILTI request{.list = _ServerList};
    auto answer = co_await AwaitCardChange(Send(request));
    // Leaves the popup open with _ServerList unchanged, as the request holds a copy.
    if (!answer || !answer->Card()) co_return;
    CorvaneLog::SendCorvaneLog_Card_ExchangeMulti(&answer->Reward);
    if (Ref<CardExchangeEffectUI> effect = CardExchangeEffectUI::Instance()) effect->OpenUI({}, answer->Reward);
    Close();
}

} // namespace game
