/*
 * Fills a popup with one row for each reward of a gacha board. The popup's SetData sorts its own
 * copy of the rates and tells the list how many there are; the list then asks OnGetItemByIndex for
 * each row by its place in that sorted copy. A row keeps its own record, and its setters all read
 * from it, as does a later tap on the plus button.
 */
#include "game/gacha/board/popups/popup_gacha_board_item_rate.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/gacha/board/board_slot.h"
#include "game/media/sound_manager.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/ui/openers/gacha_popups.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"
#include <algorithm>

namespace game {

DESCRIBE(GachaBoardItemRateSlot, Component, FIELD(_cardImg, "Thum/Mask/CardThum"), FIELD(_itemImg, "Thum/Mask/Image"),
         FIELD(_rwCnt, "Thum/Count/Text"), FIELD(_goPlus, "Thum/Plus"), FIELD(_silder, "Gauge/Slider"), FIELD(_itemCnt, "Gauge/Text"),
         FIELD(_rate, "Probability/Text"), FIELD(_goDim, "Dim"));
const POPUP_TYPE PopupGachaBoardItemRate::Kind = POPUP_TYPE::GACHA_BOARD_RATE;
DESCRIBE(PopupGachaBoardItemRate, Popup, FIELD(_loopListView, "Box/Scroll View"), FIELD(closeButton, "Box/CloseBtn"));

void GachaBoardItemRateSlot::SetData(const GachaBoardRate& rate, long selectedCard) {
    _data = rate;
    // Must come before the setters, because SetRewardImage looks the card up by this id. The
    // record is the row's own copy, so the popup's list keeps the row without an id.
    if (_data.t == int(REWARD_TYPE::MEMBER_CARD) && _data.i <= 0) _data.i = selectedCard;
    SetRewardImage();
    SetRewardValue();
    SetPickCount();
    SetRate();
    SetPlusUI();
}

void GachaBoardItemRateSlot::SetRewardValue() { _rwCnt->SetText(std::to_string(_data.c)); }

void GachaBoardItemRateSlot::SetRate() {
    // lc counts the slots that are left. With none left the row shows 0% whatever r says, and is
    // dimmed.
    bool isUsedUp = _data.lc < 1;
    _rate->SetText(isUsedUp ? "0%" : Format("{0}%", _data.r));
    _goDim->SetActive(isUsedUp);
}

void GachaBoardItemRateSlot::SetPlusUI() {
    _goPlus->SetActive(!_data.sub.empty());
    // The handler reads _data at the time of the tap, so it opens the box of the reward that the
    // row holds then.
    _goPlus->Bind(this, &Self::OnBtnCostumeBox, MediumRest);
}

void GachaBoardItemRateSlot::SetRewardImage() {
    // Both pictures are hidden first. A card for which no data is found therefore shows neither of
    // them.
    _cardImg->SetActive(false);
    _itemImg->SetActive(false);
    if (_data.t != int(REWARD_TYPE::MEMBER_CARD)) ResourceLookups::GetSprite(GetRewardRes(_data.t, _data.i), _itemImg, false);
    else if (auto card = CItemManager::GetMemberCardData(_data.i)) CardImages::ShowThumbnail(*card, _cardImg);
}

void GachaBoardItemRateSlot::SetPickCount() {
    // With tc 10 and lc 3, seven are opened: the slider gets 0.7 and the text reads "7 / 10".
    int opened = _data.tc - _data.lc;
    ShowShare(*_silder, DivideOrZero(float(opened), float(_data.tc)));
    _itemCnt->SetText(Format("{0} / {1}", opened, _data.tc));
}

void GachaBoardItemRateSlot::OnBtnCostumeBox() { GachaPopups::ShowGachaBoardStylingBox(_data); }

bool PopupGachaBoardItemRate::SortList(const GachaBoardRate& first, const GachaBoardRate& second) {
    // Rates of 5, 0 and 1 become 1, 5, 0. Two rows without a rate count as equal, which keeps the
    // ordering strict, as the sort requires, and leaves them in the order they came in.
    return first.r > 0 && (second.r <= 0 || first.r < second.r);
}

void PopupGachaBoardItemRate::SetData(const std::vector<GachaBoardRate>& rateList, long select_card) {
    // The list and the card are stored before SetCount, since OnGetItemByIndex reads both.
    _rateList = rateList;
    _select_card = select_card;
    std::ranges::stable_sort(_rateList, SortList);
    closeButton->Bind(this, &Self::OnBackKeyPress);
    _loopListView->Bind(this, &Self::OnGetItemByIndex);
    _loopListView->SetCount(int(_rateList.size()));
}

Component* PopupGachaBoardItemRate::OnGetItemByIndex(int index) {
    auto* row = _loopListView->Take<GachaBoardItemRateSlot>("Slot_EventGachaInfo");
    row->SetData(_rateList.at(index), _select_card);
    return row;
}

void PopupGachaBoardItemRate::OnBackKeyPress() {
    CSoundManager::PlayTouchSound();
    Close();
}

} // namespace game
