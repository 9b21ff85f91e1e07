/*
 * Lets the player trade spare copies of a member card for items. Opening the tab stores the card,
 * draws it with its yields and works out how many copies may go. From then on the taps change only
 * the chosen count, whose binding redraws the badge, the gauge and the yields together. An
 * exchange sends that count and waits for the answer. On success the tab is opened again with the
 * new counts before the reward effect appears.
 */
#include "game/cards/tabs/card_exchange_ui.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/cards/card_answer.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/effects/card_exchange_effect_ui.h"
#include "game/cards/list/management_card_list_ui.h"
#include "game/cards/widgets/widget_helpers.h"
#include "game/net/packet/send.h"
#include "game/player/items/item_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/shared_ui/player/popup_item_detail_info.h"
#include "game/shared_ui/tips/event_tool_tip.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(stItemSlotUI, Component, FIELD(imgItem, "Image"), FIELD(count, "Count/Text"), FIELD(eventToolTip, "."));
DESCRIBE(stCardSlotUI, Component, FIELD(goSelectItem, "Select"), FIELD(minusButton, "Select/minus"),
         FIELD(itemSelectCount, "Select/SelectText"), FIELD(cardImg, "Mask/CardImage"), FIELD(itemSlider, "Slider"),
         FIELD(itemCount, "Slider/Text"));
DESCRIBE(CardExchangeUI, CardTabView, FIELD(_cardSlotUI, "CardItemList/CardItemSlot"), FIELD(_goBtnItem, "CardItemList/CardItemSlot"),
         FIELD(_arrItemSlot, "CardItemList/Item01|CardItemList/Item02|CardItemList/Item03|CardItemList/Item04"),
         FIELD(_goBtnExchange, "Btn_Area/Btn_Exchange"), FIELD(_goBtnOn, "Btn_Area/Btn_Exchange/On"),
         FIELD(_textNoCard, "Btn_Area/NoCard"));

void CardExchangeUI::Initilize() {
    _goBtnItem->Bind(this, &Self::OnBtnSelectCard);
    _cardSlotUI->minusButton->Bind(this, &Self::OnBtnMinusCard);
    _goBtnExchange->Bind(this, &Self::OnClickExchange);
    // Every place that assigns the chosen count relies on this binding for its redraw, which is
    // why the minus handler does no more than set 0.
    _SelectCardCount.Bind(this, &Self::ShowChosenCount);
}

void CardExchangeUI::OpenUI(Ref<CMemberCardItem> card) {
    SetActive(true);
    _stMCard = card;
    _isWaitPacket = false;
    SetCardImage(card->GetItemID());
    SetChangeItem(card->GetItemID());
    SetItemCount();
}

void CardExchangeUI::SetCardImage(long cardId) {
    auto attr = CItemManager::GetMemberCardData(cardId);
    if (!attr) return;
    CardImages::ShowThumbnail(*attr, _cardSlotUI->cardImg);
    _lItemIndex = cardId;
}

// A slot is filled only if the card has break info, the volume at that position is above 0 and the
// item is known. Otherwise it is hidden.
void CardExchangeUI::SetChangeItem(long cardId) {
    const tCardBreak* yield = CardManagementManager::GetCardBreakInfo(cardId);
    for (int i = 0; i < CSysDefines::MAX_CARD_BREAK_GET_ITEM; ++i) {
        stItemSlotUI& slot = *_arrItemSlot[i];
        auto item = yield && yield->Items_vol[i] > 0 ? CItemManager::GetNormalItemData(yield->Items[i]) : nullptr;
        slot.SetActive(bool(item));
        // Hidden slots get 0 because UpdateChangeItemCount runs over all slots and would otherwise
        // multiply the yield of the card shown before.
        slot.iBasicCount = item ? yield->Items_vol[i] : 0;
        if (!item) continue;
        slot.eventToolTip->SetItemInfo(item->Index, ITEM_TYPE::NORMAL_ITEM);
        ResourceLookups::GetSprite(item->ThumbnailID, slot.imgItem, false);
    }
}

// Choosing.

