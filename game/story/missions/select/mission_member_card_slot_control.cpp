/*
 * Lets the player fill one slot from the card popup, or fills it by itself with the weakest
 * suitable card. One button serves both ways: on an empty slot it opens the popup, on a full one
 * it clears the card. SetCard and SetEmptyState are the two places where the content changes, and
 * both end in RefreshFunc, so the owner hears of choices, removals and automatic picks alike.
 */
#include "game/story/missions/select/mission_member_card_slot_control.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/common/types/member_type.h"
#include "game/data/resources/strings.h"
#include "game/player/items/item_attr.h"
#include "game/player/items/member_card_item.h"
#include "game/story/current_play.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/select/member_slot_type.h"
#include "game/story/missions/select/popup_mission_card_item_list.h"
#include "game/story/missions/widgets/mission_parameter_bars.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(MissionMemberCardSlotControl, Component, FIELD(CardLabel, "Label"), FIELD(CardButton, "."), FIELD(CharacterCard, "Card"));

void MissionMemberCardSlotControl::OnWake() {
    CardButton->Bind(this, [this] {
        if (IsEmptyState) ShowMemberPopup(MemberType);
        else SetEmptyState();
    });
}

void MissionMemberCardSlotControl::SetData(MEMBER_SLOT_TYPE type) {
    SetActive(type != MEMBER_SLOT_TYPE::MEMBER_NONE);
    if (type == MEMBER_SLOT_TYPE::MEMBER_NONE) return;
    MemberType = type;
    SetLabel();
    // This runs RefreshFunc, so an owner that wants to hear of the reset sets the callback before
    // SetData.
    SetEmptyState();
}

void MissionMemberCardSlotControl::SetLabel() {
    constexpr const char* Keys[] = {"Common_Bexo_Slot",  "Common_Pelun_Slot", "Common_Dravo_Slot", "Common_Tovik_Slot", "Common_Elvo_Slot",
                                    "Common_Fenro_Slot", "Common_Gavro_Slot", "Common_Quelt_Slot", "Common_Unique_Slot"};
    // Slot types count from 1. Type 0 wraps round to the largest size_t, so the one comparison
    // below sends both it and types above 9 to the empty label.
    size_t index = size_t(MemberType) - 1;
    CardLabel->SetText(index < std::size(Keys) ? GetString(Keys[index]) : "");
}

void MissionMemberCardSlotControl::SetEmptyState() {
    IsEmptyState = true;
    MemberCardData = {};
    CharacterCard->SetActive(false);
    RefreshFunc();
}

void MissionMemberCardSlotControl::SetCard(Ref<CMemberCardItem> card) {
    IsEmptyState = false;
    MemberCardData = card;
    CharacterCard->SetActive(true);
    CharacterCard->Init();
    CharacterCard->SetData(card, {this, &Self::SetEmptyState});
    RefreshFunc();
}

void MissionMemberCardSlotControl::ShowMemberPopup(MEMBER_SLOT_TYPE type) {
    Ref<PopupMissionCardItemList> popup = CPopupManager::SetPopupUI<PopupMissionCardItemList>();
    popup->GetParameterControl()->InitParametersCurrentMission();
    popup->GetParameterControl()->ApplyParameterBaseValues();
    popup->Init(GetFilteredList(type));
    popup->CloseFunc = {this, &Self::SetCard};
}

std::vector<MEMBER_TYPE> MissionMemberCardSlotControl::GetFilteredList(MEMBER_SLOT_TYPE type) const {
    std::vector<MEMBER_TYPE> members = MembersListedFor(type);
    // For a type that is no single member the field MemberType decides, not the argument.
    if (IsMember(long(type)) || MemberType != MEMBER_SLOT_TYPE::MEMBER_WHOEVER_WITHOUT_EXIST) return members;
    for (int slot : CurrentConcept().Concept_Card) std::erase(members, MEMBER_TYPE(slot));
    for (Ref<CMemberCardItem> card : CurrentPlayState().Selected_Cards) std::erase(members, card->ItemAttr->MemberType);
    return members;
}

void MissionMemberCardSlotControl::AutoSelect() {
    std::vector<Ref<CMemberCardItem>> candidates = PopupMissionCardItemList::FreeCardsOf(GetFilteredList(MemberType));
    // With no free card the slot stays as it is, and RefreshFunc does not run.
    if (candidates.empty()) return;
    auto markedSum = [](const Ref<CMemberCardItem>& card) {
        long sum = 0;
        // Marks of 1, 0, 2, 1 and abilities of 50, 60, 70, 80 give 50 + 80 = 130: a mark other
        // than 1 does not count.
        for (int part = 0; part < PartCount; ++part)
            if (CurrentConcept().Concept_Params[part] == 1) sum += card->CurAbility[part];
        return sum;
    };
    // Among equal sums the first in inventory order wins.
    SetCard(std::ranges::min(candidates, {}, markedSum));
}

} // namespace game
