/*
 * Shows the free cards of the given members and hands the confirmed one back through CloseFunc.
 * Init collects the cards once; a tab change then sorts the same list again and rebuilds its
 * widgets. Rebuilding drops the mark and disables the OK button, and marking a card enables it, so
 * Confirm runs with a card in SelectedCard.
 */
#include "game/story/missions/select/popup_mission_card_item_list.h"
#include "engine/ui/button.h"
#include "game/cards/widgets/base_character_card_ui.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/common/types/member_type.h"
#include "game/common/types/reward_type.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item.h"
#include "game/player/items/item_attr.h"
#include "game/player/items/member_card_item.h"
#include "game/story/current_play.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/widgets/mission_parameter_bars.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/select_item_control.h"
#include "game/ui/widgets/simple_scroll_script.h"

namespace game {

const POPUP_TYPE PopupMissionCardItemList::Kind = POPUP_TYPE::MEMBERCARD_SELECT_POPUP;
DESCRIBE(PopupMissionCardItemList, Popup, FIELD(TabList, "Box/Tabs"), FIELD(ParameterPanel, "Box/Parameters"),
         FIELD(MemberCard_ListPanel, "Box/List"), FIELD(CloseButton, "Box/CloseBtn"), FIELD(OkButton, "Box/Ok"));

std::vector<Ref<CMemberCardItem>> PopupMissionCardItemList::FreeCardsOf(const std::vector<MEMBER_TYPE>& members) {
    std::vector<Ref<CMemberCardItem>> cards;
    for (Ref<CItem> item : CInventoryManager::GetInventoryItems(ITEM_TYPE::MEMBER_CARD)) {
        Ref<CMemberCardItem> card = item->Casting<CMemberCardItem>();
        if (std::ranges::count(members, card->ItemAttr->MemberType) > 0 && !CurrentPlayState().IsSelected(card)) cards.push_back(card);
    }
    return cards;
}

void PopupMissionCardItemList::OnWake() {
    TabList->OnSelectFunc.Bind(this, &Self::SelectTab);
    // Closing this way leaves CloseFunc uncalled, so the opener's slot keeps what it had.
    CloseButton->Bind(this, [this] { Close(); });
    OkButton->Bind(this, &Self::Confirm);
}

void PopupMissionCardItemList::Confirm() {
    // The owner gets the card before the popup begins to close.
    CloseFunc(SelectedCard);
    Close(FirstButton);
}

void PopupMissionCardItemList::Init(const std::vector<MEMBER_TYPE>& members) {
    MemberCard_List = FreeCardsOf(members);
    SelectTab(0);
}

void PopupMissionCardItemList::SelectTab(int index) {
    sortCategory = index;
    InitList();
}

void PopupMissionCardItemList::InitList() {
    // The sort is stable and starts from the order the last tab left, so cards with equal keys
    // keep that order. Tab 2 reads CurAbility[1]; a tab beyond the abilities gives 0 for all and
    // changes nothing.
    std::ranges::stable_sort(MemberCard_List, {}, [this](const Ref<CMemberCardItem>& card) -> long {
        if (sortCategory == 0) return card->GetUniqueID();
        return sortCategory >= 1 && sortCategory <= PartCount ? card->CurAbility[sortCategory - 1] : 0;
    });
    MemberCard_ListPanel->Init();
    for (Ref<CMemberCardItem> card : MemberCard_List) {
        Ref<Object> item = MemberCard_ListPanel->CreateAndGetNewItem();
        Ref<CharacterCardItemUI> widget = item->InChildren<CharacterCardItemUI>(true);
        widget->Init();
        widget->SetData(card, {this, &Self::OnSelectCard});
        widget->SetCheckIcon(false);
        MemberCard_ListPanel->AddItem(item);
    }
    // The widgets are new and unmarked, so a mark from the former tab must not stay confirmable.
    SelectedCard = {};
    OkButton->SetInteractable(false);
}

void PopupMissionCardItemList::OnSelectCard(const CardClick& click) {
    SelectedCard = click.Card;
    OkButton->SetInteractable(true);
    // Goes over all widgets so that the mark of the card chosen before goes out.
    for (Ref<CharacterCardItemUI> widget : MemberCard_ListPanel->GetContainer()->AllInChildren<CharacterCardItemUI>())
        widget->SetCheckIcon(widget->GetData() == SelectedCard);
}

} // namespace game