void CardExchangeUI::SetItemCount() {
    if (!_stMCard) return;
    // One copy is held back, the cap is applied, and only then are locked copies taken off. With 5
    // copies, 1 lock and a cap that does not bite, min(cap, 4) - 1 leaves 3. A single locked copy
    // gives -1, so the code tests for less than 1 and not for 0.
    _iTotalCardCount = std::min(CSysDefines::MAX_CARD_HAVE_COUNT, _stMCard->ItemCount - 1) - _stMCard->LockCount();
    _SelectCardCount = 0;
    // The total may have changed while the chosen count was 0 already, so the redraw is called
    // directly and does not depend on the binding.
    ShowChosenCount();
    _textNoCard->SetActive(_iTotalCardCount < 1);
    _goBtnExchange->SetActive(_iTotalCardCount >= 1);
}

void CardExchangeUI::ShowChosenCount() {
    int chosen = _SelectCardCount;
    _goBtnOn->SetActive(chosen > 0);
    _cardSlotUI->goSelectItem->SetActive(chosen > 0);
    _cardSlotUI->itemSelectCount->SetNumber(chosen);
    if (_iTotalCardCount < 1) _cardSlotUI->itemCount->SetText(CountTexts::GetTextOfRedColor(0));
    else _cardSlotUI->itemCount->SetNumber(_iTotalCardCount - chosen);
    // With nothing to spare the total can be 0 or negative. The gauge still gets a range of at
    // least 1.
    SetGauge(*_cardSlotUI->itemSlider, chosen, std::max(_iTotalCardCount, 1));
    UpdateChangeItemCount(chosen);
}

void CardExchangeUI::UpdateChangeItemCount(int chosen) {
    // The cast makes the product a long. Choosing 3 copies that yield 20 each shows 60.
    for (Ref<stItemSlotUI> slot : _arrItemSlot) slot->count->SetNumber(long(chosen) * slot->iBasicCount);
}

void CardExchangeUI::OnBtnSelectCard() {
    // With nothing to spare a tap opens the detail popup. Once every spare copy is chosen, further
    // taps do nothing.
    if (_iTotalCardCount < 1) ShowPopupItemDetailInfo();
    else if (_SelectCardCount < _iTotalCardCount) _SelectCardCount += 1;
}

void CardExchangeUI::ShowPopupItemDetailInfo() {
    if (CItemManager::GetMemberCardData(_lItemIndex)) PlayerPopups::ShowPopupItemDetailInfo()->SetPhotoInfo(_lItemIndex);
}

// Exchanging.

Async<> CardExchangeUI::OnClickExchange() {
    if (_isWaitPacket || _SelectCardCount < 1) co_return;
    // SetItemCount keeps the choice below ItemCount, so this catches a count that has shrunk since
    // then. The last copy is never offered.
    if (_SelectCardCount >= _stMCard->ItemCount) {
        CPopupManager::ShowTitleNotice("Card_Exchange_Cannot", "Card_Exchange_Cannot_Last", ButtonLayOutType::ONE, "Common_OK");
        co_return;
    }
    // Blocks a second click during the wait. The flag falls back to false on each way out of the
    // coroutine, failures included.
    ScopedValue waiting(_isWaitPacket, true, false);
    // Taken before the wait and compared after it, so that an answer arriving after the visit has
    // changed does not redraw the tab.
    int askedIn = visit;
    CS_MANAGEMENT_BREAK request{.gdid = _stMCard->GetItemID(), .cnt = _SelectCardCount};
    auto answer = co_await AwaitCardChange(Send(request));
    if (!answer || !answer->Result) co_return;
    // The exchange has happened whatever the tab shows by now, so the log and the card list are
    // updated before the visit is checked.
    CorvaneLog::SendCorvaneLog_Card_Exchange(&*answer->Result, &answer->Reward);
    ManagementCardListUI::Instance()->RefreshUI();
    if (visit != askedIn || !_stMCard) co_return;
    detail->InitCardInfo();
    detail->UpdateCardInfo();
    OpenUI(_stMCard);
    CardExchangeEffectUI::Instance()->OpenUI(_stMCard, answer->Reward);
}

} // namespace game
