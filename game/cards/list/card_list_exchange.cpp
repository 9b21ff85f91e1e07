// The card list's exchange mode, in which a tap picks a spare copy.
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/cards/list/management_card_list_ui.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/data/resources/strings.h"
#include "game/ui/openers/card_popups.h"

namespace game {

void ManagementCardListUI::InitExchangeMode() {
    // An empty list cannot enter the mode. Each button is checked first because the layout may
    // lack it.
    if (exchangeButton) exchangeButton->Bind(this, [this] { IsExchanging = !_itemDataList->empty(); });
    if (cancelButton) cancelButton->Bind(this, [this] { IsExchanging = false; });
    if (selectAllButton) selectAllButton->Bind(this, &Self::ToggleExchangeAll);
    if (okButton)
        okButton->Bind(this, [this] {
            if (!_exchangeCardList.empty()) CardPopups::ShowPopupCardExchange(_exchangeCardList);
        });
    IsExchanging = false;
    IsExchanging.Bind(this, &Self::OnExchangingChanged);
    ExchangeAll.Bind(this, [this](bool isAll) {
        if (selectAllText) selectAllText->SetText(GetString(isAll ? "Card_Exchange_Select_All_Cancel" : "Card_Exchange_Select_All"));
    });
}

// Leaving the mode throws the selection away, so the next round begins empty. The redraw must come
// after the clearing, since ShowCard takes each widget's count from the selection.
void ManagementCardListUI::OnExchangingChanged(bool isExchanging) {
    ShowExchangeButton();
    for (Ref<Button> button : {cancelButton, selectAllButton, okButton}) SetActiveIfPresent(button, isExchanging);
    if (isExchanging) return;
    ExchangeAll = false;
    _exchangeCardList.clear();
    if (cardRows->IsSetUp()) cardRows->Refresh();
}

// The selection is a plain container that tells nobody of its changes, so the look of the OK
// button is brought up to date every frame.
void ManagementCardListUI::OnFrame() {
    if (IsExchanging) SetActiveIfPresent(okOffLook, _exchangeCardList.empty());
}

void ManagementCardListUI::ShowExchangeButton() {
    if (!exchangeButton) return;
    exchangeButton->GetObject().Parent().SetActive(true);
    exchangeButton->SetActive(_eSortType == SortType::ExChangeCard && !IsExchanging && !_itemDataList->empty());
}

// It starts empty each time, or "select all" would give up cards of an earlier list unseen.
void ManagementCardListUI::RebuildExchangeAllList() {
    _exchangeCardAllList.clear();
    for (const Ref<CMemberCardItem>& card : *_itemDataList)
        if (card->SpareCount() > 0) _exchangeCardAllList[card->GetItemID()] = {card->SpareCount(), card};
    CheckAllExchangeState();
}

// The entry is replaced with the widget's whole count, not added to: a widget at 3 makes the entry
// 3, whatever it held before.
void ManagementCardListUI::AddExchangeCopy(CharacterCardItemUI& widget) {
    widget.OpenExchange(false);
    Ref<CMemberCardItem> card = widget.GetData();
    if (widget.ExChangeCount > 0) _exchangeCardList[card->GetItemID()] = {widget.ExChangeCount, card};
    CheckAllExchangeState();
}

void ManagementCardListUI::OnExchangeCountLowered(const CharacterCardItemUI& widget, int count) {
    auto selected = _exchangeCardList.find(widget.GetData()->GetItemID());
    if (selected == _exchangeCardList.end()) return;
    // At 0 the card leaves the selection, and the flag is cleared here because
    // CheckAllExchangeState returns early on a missing card.
    if (count < 1) {
        _exchangeCardList.erase(selected);
        ExchangeAll = false;
    } else {
        selected->second._Cnt = count;
    }
    CheckAllExchangeState();
}

void ManagementCardListUI::ToggleExchangeAll() {
    ExchangeAll = !ExchangeAll;
    // The full selection is copied, so lowering a count later leaves the full list as it was. The
    // refresh then passes the counts to the widgets.
    _exchangeCardList = ExchangeAll ? _exchangeCardAllList : ExchangeSelection();
    cardRows->Refresh();
}

// A card that is not selected at all leaves the flag alone: whatever deselects a card clears the flag itself.
void ManagementCardListUI::CheckAllExchangeState() {
    // Having nothing to exchange does not count as all selected. With full counts of 2 and 1, a
    // selection of 2 and 1 sets the flag, while 1 and 1 clears it at the first card.
    bool isAll = !_exchangeCardAllList.empty();
    for (const auto& [id, full] : _exchangeCardAllList) {
        auto selected = _exchangeCardList.find(id);
        if (selected == _exchangeCardList.end()) return;
        isAll = selected->second._Cnt == full._Cnt;
        if (!isAll) break;
    }
    ExchangeAll = isAll;
}

} // namespace game
