/*
 * Fills the cards of the lists from an owned card, a card id or a collection entry, and lets the
 * player count copies for exchange. Init has to come first, because it collects the images and
 * badges that later calls change and binds the click. Each form of SetData prepares the data that
 * a click reports. The exchange counter lives in ExChangeCount, whose changes redraw the text,
 * while holding the card down stops the list from scrolling.
 */
#include "game/cards/widgets/character_card_item_ui.h"
#include "engine/core/time.h"
#include "engine/input/pointer.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/cards/widgets/member_card_attribute_value_control.h"
#include "game/cards/widgets/widget_helpers.h"
#include "game/common/records/pictorial_book_records.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_item.h"
#include <algorithm>

namespace game {

DESCRIBE(CharacterCardItemUI, BaseCharacterCardUI, FIELD(_goSlider, "Card_Slider", Optional),
         FIELD(_expSlider, "Card_Slider/Slider", Optional), FIELD(_expValue, "Card_Slider/Text", Optional),
         FIELD(_textMax, "Card_Slider/MAX", Optional), FIELD(exchangeDim, "Card/CardSelect/Dim", Optional),
         FIELD(minusButton, "Card/CardSelect/Count/minus", Optional), FIELD(_goMinus));

constexpr double ListLockSeconds = 1;

void CharacterCardItemUI::Init() {
    hold.Stop(); // A recycled widget shows another card than the one that is still held.
    if (IsInit) return;
    // The base method sets IsInit, so the wiring below happens once per widget.
    BaseCharacterCardUI::Init();
    HideCardExpGauge();
    _grayImage = ActiveParts<Image>(GetObject());
    _statPanel = ActiveParts<MemberCardAttributeValueControl>(GetObject());
    // Callback and data are read at the moment of the click, so a later SetData takes effect
    // without binding the button again.
    if (Ref<Button> button = GetObject().Get<Button>()) button->Bind(this, [this] { _onClick(_callbackData); });
    ExChangeCount.BindChanges(this, &Self::ShowExchangeCount);
}

void CharacterCardItemUI::SetData(Ref<CMemberCardItem> card, CardClickCallback onClick) {
    BaseCharacterCardUI::SetData(card, onClick);
    // Without data for the representative stage, the previous picture stays.
    if (auto stage = RepresentativeOf(*card)) SetCardFrame(*stage, false);
    // The badges read _tData, which the base method has just stored.
    ShowAbilityBadges();
}

void CharacterCardItemUI::SetData(long cardId, int level, bool isNew, CardClickCallback onClick) {
    SetCardInfo(cardId);
    SetNewIcon(isNew);
    SetLevelObject(level > 0);
    SetLevelText(level);
    _onClick = onClick;
    _callbackData = {.Widget = this, .CardId = cardId};
    ShowAbilityBadges();
}

void CharacterCardItemUI::SetData(std::shared_ptr<const PictorialBook::CollectionData> entry, bool isNew, int currentNumber, int maxNumber,
                                  CardClickCallback onClick) {
    // An unknown card leaves the widget as it was, including its callback.
    if (!CItemManager::GetMemberCardData(entry->ItemIndex)) return;
    ChangeColor(!entry->isActive);
    SetData(entry->ItemIndex, 0, isNew, onClick);
    // These members are added last, because the call above replaces the whole of _callbackData.
    _callbackData.Entry = entry;
    _callbackData.CurrentNumber = currentNumber;
    _callbackData.MaxNumber = maxNumber;
}

void CharacterCardItemUI::SetMakingData(long cardId, CardClickCallback onClick) {
    SetData(cardId, 0, false, onClick);
    Ref<CMemberCardItem> owned = CInventoryManager::GetMemberCard(cardId);
    // An owned card with status 0 is drawn as the card named by its EvCard. Only the picture, name
    // and stars change: a click still reports the id that was passed in.
    if (owned && owned->status == 0) SetCardInfo(owned->GetMemberCardItemAttr()->EvCard);
}

void CharacterCardItemUI::SetCardInfo(long cardId) {
    if (auto attr = CItemManager::GetMemberCardData(cardId)) SetCardFrame(*attr, false);
}

// The badges show the two highest abilities. Of equal ones, the lower index comes first.
void CharacterCardItemUI::ShowAbilityBadges() {
    constexpr size_t BadgeCount = 2;
    if (!_tData) return;
    // This has to be a copy, since each ability found is overwritten with -1 to let the next
    // highest win. With 30, 50, 50 the first badge gets index 1 and the second gets index 2, both
    // with the value 50.
    Abilities abilities = _tData->CurAbility;
    for (size_t badge = 0; badge < std::min(BadgeCount, _statPanel.size()); ++badge) {
        auto highest = std::ranges::max_element(abilities);
        _statPanel[badge]->SetValue(int(highest - abilities.begin()), *highest);
        *highest = -1;
    }
}

// Looks.

void CharacterCardItemUI::ChangeColor(bool grey) {
    // The cover lies over the card only while it is grey.
    SetActiveIfPresent(_imageCover, grey);
    // A button takes the grey off its target whenever it is pressed.
    if (Ref<Button> button = GetObject().Get<Button>()) button->target = grey ? Ref<Image>() : _image;
    for (Ref<Image> image : _grayImage) {
        const std::string& name = image->GetObject().GetName();
        // Shadow and cover keep their own colours. Passing false sets every collected image back
        // to 0, so a recycled widget loses its grey look.
        image->SetGrey(grey && name != "Shadow" && name != "Cover" ? 1 : 0);
    }
}

void CharacterCardItemUI::SetCardCover(bool on) { SetActiveIfPresent(_goCover, on); }

void CharacterCardItemUI::SetCardCoverAndLevelObj(bool on) {
    SetCardCover(on);
    SetLevelObject(!on);
}

void CharacterCardItemUI::SetStarEffect(bool on) { SetActiveIfPresent(_goEfx, on); }

// The gauge.

void CharacterCardItemUI::HideCardExpGauge() { SetActiveIfPresent(_goSlider, false); }

void CharacterCardItemUI::SetCardExpGauge(long exp, long expMax) {
    // A placeholder has no experience to show, so the gauge disappears.
    if (!_tData || _tData->ItemCount < 1) return HideCardExpGauge();
    bool isAtLimit = expMax <= 0 || _tData->CurLv >= _tData->GetMemberCardItemAttr()->LvLimit;
    // At the limit the gauge is drawn empty with the MAX label, and the maximum of 1 replaces an
    // expMax that may be 0. A card at level 40 with a limit of 40 takes this path whatever its
    // experience is.
    if (isAtLimit) ShowGauge(true, 0, 1);
    else ShowGauge(false, exp, expMax);
}

void CharacterCardItemUI::SetCardPiceGauge(int current, int needed) { ShowGauge(false, current, needed); }

void CharacterCardItemUI::ShowGauge(bool isAtLimit, long value, long maximum) {
    if (!_goSlider) return;
    _goSlider->SetActive(true);
    SetGauge(*_expSlider, value, maximum);
    _textMax->SetActive(isAtLimit);
    _expValue->SetActive(!isAtLimit);
    // The text is written even while it is hidden behind the MAX label, so it is right for the
    // values given whenever it is shown.
    _expValue->SetText(Format("{0} / {1}", CountTexts::GetThousandCommaText(value), CountTexts::GetThousandCommaText(maximum)));
}

// The exchange counter.

int CharacterCardItemUI::MaxExchangeCount() const { return _tData ? _tData->SpareCount() : 0; }

void CharacterCardItemUI::InitExchange(ValueCallback<int> onMinus, bool isSelected, int count) {
    // Only the first callback that is not empty is kept; later calls cannot replace it.
    if (!_actMinus) _actMinus = onMinus;
    if (!IsInitExchage) WireExchange();
    // The count is set before the counter opens, because OpenExchange(true) draws the value it
    // finds. A selected card with a count of 0 therefore ends with its counter hidden.
    ExChangeCount = isSelected ? count : 0;
    if (isSelected) OpenExchange(true);
}

void CharacterCardItemUI::WireExchange() {
    IsInitExchage = true;
    // A press on the minus button bubbles up to these events, too.
    Ref<PointerEvents> pointer = GetObject().GetOrAdd<PointerEvents>();
    // The routine is kept in hold so that releasing the card, or Init on a recycled widget, can
    // stop it before the second is over.
    pointer->down.Bind(this, [this] { hold = LockListWhileHeld(); });
    pointer->up.Bind(this, &Self::EndHold);
    if (_goMinus || !minusButton) return;
    minusButton->Bind(this, &Self::ExchangeRemove);
    // A tap removes one copy, and holding the button calls the same method.
    minusButton->BindHold(this, &Self::ExchangeRemove);
}

// A finger that has rested on the card to count copies no longer scrolls the list.
Async<> CharacterCardItemUI::LockListWhileHeld() {
    co_await RealSeconds(ListLockSeconds);
    // Reached only if the hold lasted the full time; a shorter press leaves scrolling alone.
    GetObject().Get<PointerEvents>()->dragsAlone = true;
}

void CharacterCardItemUI::EndHold() {
    // The routine is stopped before the flag is reset, so it cannot set the flag again after the
    // finger is lifted.
    hold.Stop();
    GetObject().Get<PointerEvents>()->dragsAlone = false;
}

void CharacterCardItemUI::OpenExchange(bool isInitial) {
    SetActiveIfPresent(_goSelectCard, true);
    // With 3 spare copies, a count of 2 becomes 3 and further calls leave it at 3.
    if (!isInitial && ExChangeCount < MaxExchangeCount()) ExChangeCount += 1;
    // A recycled widget may keep its count while its card changes, so the counter is always redrawn.
    ShowExchangeCount();
}

void CharacterCardItemUI::ExchangeRemove() {
    ExChangeCount = std::max(ExChangeCount - 1, 0);
    // The callback also runs when the count was already 0, and then reports 0 again.
    _actMinus(ExChangeCount);
}

void CharacterCardItemUI::ShowExchangeCount() {
    int count = ExChangeCount;
    if (_cardSelectCount) _cardSelectCount->SetText(Format("{0}/{1}", count, MaxExchangeCount()));
    // The dim marks that no further copy can be added. The maximum may be negative, so this
    // compares with >= rather than testing for equality.
    SetActiveIfPresent(exchangeDim, count >= MaxExchangeCount());
    // Reaching 0 closes the counter, so taking away the last copy also removes the selection mark.
    if (count < 1) SetActiveIfPresent(_goSelectCard, false);
}

} // namespace game
