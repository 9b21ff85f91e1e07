/*
 * Collects the listed cards with their owned stages, shows them page by page in a fixed set of
 * reused slots, and hands a pick to the full-screen popup. Init makes the slots, builds the card
 * list, finds the page of the shown card and binds Page to ShowPage. After that, turning a page
 * assigns Page, which refills the slots through the binding, and updates the arrows.
 */
#include "game/cards/fullscreen/popup_card_all.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/cards/fullscreen/popup_card_big_screen.h"
#include "game/cards/fullscreen/slot_profile.h"
#include "game/cards/list/management_card_list_ui.h"
#include "game/data/resources/strings.h"
#include "game/player/items/inventory_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/shown_popup.h"
#include <algorithm>

namespace game {

const POPUP_TYPE PopupCardAll::Kind = POPUP_TYPE::CARD_ALLVIEW;
DESCRIBE(PopupCardAll, Popup, FIELD(ROW), FIELD(COL), FIELD(BtnClose, "Box/Title/CancelBtn"), FIELD(BtnLeft, "Box/PageTurn/Left"),
         FIELD(BtnRight, "Box/PageTurn/right"), FIELD(TextCnt, "Box/PageTurn/Count"), FIELD(PageTurn, "Box/PageTurn"),
         FIELD(_ObjSlotCard, "Box/Content/Slot_CardAll"));

// Appends the owned stages of a listed card, the base stage first.
static void AppendStages(CardList& cards, long listedId) {
    Ref<CMemberCardItem> card = CInventoryManager::GetMemberCard(listedId);
    if (!card) return;
    if (card->GetMemberCardItemAttr()->IsEvoCard()) {
        // The card may have evolved once more since it was listed.
        Ref<CMemberCardItem> later = CInventoryManager::GetMemberCard(card->GetMemberCardItemAttr()->EvCard);
        // The later stage replaces the listed card only if it came from that very card, as its
        // before id shows.
        if (later && later->before == listedId && !(later == card)) card = later;
        Ref<CMemberCardItem> earlier = CInventoryManager::GetMemberCard(card->before);
        bool hasBaseBeforeIt = earlier && earlier->GetMemberCardItemAttr()->IsEv1Card();
        // For a third stage C made from B, which was made from A, earlier is B and base is A, so
        // the order is A, B, C. For a listed B, earlier is A and there is no further base.
        if (Ref<CMemberCardItem> base = hasBaseBeforeIt ? CInventoryManager::GetMemberCard(earlier->before) : nullptr)
            cards.push_back(base);
        if (earlier) cards.push_back(earlier);
    }
    cards.push_back(card);
}

void PopupCardAll::Init() {
    if (IsInit) return;
    IsInit = true;
    MakeSlots();
    _pop = ShownPopup<PopupCardBigScreen>();
    for (const Ref<CMemberCardItem>& listed : ManagementCardListUI::Instance()->GetItemDataList())
        if (listed) AppendStages(cards, listed->GetItemID());
    BtnClose->Bind(this, &Self::OnBackKeyPress);
    BtnLeft->Bind(this, [this] { TurnPage(-1); }, ShortRest);
    BtnRight->Bind(this, [this] { TurnPage(1); }, ShortRest);

    auto shown = std::ranges::find(cards, ShownCardId(), [](const Ref<CMemberCardItem>& card) { return card->GetItemID(); });
    // With 4 rows of 6, the card at index 30 is on page 30 / 24 + 1 = 2. A card that is not found
    // gives 0, which shows no page.
    Page = shown == cards.end() ? 0 : int(shown - cards.begin()) / PageSize() + 1;
    Page.Bind(this, &Self::ShowPage);
    FitToPages();
    SetButton();
}

void PopupCardAll::MakeSlots() {
    // The template only serves for copying and stays hidden; its copies are switched on and off as
    // a page is filled.
    _ObjSlotCard->SetActive(false);
    for (int index = 0; index < PageSize(); ++index) {
        Ref<Object> slot = ObjectHelpers::AddChild(&_ObjSlotCard->Parent(), _ObjSlotCard);
        slot->SetName(Format("{0:D2}", index));
        _listSlot.push_back(slot->Get<SlotProfile>());
    }
}

// Returns 0 when there is no popup beneath or it has no card yet.
long PopupCardAll::ShownCardId() const { return _pop && _pop->CurCardData() ? _pop->CurCardData()->GetItemID() : 0; }

void PopupCardAll::OnBackKeyPress() {
    // A page below 1 empties the page counter and leaves the slots alone.
    Page = -1;
    Close();
}

void PopupCardAll::TurnPage(int by) {
    // The lower limit also brings page 0 to page 1, whichever arrow is pressed. A step past the
    // last page changes nothing.
    int page = std::max(Page + by, 1);
    if (by < 0 || page <= MaxPage()) Page = page;
    SetButton();
}

// A single page is only as high as its cards, and cannot be turned.
void PopupCardAll::FitToPages() {
    if (MaxPage() > 1) return;
    Page = 1; // A card that is not listed, such as one from a link, would open an empty page.
    PageTurn->SetActive(false);
    _ObjSlotCard->Parent().GetOrAdd<LayoutElement>()->SetPreferred(-1);
}

void PopupCardAll::SetButton() {
    BtnLeft->SetActive(Page != 1);
    BtnRight->SetActive(Page < MaxPage());
}

void PopupCardAll::ShowPage(int page) {
    bool exists = page >= 1 && page <= MaxPage();
    TextCnt->SetText(exists ? GetStringFormat("Card_Album_Page_Number", page, MaxPage()) : "");
    if (exists) MakeProfileSlotItem(page);
}

void PopupCardAll::MakeProfileSlotItem(int page) {
    // Page 2 of 24 slots starts at index 24.
    size_t position = size_t(page - 1) * PageSize();
    for (Ref<SlotProfile> slot : _listSlot) {
        // The index advances only while cards are left, so the remaining slots of the last page
        // get null and are hidden.
        Ref<CMemberCardItem> card = position < cards.size() ? cards[position++] : nullptr;
        slot->SetActive(bool(card));
        if (!card) continue;
        slot->SetProfileImageSlot(*card, true);
        slot->SelectCallback = {this, &Self::OnPick};
        if (card->GetItemID() == ShownCardId()) slot->SelectProfile();
    }
}

void PopupCardAll::OnPick(long cardId) {
    if (_pop) {
        // The cover hides the change of card. SetData takes it off again if the id leads to no
        // owned card.
        _pop->SetWhiteDimActive(true);
        _pop->SetData(cardId);
    }
    Close();
}

} // namespace game
