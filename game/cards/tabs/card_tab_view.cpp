/*
 * Keeps the state that the tabs share and gives them helpers for prices, material counts and item
 * details. A tab is attached once to its owner, then opened, closed and cleared as cards come and
 * go. Closing and clearing both raise visit, so an answer still under way can tell that it is
 * stale.
 */
#include "game/cards/tabs/card_tab_view.h"
#include "engine/text/format.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/cards/widgets/widget_helpers.h"
#include "game/media/sound_manager.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/player.h"
#include "game/shared_ui/helpers/shortage_notices.h"
#include "game/shared_ui/player/popup_item_detail_info.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/base_popup.h"

namespace game {

DESCRIBE(CardTabView, Component);

void CardTabView::Attach(Ref<ManagementCardInfoUI> owner) {
    // The owner is stored first, so a tab's Initilize can already use detail.
    detail = owner;
    Initilize();
}

void CardTabView::CloseUI() {
    // The card and the wait flag survive a close; ClearData drops them.
    ++visit;
    SetActive(false);
}

void CardTabView::ClearData() {
    ++visit;
    _isWaitPacket = false;
    _stMCard = {};
}

bool CanPay(const CheckPriceMCARD& price) { return CPlayer::CheckMyMoney(CURRENCY_TYPE(price.type), price.value); }

Async<> OfferToBuyCurrency(CheckPriceMCARD price) {
    return OfferCurrencyShop(CURRENCY_TYPE(price.type), "Account_Not_Enough_Money", "Account_Not_Enough_Money_Desc", "Common_Buy");
}

bool ShowMaterialCount(const CheckItemsMCARD& material, Text& count, Slider& gauge) {
    int have = CInventoryManager::GetItemStackCount(ITEM_TYPE::NORMAL_ITEM, material.gdid);
    // An exact match is enough. With 3 owned and 5 needed, the text is "3 / 5" with the 5 in red,
    // and the result is false.
    bool isEnough = have >= material.value;
    std::string need = isEnough ? CountTexts::GetThousandCommaText(material.value) : CountTexts::GetTextOfRedColor(material.value);
    count.SetText(Format("{0} / {1}", CountTexts::GetThousandCommaText(have), need));
    SetGauge(gauge, have, material.value);
    return isEnough;
}

void ShowItemDetail(long item, const Image& icon) {
    CSoundManager::PlayTouchSound();
    auto attr = CItemManager::GetNormalItemData(item);
    // The touch sound has already played by now, even for an unknown item.
    if (!attr) return;
    Ref<PopupItemDetailInfo> popup = PlayerPopups::ShowPopupItemDetailInfo();
    popup->SetItemDetailInfo(icon.GetSprite(), *attr, PopupItemDetailInfo::Shade::Clear);
    popup->GetItemInfoStatus(attr->Navi);
}

} // namespace game
