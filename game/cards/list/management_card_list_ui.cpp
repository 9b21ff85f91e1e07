/*
 * Shows one member's cards as a scrolling list that can be narrowed to a kind, sorted by an
 * ability and tapped for details. The member tab, the kind and the ability flags are the shared
 * state; SetData fetches and sorts the cards by them, and the list view then asks CardRowAt for
 * its rows. Initialize has to run first, because it binds the row builders and picks the first
 * kind. A tap on a card opens the detail view, or in exchange mode adds to the selection that the
 * widgets are redrawn from.
 */
#include "game/cards/list/management_card_list_ui.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/list/card_order.h"
#include "game/cards/list/ui_sort_button.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/cards/widgets/member_card_tab.h"
#include "game/data/resources/strings.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/ui/widgets/tab_controller.h"

namespace game {

using Cards = CardManagementManager;

// The optional fields belong to the exchange mode and may be null, so code that uses them has to
// check. The menu box is bound twice, once as the object to show and hide and once for the buttons
// in it.
DESCRIBE(ManagementCardListUI, Component, FIELD(countText, "Bottom/info/CountArea/Count"), FIELD(memberName, "Bottom/info/Name"),
         FIELD(memberTabs, "Top/CategoryScroll"), FIELD(cardRows, "Bottom/ScrollView"), FIELD(abilityTabs, "Bottom/Tab/TabArea"),
         FIELD(menuBox, "Bottom/info/Card/Box"), FIELD(_uiSortBtn, "Bottom/info/Card/Box"),
         FIELD(menuButton, "Bottom/info/Card/SelectedMenu"), FIELD(menuCloseIcon, "Bottom/info/Card/SelectedMenu/Close"),
         FIELD(menuOpenIcon, "Bottom/info/Card/SelectedMenu/Open"), FIELD(menuRedDot, "Bottom/info/Card/SelectedMenu/IconNew"),
         FIELD(menuText, "Bottom/info/Card/SelectedMenu/Text"), FIELD(emptyNotice, "Bottom/EmptyList"),
         FIELD(emptyText, "Bottom/EmptyList/Text"), FIELD(exchangeButton, "Btn_Exchange/ExchangeAll", Optional),
         FIELD(cancelButton, "ButtonArea/Btn_Close", Optional), FIELD(selectAllButton, "ButtonArea/SelectAll", Optional),
         FIELD(selectAllText, "ButtonArea/SelectAll/Text", Optional), FIELD(okButton, "ButtonArea/Ok", Optional),
         FIELD(okOffLook, "ButtonArea/Ok/Off", Optional));

constexpr int MemberTabCount = 8;
// Half a row: a row that begins this far above the middle of the list is centred.
constexpr float HalfRowHeight = 270;

// The labels of the list kinds, by SortType.
constexpr const char* DropOptionStringKey[] = {
    "Card_UI_02",       "Card_BTN_009", "Card_UI_BTN_Filter_Make1", "Card_UI_BTN_Filter_Evolution", "Card_UI_BTN_Filter_Exchange",
    "Common_PhotoAlbum"};

// Returns null for the kind that keeps the previous notice.
static const char* EmptyNoticeKey(SortType kind) {
    switch (kind) {
        case SortType::HaveCard:
        case SortType::Photoalbum: return "Card_Info_NotHave";
        case SortType::MakeCard: return "Card_Info_NotHave_Make_Available";
        case SortType::EvoCard: return "Card_Info_NotHave_Evolution_Available";
        case SortType::ExChangeCard: return "Card_Info_NotHave_Exchange_Available";
        default: return nullptr;
    }
}

// Returns how many cards a list of this kind could hold.
static int TotalOf(SortType kind, MEMBER_TYPE member) {
    // This is the number after the slash in the count text. The kinds without a case of their own
    // share the card count of the item manager.
    switch (kind) {
        case SortType::MakeCard: return Cards::GetAllMakeCardCount(member);
        case SortType::EvoCard: return Cards::GetAllEvoCardCount(member);
        case SortType::Photoalbum: return int(Cards::GetMemberCardListByPhotoalbumAll(member).size());
        default: return CItemManager::GetCardStackCount(member);
    }
}

void ManagementCardListUI::Initialize() {
    countText->SetText("");
    memberName->SetText("");
    memberTabs->Bind(this, &Self::MemberTabAt);
    memberTabs->SetCount(MemberTabCount);
    cardRows->Bind(this, &Self::CardRowAt);
    InitSortMenu();
    emptyNotice->SetActive(false);
    InitExchangeMode();

    // Tab 0 stands for all abilities, so the ability names start at tab 1, and OnAbilityTab
    // subtracts 1 again.
    std::vector<std::string> tabNames = {"QUELTSTORY_BTN_006"};
    tabNames.insert(tabNames.end(), std::begin(CSysDefines::ABILITY_NAME_KEY), std::end(CSysDefines::ABILITY_NAME_KEY));
    abilityTabs->SetTabName(tabNames);
    abilityTabs->SelectTab(0);
    // The handler is bound after the first tab has been selected, so that selection does not reach
    // OnAbilityTab before a member is known.
    abilityTabs->SelectedTabIndex.BindChanges(this, &Self::OnAbilityTab);
}

// The list is replaced and not emptied, because the detail view was handed the old one. Without
// the reset of the member, OnBtnSelectMember would take the next opening with the same member for
// a repeated tap and load nothing.
void ManagementCardListUI::Release() {
    memberTabs->Reset();
    cardRows->Reset();
    _itemDataList = std::make_shared<CardList>();
    _eMemberType = MEMBER_TYPE::MEMBER_NONE;
}

// Opening.

void ManagementCardListUI::OpenUI(MEMBER_TYPE memberType) {
    // If this member is already selected, OnBtnSelectMember returns at once, and the list comes
    // back as it was left.
    SetActive(true);
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ShowContentTitle("Common_Card_Management");
    OnBtnSelectMember(memberType);
}

// The index counts rows, not cards. The member stays the same, so the cards are not fetched again.
// In a list 1000 high the row begins at 500 - 270 = 230, which puts its middle at 500.
void ManagementCardListUI::OpenUI(int nIndex) {
    memberTabs->Refresh();
    OpenUI(_eMemberType);
    cardRows->MoveTo(nIndex, cardRows->GetObject().GetSize().y / 2 - HalfRowHeight);
}

void ManagementCardListUI::OpenCardInfo(Ref<CMemberCardItem> cardData, bool gotoMakeUI, SortType sort) {
    Ref<ManagementCardInfoUI> detail = ManagementCardInfoUI::Instance();
    // The kind is set before the detail view opens, so that it is already in place during the
    // opening.
    detail->CurrentSortType = sort;
    detail->OpenUI(cardData, gotoMakeUI);
    detail->SetCardList(_itemDataList);
    SetSortMenuOpen(false);
    SetActive(false);
}

void ManagementCardListUI::OpenSkipTutorial() {
    if (!_itemDataList->empty()) OpenCardInfo(_itemDataList->front(), false, _eSortType);
}

// Returns null while no row is shown.
Ref<CharacterCardItemUI> ManagementCardListUI::GetTutorialCard() const {
    Ref<Object> row = cardRows->ShownRow(cardRows->FirstShown());
    return row ? row->InChildren<CharacterCardItemUI>() : nullptr;
}

// The list.

void ManagementCardListUI::RefreshUI() {
    // This redraws the cards that are already held; fetching and sorting them anew is the work of
    // SetData.
    memberTabs->Refresh();
    cardRows->Refresh();
    SetTapRedDot(_eMemberType);
}

void ManagementCardListUI::SetData(MEMBER_TYPE memberType) {
    SetTapRedDot(memberType);
    std::optional<CardList> cards = Cards::GetMemberCard(_eSortType, memberType);
    // Without a result the old list stays on screen, and only the red dots have been updated.
    if (!cards) return;
    SortCards(*cards, param_onoff);
    // A new list is made for each fetch, so one that was handed to the detail view keeps its cards
    // and their order.
    _itemDataList = std::make_shared<CardList>(std::move(*cards));

    // The exchange buttons cover the end of the list, so an empty row follows the cards.
    bool isExchangeKind = _eSortType == SortType::ExChangeCard;
    cardRows->SetCount(ItemDataListPage() + (isExchangeKind ? 1 : 0));
    cardRows->MoveTo(0);
    SetCountText(memberType);
    ShowEmptyNotice();
    // This ends the mode before ShowExchangeButton reads it. The list of all spare copies is built
    // last, from the cards that have just been stored.
    if (!isExchangeKind) IsExchanging = false;
    ShowExchangeButton();
    RebuildExchangeAllList();
}

void ManagementCardListUI::SetCountText(MEMBER_TYPE member) {
    // With 12 cards in the list out of a possible 80, the text is 12/80.
    countText->SetText(Format("{0}/{1}", _itemDataList->size(), TotalOf(_eSortType, member)));
    memberName->SetText(CMemberManager::ConvertToMemberName(member));
}

void ManagementCardListUI::ShowEmptyNotice() {
    emptyNotice->SetActive(_itemDataList->empty());
    if (const char* key = EmptyNoticeKey(_eSortType)) emptyText->SetText(GetString(key));
}

Component* ManagementCardListUI::CardRowAt(int row) {
    if (row >= ItemDataListPage()) return cardRows->Take("Empty");
    Component* container = cardRows->Take("New_CardListContainer");
    // If CardsPerRow is 4, row 2 begins at card 8. The last row may run past the end of the list,
    // so its surplus widgets are hidden. Every widget is switched on or off explicitly, as it may
    // have shown another row before.
    size_t position = size_t(row) * CardsPerRow;
    for (Ref<CharacterCardItemUI> widget : container->GetObject().AllInChildren<CharacterCardItemUI>(true)) {
        bool hasCard = position < _itemDataList->size() && (*_itemDataList)[position];
        widget->SetActive(hasCard);
        if (hasCard) ShowCard(*widget, (*_itemDataList)[position]);
        ++position;
    }
    return container;
}

void ManagementCardListUI::ShowCard(CharacterCardItemUI& widget, Ref<CMemberCardItem> card) {
    long id = card->GetItemID();
    widget.Init();
    widget.SetData(card, {this, &Self::OnClickCard});
    widget.SetRedDotIcon(true);
    widget.SetCardCount(card->ItemCount);
    widget.GetObject().Get<Button>()->BindHold(&widget, &CharacterCardItemUI::OnClickLongPress);
    ShowGauge(widget, *card);

    // The selection is kept here and not in the widgets, so it survives scrolling: a widget that
    // gets a selected card starts with the stored count, any other with 0.
    auto selected = _exchangeCardList.find(id);
    bool isSelected = selected != _exchangeCardList.end();
    // The handler holds the widget and not the card, so a lowered count goes to the card that the
    // widget shows at that moment.
    auto onMinus = [this, source = Ref(&widget)](int count) { OnExchangeCountLowered(*source, count); };
    widget.InitExchange({this, onMinus}, isSelected, isSelected ? selected->second._Cnt : 0);

    auto attr = card->GetMemberCardItemAttr();
    widget.EnablePhotoalbumIcon(Cards::IsUsedByPhotoAlbum(id));
    // The icon needs all three: a grade of at least MAX_GRADE_STAR, a card that is not an Evo2
    // card itself, and an Evo2 card found for its id.
    widget.EnableEvo2Icon(attr->Grade >= CSysDefines::MAX_GRADE_STAR && !attr->IsEvo2Card() && Cards::FindEv2Card(id));
}

// In the list of cards to make, the gauge shows pieces: 30 in the inventory for a recipe of 50
// gives 30 of 50. An evolved card with an earlier stage uses the recipe of that stage. Without a
// recipe the gauge and the colour are left alone. In the other lists the gauge shows experience,
// or is hidden for the exchange, and the level appears only on owned cards.
void ManagementCardListUI::ShowGauge(CharacterCardItemUI& widget, const CMemberCardItem& card) {
    bool isOwned = card.ItemCount >= 1;
    if (_eSortType == SortType::MakeCard) {
        bool usesEarlierStage = card.GetMemberCardItemAttr()->IsEvoCard() && card.before != 0;
        const tCardMaking* recipe = Cards::GetMakingCardData(usesEarlierStage ? card.before : card.GetItemID());
        if (!recipe) return;
        widget.SetCardPiceGauge(CInventoryManager::GetItemStackCount(ITEM_TYPE::NORMAL_ITEM, recipe->Piece), recipe->Piece_vol);
    } else {
        if (_eSortType == SortType::ExChangeCard) widget.HideCardExpGauge();
        else widget.SetCardExpGauge(card.CurExp, card.MaxExp);
        widget.SetLevelObject(isOwned);
    }
    widget.ChangeColor(!isOwned);
}

void ManagementCardListUI::OnClickCard(CardClick click) {
    // The cast relies on ShowCard, which passes this callback to widgets of that type. Outside the
    // exchange mode, a tap that arrives after the list has been hidden is dropped.
    if (IsExchanging) AddExchangeCopy(static_cast<CharacterCardItemUI&>(*click.Widget));
    else if (GetObject().IsActive()) OpenCardInfo(click.Card, false, _eSortType);
}

// The member tabs and the ability tabs.

Component* ManagementCardListUI::MemberTabAt(int index) {
    auto* tab = memberTabs->Take<MemberCardTab>("CardManagementTab");
    tab->Init();
    tab->SetData(index, _eMemberType, {this, &Self::OnBtnSelectMember}, false);
    return tab;
}

void ManagementCardListUI::OnBtnSelectMember(MEMBER_TYPE member) {
    if (member == _eMemberType) return;
    bool isFirstSelection = _eMemberType == MEMBER_TYPE::MEMBER_NONE;
    // The member is stored before the tabs are redrawn, because MemberTabAt reads it to mark the
    // selected one. The loop below reaches only the tabs on screen; the others get their mark when
    // they are built.
    _eMemberType = member;
    // The tabs were first drawn before the cards had been refreshed, so their red dots may be out of date.
    if (isFirstSelection) memberTabs->Refresh();
    for (Ref<Object> tab : memberTabs->ShownRows()) tab->Get<MemberCardTab>()->SetActive(member);
    SetData(member);
    abilityTabs->SelectTab(0);
    // Copies picked for one member must not carry over to the next, and ending the mode clears
    // them.
    IsExchanging = false;
}

// Tab 3 sets only flag 2, so the cards are sorted by that one ability first. Before a member is
// chosen the flags are just kept for the first SetData.
void ManagementCardListUI::OnAbilityTab(int tab) {
    param_onoff = tab == 0 ? AllAbilities : Abilities{};
    if (tab > 0) param_onoff.at(tab - 1) = 1;
    if (_eMemberType != MEMBER_TYPE::MEMBER_NONE) SetDataUpdate();
}

// The menu of list kinds.

void ManagementCardListUI::InitSortMenu() {
    // Every kind below E_MAX needs both a label and a button at its own index, since the kind is
    // used as the index into each.
    for (int index = 0; index < int(SortType::E_MAX); ++index)
        _uiSortBtn.at(index)->InitUI(index, DropOptionStringKey[index], {this, &Self::OnBtnSortButton});
    SetSortMenuOpen(false);
    menuRedDot->SetActive(false);
    _eSortType = SortType::HaveCard;
    _uiSortBtn.front()->SetCheckIcon(true);
    menuText->SetText(_uiSortBtn.front()->StringValue());
    menuButton->Bind(this, [this] { SetSortMenuOpen(!menuBox->IsActiveSelf()); });
}

void ManagementCardListUI::SetSortMenuOpen(bool open) {
    menuBox->SetActive(open);
    menuOpenIcon->SetActive(open);
    menuCloseIcon->SetActive(!open);
}

// The state is read before the menu closes, so the caller learns whether there was anything to
// close.
bool ManagementCardListUI::CloseSortMenu() {
    bool wasOpen = menuBox->IsActive();
    SetSortMenuOpen(false);
    return wasOpen;
}

void ManagementCardListUI::OnBtnSortButton(int index) {
    SetSortMenuOpen(false);
    if (SortType(index) == _eSortType) return;
    // The old kind is still needed here to find the button that loses its check mark, so it is
    // overwritten only afterwards.
    _uiSortBtn[int(_eSortType)]->SetCheckIcon(false);
    _eSortType = SortType(index);
    menuText->SetText(_uiSortBtn[index]->StringValue());
    SetDataUpdate();
}

void ManagementCardListUI::SetTapRedDot(MEMBER_TYPE member) {
    bool canMake = !Cards::GetMemberCardListByCanMake(member, true).empty();
    bool canEvolve = !Cards::GetMemberCardListByCanEvolution(member).empty();
    bool canExchange = !Cards::GetMemberCardListByCanExChange(member).empty();
    _uiSortBtn[int(SortType::MakeCard)]->SetRedDot(canMake);
    _uiSortBtn[int(SortType::EvoCard)]->SetRedDot(canEvolve);
    _uiSortBtn[int(SortType::ExChangeCard)]->SetRedDot(canExchange);
    // In the two overview lists the menu's dot stands for all three actions; elsewhere it repeats
    // the dot of the current kind. While cards to make are listed, a possible evolution alone does
    // not light it. The buttons' dots must be set first, as they are read back here.
    bool isOverview = _eSortType == SortType::HaveCard || _eSortType == SortType::AllCard;
    menuRedDot->SetActive(isOverview ? canMake || canEvolve || canExchange : _uiSortBtn[int(_eSortType)]->IsRedDot());
}

} // namespace game
