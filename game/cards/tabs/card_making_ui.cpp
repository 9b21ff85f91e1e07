/*
 * Lets the player craft a card from a piece and a price. Opening looks up the making index.
 * Without one, a message explains that the card cannot be made; otherwise the terms are fetched
 * once and kept in _checkData, which the counts, the price and the click handler all read.
 * Crafting sends the index, takes over the new terms from the answer and swaps the shown card for
 * the owned one before the effect plays.
 */
#include "game/cards/tabs/card_making_ui.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/cards/card_answer.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/effects/card_making_effect_ui.h"
#include "game/cards/list/management_card_list_ui.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/send.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/shared_ui/player/popup_item_detail_info.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(CardMakingUI, CardTabView, FIELD(_goItemList, "CardItemList"), FIELD(_goBtnItem, "CardItemList/CardItemSlot"),
         FIELD(_canvasGroup, "CardItemList/CardItemSlot/IconArea"), FIELD(_goSelectItem, "CardItemList/CardItemSlot/Select"),
         FIELD(_imgItem, "CardItemList/CardItemSlot/IconArea/CardImg"), FIELD(_itemSlider, "Slider"), FIELD(_itemCount, "Slider/Text"),
         FIELD(_goBtnArea, "Btn_Area"), FIELD(craftButton, "Btn_Area/Btn_Making"), FIELD(_goBtnOn, "Btn_Area/Btn_Making/On"),
         FIELD(_costValueOn, "Btn_Area/Btn_Making/On/Gold/text"), FIELD(_costValueOff, "Btn_Area/Btn_Making/Off/Gold/text"),
         FIELD(_topText, "NoMaking/Text"), FIELD(_bottomText, "NoCard"));

void CardMakingUI::Initilize() {
    craftButton->Bind(this, &Self::OnClickMaking);
    _goBtnItem->Bind(this, &Self::ShowPopupItemDetailInfo);
    // The balance can change at any time, even before terms have arrived, so ShowAffordability has
    // to cope with an empty _checkData.
    CPlayer::Instance().GameMoney.BindChanges(this, &Self::ShowAffordability);
}

void CardMakingUI::ClearData() {
    CardTabView::ClearData();
    // While terms are held, OpenUI reuses them without a request. Dropping them here makes the
    // next opening ask again.
    _checkData.reset();
}

// Opening.

void CardMakingUI::OpenUI(Ref<CMemberCardItem> card) {
    _stMCard = card;
    _isWaitPacket = false;
    auto attr = card->GetMemberCardItemAttr();
    // An evolved card is looked up through its `before` value, any other through its own Index. A
    // result below 1 leads to the message layout.
    _makingIndex = CardManagementManager::GetMakingCardIndex(attr->IsEvoCard() ? card->before : attr->Index);
    if (_makingIndex >= 1) {
        if (_checkData) OpenUI(*_checkData);
        else RunWhileAlive(Send_CheckMaking());
        return;
    }
    SetActive(true);
    CarMakingCard(false);
    bool isLowGrade = attr->Grade < CSysDefines::MIN_GEADE_EVOLUTION;
    _topText->SetText(GetString(isLowGrade ? "MemberCard_Craft_Info_Disable_LowStar" : "MemberCard_Craft_Info_Disable"));
    // CarMakingCard(false) has just switched this text on, so it must be hidden afterwards and not
    // before.
    _bottomText->SetActive(false);
}

// Switches between two exclusive layouts: the item, slider and button on one side, the message
// texts on the other.
void CardMakingUI::CarMakingCard(bool isCan) {
    _goItemList->SetActive(isCan);
    _goBtnArea->SetActive(isCan);
    _itemSlider->SetActive(isCan);
    _topText->GetObject().Parent().SetActive(!isCan);
    _bottomText->SetActive(!isCan);
}

Async<> CardMakingUI::Send_CheckMaking() {
    int askedIn = visit;
    CS_MANAGEMENT_CARD request{.gdid = _makingIndex};
    auto answer = co_await AwaitCardAnswer(Send(PACKET_ID::CARD_MAKING_CHK, request));
    // An answer that arrives after the visit has changed is dropped, so it cannot put its terms
    // under another card.
    if (!answer || !answer->Card() || visit != askedIn) co_return;
    OpenUI(answer->Card()["check"].As<SC_MANAGEMENT_CARD>());
    if (answer->Result) detail->SetNoneHaveCardInfoUI(answer->Result->exp_max);
}

