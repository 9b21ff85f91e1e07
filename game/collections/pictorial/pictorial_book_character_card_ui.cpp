/*
 * Joins the member selection, the count bar, the grid and the detail view into one page. Choosing
 * a member fills the grid and the bar, and tapping an owned card swaps the grid for the detail
 * view. The back event is shared through the canvas manager, and whichever view is in front must
 * own it.
 */
#include "game/collections/pictorial/pictorial_book_character_card_ui.h"
#include "engine/core/describe.h"
#include "game/collections/challenges/collections_canvas_manager.h"
#include "game/collections/collection_widgets.h"
#include "game/collections/pictorial/pictorial_book_character_card_list_ui.h"
#include "game/collections/pictorial/pictorial_book_collect_info_ui.h"
#include "game/collections/pictorial/pictorial_book_detail_card_ui.h"
#include "game/collections/pictorial/pictorial_book_select_member_ui.h"
#include "game/collections/pictorial/pictorial_book_ui.h"
#include "game/player/items/item_manager.h"

namespace game {

DESCRIBE(PictorialBookCharacterCardUI, Component, FIELD(_csCollectInfo, "00_CollectInfo"), FIELD(_csCardList, "01_CardList"),
         FIELD(_csDetailCard, "02_DetailCard"));

void PictorialBookCharacterCardUI::Initialize(Ref<PictorialBookSelectMemberUI> selection) {
    memberSelection = selection;
    _csCollectInfo->Initialize();
    _csCardList->Initialize({this, &Self::Open_DetaillCard});
    _csDetailCard->Initialize({this, &Self::Close_DetailCard});
}

void PictorialBookCharacterCardUI::Open() {
    SetActive(true);
    // Closing runs Close_DetailCard, which also sets the page's back event and shows the grid, so
    // this matters even when no card was open.
    _csDetailCard->Close();
    memberSelection->Open(COLLECTION_CATEGORY::CHARACTER_CARD, {this, &Self::Open_CardList});
}

void PictorialBookCharacterCardUI::Open_CardList(std::shared_ptr<MemberCollectData> member) {
    _csCardList->Open();
    _csCardList->SetData(member);
    _csCollectInfo->Open(member->memberType);
    _csCollectInfo->SetCountInfo({member->CollectedCount(), int(member->dataList.size())});
}

void PictorialBookCharacterCardUI::Open_DetaillCard(CardClick click) {
    // A card the player lacks has no detail view. The popup opens instead, provided the card's
    // data is known.
    if (!click.Entry->isActive) {
        if (CItemManager::GetMemberCardData(click.Entry->ItemIndex)) ShowWhereToGetCard(click.Entry->ItemIndex);
        return;
    }
    _csCardList->Close();
    // Open comes before SetData, since it resets the bars and takes over the back event.
    _csDetailCard->Open();
    _csDetailCard->SetData(*click.Entry, click.CurrentNumber, click.MaxNumber);
}

void PictorialBookCharacterCardUI::Close_DetailCard() {
    // The detail view had pointed the back event at its own Close, so it is handed back to the
    // page.
    CCollectionsCanvasManager::Instance()->_BackEvent = {this, &Self::ActionBackEvent};
    _csCardList->Open();
}

void PictorialBookCharacterCardUI::ActionBackEvent() {
    // Leaving does not go through SetData, so the seen marks are made here.
    _csCardList->UpdateReadCard();
    PictorialBookUI::Instance()->OpenMenu_MainSelect();
}

void PictorialBookCharacterCardUI::Release() { _csCardList->Release(); }

} // namespace game
