// The study popup's row of options.
#pragma once
#include "engine/core/component.h"
#include "game/agency/plan/plan_records.h"

namespace game {

class PlanPopupItemSlot;
class PopupPlanPartStudy;

class PlanPopupItemSlotContainer : public Component {
    COMPONENT(PlanPopupItemSlotContainer)
  public:
    void Init(Ref<PopupPlanPartStudy> popup);
    // Fills the slots from the front and numbers the options by their place in the list. Each empty option hides a slot at
    // the back, and options beyond the last slot are left out.
    void SetData(PlanPartType type, std::vector<PlanPartStudyItem>& options);
    void AllDeselect();
    void AllItemInteractive(bool isInteractable);
    // Marks the option with this number as the one in use, and dims the others.
    void UsingItemSelect(int number);
    void CancelStudyItem();
    // Keeps the player's choice and tells the popup.
    void SetSelectedItemData(const PlanPartStudyItem& option);

    const std::optional<PlanPartStudyItem>& GetSelectedItemData() const { return SelectedItemData; }

  private:
    std::vector<Ref<PlanPopupItemSlot>> ItemSlotList;
    PlanPartType PartType{};
    Ref<PopupPlanPartStudy> parent;
    std::optional<PlanPartStudyItem> SelectedItemData;
};

} // namespace game
