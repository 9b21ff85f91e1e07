// The study popup's tag: the stat that a department raises, with its present or its next value.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"
#include "engine/tween/tween.h"
#include "game/agency/plan/plan_records.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {

class PlanPartTag : public Component {
    COMPONENT(PlanPartTag)
  public:
    // Hides and empties both values.
    void Init();
    void SetPartTag(PlanPartType type);
    // Shows the value that the department will have after this option.
    void SetNextValue(PlanPartType type, const PlanPartStudyItem& option);

  private:
    void CountUp(Ref<Text> label, long value);

    std::vector<Ref<Object>> BGList, TagList, TagIconList; // by department, as the colours are
    std::vector<Color> CloseBtn1ColorList, CloseBtn2ColorList;
    Ref<Object> NextValueObject;
    Ref<Text> CurrentValue, NextValue;
    Ref<Image> CloseBtn1, CloseBtn2;
};

} // namespace game
