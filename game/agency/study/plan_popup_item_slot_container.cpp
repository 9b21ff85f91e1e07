/*
 * Links the popup with its option slots. The popup's calls are passed down to the slots, and a
 * tapped option travels up through SetSelectedItemData. Init has to run before a tap can arrive,
 * because the choice is handed to the popup stored there.
 */
#include "game/agency/study/plan_popup_item_slot_container.h"
#include "game/agency/plan/plan_manager.h"
#include "game/agency/study/plan_popup_item_slot.h"
#include "game/agency/study/popup_plan_part_study.h"

namespace game {

DESCRIBE(PlanPopupItemSlotContainer, Component, FIELD(ItemSlotList));

void PlanPopupItemSlotContainer::Init(Ref<PopupPlanPartStudy> popup) {
    parent = popup;
    for (Ref<PlanPopupItemSlot> slot : ItemSlotList) slot->Init();
}

void PlanPopupItemSlotContainer::SetData(PlanPartType type, std::vector<PlanPartStudyItem>& options) {
    PartType = type;
    // The slots are used from both ends. With five slots and the options A, empty, B, the first
    // slot gets A as number 1, the last is hidden, and the second gets B as number 3.
    size_t filled = 0, freeEnd = ItemSlotList.size();
    for (size_t position = 0; position < options.size() && filled < freeEnd; ++position) {
        if (PlanPopupItemSlot::IsEmpty(options[position])) ItemSlotList[--freeEnd]->SetActive(false);
        else ItemSlotList[filled++]->SetData(this, type, options[position], int(position) + 1);
    }
}

void PlanPopupItemSlotContainer::AllDeselect() {
    for (Ref<PlanPopupItemSlot> slot : ItemSlotList) slot->DeSelect();
}

void PlanPopupItemSlotContainer::AllItemInteractive(bool isInteractable) {
    for (Ref<PlanPopupItemSlot> slot : ItemSlotList) slot->Interactable(isInteractable);
}

void PlanPopupItemSlotContainer::UsingItemSelect(int number) {
    for (Ref<PlanPopupItemSlot> slot : ItemSlotList) {
        // A slot that has never held an option has no number to compare.
        if (!slot->GetSelectedItemData()) continue;
        PlanPart::StudyState state = CPlanManager::GetPart(PartType)->GetStudyState();
        // In any state but complete or ongoing, the matching slot is left unmarked.
        if (slot->GetSelectedItemData()->kind_sub != number) slot->AllDim();
        else if (state == PlanPart::StudyState::COMPLETE) slot->StudyComplete();
        else if (state == PlanPart::StudyState::ONGOING) slot->StudyOnGoing();
    }
}

void PlanPopupItemSlotContainer::CancelStudyItem() {
    for (Ref<PlanPopupItemSlot> slot : ItemSlotList) slot->CancelStudy();
}

void PlanPopupItemSlotContainer::SetSelectedItemData(const PlanPartStudyItem& option) {
    SelectedItemData = option;
    parent->SelectItem(option);
}

} // namespace game