// The terms are taken by value. Callers pass *_checkData itself, and the copy keeps the move into
// that same member harmless.
void CardMakingUI::OpenUI(SC_MANAGEMENT_CARD check) {
    SetActive(true);
    CarMakingCard(true);
    _checkData = std::move(check);
    _isWaitPacket = false;
    // Terms without a piece need none.
    if (_checkData->items.empty()) _checkData->items.emplace_back();
    SetItemCount();
    SetItemImage(_checkData->items.front().gdid);
    // Both faces receive the price, because ShowAffordability may switch the On face later without
    // passing through here.
    _costValueOn->SetNumber(_checkData->price.value);
    _costValueOff->SetText(CountTexts::GetTextOfRedColor(_checkData->price.value));
}

void CardMakingUI::SetItemCount() {
    // The count may be asked for before the terms have arrived.
    if (!_checkData) return;
    _isHaveItem = ShowMaterialCount(_checkData->items.front(), *_itemCount, *_itemSlider);
    _goSelectItem->SetActive(_isHaveItem);
    _canvasGroup->SetAlpha(_isHaveItem ? 1 : DimmedAlpha);
    ShowAffordability();
    if (_isHaveItem) return;
    // Lacking the piece overrides the layout set by CarMakingCard(true): the button area goes and
    // the bottom text takes its place.
    _goBtnArea->SetActive(false);
    _bottomText->SetActive(true);
}

void CardMakingUI::ShowAffordability() {
    if (_checkData) _goBtnOn->SetActive(CanPay(_checkData->price));
}

// The piece.

void CardMakingUI::SetItemImage(long itemId) {
    // An unknown id changes neither the picture nor the index that the detail popup uses.
    if (!CItemManager::IsExistItem(itemId)) return;
    CardImages::SetCardPieceSpriteFromItemIndex(itemId, _imgItem);
    _lItemIndex = itemId;
}

void CardMakingUI::ShowPopupItemDetailInfo() {
    auto piece = CItemManager::GetNormalItemData(_lItemIndex);
    if (!piece) return;
    Ref<PopupItemDetailInfo> popup = PlayerPopups::ShowPopupItemDetailInfo();
    popup->SetPieceDetailInfo(_lItemIndex, piece->Name_ID, piece->Script_ID, PopupItemDetailInfo::Shade::Clear);
    popup->GetItemInfoStatus(piece->Navi);
}

// Crafting.

Async<> CardMakingUI::OnClickMaking() {
    if (_isWaitPacket || !_checkData) co_return;
    // The piece is checked before the price, so a player who lacks both hears about the piece and
    // is not offered currency.
    if (!_isHaveItem) {
        co_await CPopupManager::ShowTitleNotice("Card_UI_17", "Card_UI_18", ButtonLayOutType::ONE, "Common_OK")->Answer();
        // The terms are tested again because ClearData may have run while the notice was open.
        if (_checkData) OpenUI(*_checkData);
    } else if (!CanPay(_checkData->price)) {
        co_await OfferToBuyCurrency(_checkData->price);
    } else if (_makingIndex > 0) {
        co_await Craft();
    }
}

// The card itself arrives in the answer's reward record.
Async<> CardMakingUI::Craft() {
    ScopedValue waiting(_isWaitPacket, true, false);
    int askedIn = visit;
    CS_MANAGEMENT_CARD request{.gdid = _makingIndex};
    auto answer = co_await AwaitCardAnswer(Send(PACKET_ID::CARD_MAKING, request));
    if (!answer) co_return;
    // The craft is logged before the visit is checked, so leaving the tab does not lose the
    // record.
    CorvaneLog::SendCorvaneLog_Card_Create(&answer->Reward);
    if (visit != askedIn) co_return;
    if (answer->Card()) OpenUI(answer->Card()["check"].As<SC_MANAGEMENT_CARD>());
    // From here on the tab shows the inventory's own card. If the inventory has none under this
    // id, the present one stays.
    if (Ref<CMemberCardItem> owned = CInventoryManager::GetMemberCard(_stMCard->GetItemID())) _stMCard = owned;
    detail->UpdateCardItemList(_stMCard); // Paging back must not find the placeholder.
    ManagementCardListUI::Instance()->RefreshUI();
    detail->UpdateCardInfo(_stMCard);
    // The effect comes last, when the tab, the list and the detail view already show the new card.
    CardMakingEffectUI::Instance()->OpenUI(_stMCard);
}

} // namespace game
