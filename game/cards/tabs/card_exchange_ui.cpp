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
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(stItemSlotUI, Component, FIELD(imgItem, "Image"), FIELD(count, "Count/Text"), FIELD(eventToolTip, "."));
DESCRIBE(CardExchangeUI, CardTabView, FIELD(_goBtnItem, "CardItemList/CardItemSlot"),
         FIELD(goSelectItem, "CardItemList/CardItemSlot/Select"), FIELD(minusButton, "CardItemList/CardItemSlot/Select/minus"),
         FIELD(itemSelectCount, "CardItemList/CardItemSlot/Select/SelectText"), FIELD(cardImg, "CardItemList/CardItemSlot/Mask/CardImage"),
         FIELD(itemSlider, "CardItemList/CardItemSlot/Slider"), FIELD(itemCount, "CardItemList/CardItemSlot/Slider/Text"),
         FIELD(_arrItemSlot, "CardItemList/Item01|CardItemList/Item02|CardItemList/Item03|CardItemList/Item04"),
         FIELD(_goBtnExchange, "Btn_Area/Btn_Exchange"), FIELD(_goBtnOn, "Btn_Area/Btn_Exchange/On"),
         FIELD(_textNoCard, "Btn_Area/NoCard"));

void CardExchangeUI::Initilize() {
    _goBtnItem->Bind(this, &Self::OnBtnSelectCard);
    minusButton->Bind(this, &Self::OnBtnMinusCard);
    _goBtnExchange->Bind(this, &Self::OnClickExchange);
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
    if (auto attr = CItemManager::GetMemberCardData(cardId)) CardImages::ShowThumbnail(*attr, cardImg);
}

void CardExchangeUI::SetChangeItem(long cardId) {
    const tCardBreak* yield = CardManagementManager::GetCardBreakInfo(cardId);
    for (int i = 0; i < CSysDefines::MAX_CARD_BREAK_GET_ITEM; ++i) {
        stItemSlotUI& slot = *_arrItemSlot[i];
        auto item = yield && yield->Items_vol[i] > 0 ? CItemManager::GetNormalItemData(yield->Items[i]) : nullptr;
        slot.SetActive(bool(item));
        slot.iBasicCount = item ? yield->Items_vol[i] : 0;
        if (!item) continue;
        slot.eventToolTip->SetItemInfo(item->Index, ITEM_TYPE::NORMAL_ITEM);
        ResourceLookups::GetSprite(item->ThumbnailID, slot.imgItem, false);
    }
}

// Choosing.
void CardExchangeUI::SetItemCount() {
    if (!_stMCard) return;
    _iTotalCardCount = std::min(CSysDefines::MAX_CARD_HAVE_COUNT, _stMCard->ItemCount - 1) - _stMCard->LockCount();
    _SelectCardCount = 0;
    ShowChosenCount();
    _textNoCard->SetActive(_iTotalCardCount < 1);
    _goBtnExchange->SetActive(_iTotalCardCount >= 1);
}

void CardExchangeUI::ShowChosenCount() {
    int chosen = _SelectCardCount;
    _goBtnOn->SetActive(chosen > 0);
    goSelectItem->SetActive(chosen > 0);
    itemSelectCount->SetNumber(chosen);
    if (_iTotalCardCount < 1) itemCount->SetText(CountTexts::GetTextOfRedColor(0));
    else itemCount->SetNumber(_iTotalCardCount - chosen);
    SetGauge(*itemSlider, chosen, std::max(_iTotalCardCount, 1));
    UpdateChangeItemCount(chosen);
}

void CardExchangeUI::UpdateChangeItemCount(int chosen) {
    for (Ref<stItemSlotUI> slot : _arrItemSlot) slot->count->SetNumber(long(chosen) * slot->iBasicCount);
}

void CardExchangeUI::OnBtnSelectCard() {
    if (_iTotalCardCount < 1) ShowPopupItemDetailInfo();
    else if (_SelectCardCount < _iTotalCardCount) _SelectCardCount += 1;
}

void CardExchangeUI::ShowPopupItemDetailInfo() {
    if (_stMCard) CPopupManager::ShowPopupItemDetailInfo()->SetPhotoInfo(_stMCard->GetItemID());
}

// Exchanging.
Async<> CardExchangeUI::OnClickExchange() {
    if (_isWaitPacket || _SelectCardCount < 1) co_return;
    if (_SelectCardCount >= _stMCard->ItemCount) {
        CPopupManager::ShowTitleNotice("Card_Exchange_Cannot", "Card_Exchange_Cannot_Last", ButtonLayOutType::ONE, "Common_OK");
        co_return;
    }
    ScopedValue waiting(_isWaitPacket, true, false);
    const int askedIn = visit;
    CS_MANAGEMENT_BREAK request{.gdid = _stMCard->GetItemID(), .cnt = _SelectCardCount};
    auto answer = co_await AwaitCardChange(Send(request));
    if (!answer || !answer->Result) co_return;
    CorvaneLog::SendCorvaneLog_Card_Exchange(&*answer->Result, &answer->Reward);
    if (visit != askedIn || !_stMCard) co_return;
    detail->InitCardInfo();
    detail->UpdateCardInfo();
    OpenUI(_stMCard);
    CardExchangeEffectUI::Instance()->OpenUI(_stMCard, answer->Reward);
}

} // namespace game
