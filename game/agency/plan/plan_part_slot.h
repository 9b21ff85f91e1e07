// One department on the plan page.
#pragma once
#include "engine/core/component.h"
#include "game/agency/plan/plan_part.h"

namespace engine {
class Text;
} // namespace engine

namespace game {

class PlanPartStateButton;

class PlanPartSlot : public Component {
    COMPONENT(PlanPartSlot)
  public:
    // Takes the department and writes its names. The numbers follow with SetData.
    void Init(PlanPartType type);
    // Follows the department's level and study state from now on.
    void SetData();
    // Turns the row into a read-only one, without its button.
    void UseOnlyMission();
    void Remove();

  private:
    void SetPartName();
    void SetPartAttrName();
    void OnLevel(long level);
    void SetStudyState(PlanPart::StudyState state);
    void SetPartAttr();
    void ShowCompleteEffect(bool isShown);

    // These four show the row's look in each study state.
    void StandbyState() { ShowCompleteEffect(false); }

    void OnGoingState() { ShowCompleteEffect(false); }

    void CompleteState() { ShowCompleteEffect(true); }

    void MaxState() { ShowCompleteEffect(false); }

    Ref<Text> PartLv, PartName, PartAttrName; // each is optional
    Ref<Text> PartAttrValue;
    Ref<PlanPartStateButton> PartButton;
    Ref<Object> StudyCompleteEffect; // optional
    Ref<PlanPart> Part;
};

} // namespace game
