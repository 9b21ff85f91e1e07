/*
 * Shows one member's cards as a recycled list of rows, three cards to a row. SetData stores the
 * member and refills the list, which then asks RowAt for each row it needs. The stored member also
 * tells which cards to mark as seen, so it must outlive the rows on screen.
 */
#include "game/collections/pictorial/pictorial_book_character_card_list_ui.h"
#include "engine/core/describe.h"
#include "engine/ui/list_view.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/collections/collection_widgets.h"
#include "game/player/items/item_manager.h"
#include "game/ui/widgets/list_item_container.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {
using CardGrid = PictorialBookCharacterCardListUI;

DESCRIBE(PictorialBookCharacterCardListUI, Component, FIELD(_DecoTop, "ScrollView/GradationImg"), FIELD(_loopListView, "ScrollView"));

constexpr int CardsPerRow = 3;

void CardGrid::Initialize(CardClickCallback onCardTapped) {
    onTapped = onCardTapped;
    _loopListView->Bind(this, &Self::RowAt);
}

void CardGrid::SetData(std::shared_ptr<MemberCollectData> member) {
    // Must come before the member is replaced, or the new cards would be marked instead of those
    // just viewed.
    UpdateReadCard();
    _collectData = member;
    SetListItemTotalCount();
}

void CardGrid::UpdateReadCard() {
    if (_collectData) PictorialBookManager::MarkSeen(*_collectData);
}

void CardGrid::SetListItemTotalCount() {
    // RowAt reads the member without a null check, so it relies on a null member counting as no
    // cards here.
    RefillFromStart(*_loopListView, RowsFor(_collectData ? int(_collectData->dataList.size()) : 0, CardsPerRow));
    _DecoTop->ToFront();
}

Component* CardGrid::RowAt(int row) {
    auto* container = _loopListView->Take<ListItemContainer>("ListItemContainer");
    const CollectionList& entries = _collectData->dataList;
    for (int column = 0; column < CardsPerRow; ++column) {
        // Row 2, column 1 gives index 7, the eighth card.
        int index = row * CardsPerRow + column;
        Ref<Object> slot = container->GetObject().Child(column);
        // A recycled widget cannot show an unknown card, and would keep its last one.
        bool isShown = index < int(entries.size()) && CItemManager::GetMemberCardData(entries[index]->ItemIndex);
        slot->SetActive(isShown);
        if (!isShown) continue;
        Ref<CharacterCardItemUI> card = slot->Get<CharacterCardItemUI>();
        card->Init();
        // The position passed on counts from 1, hence index + 1.
        card->SetData(entries[index], entries[index]->isNew, index + 1, int(entries.size()), onTapped);
    }
    return container;
}

void CardGrid::OnFrame() {
    if (_loopListView->FirstShown() >= 0) _DecoTop->SetActive(IsScrolledFromTop(*_loopListView));
}

void CardGrid::Release() {
    if (_loopListView->IsSetUp()) _loopListView->Reset();
    _collectData = nullptr;
}

} // namespace game
