// The smaller parts of the plan step.
#pragma once
#include "engine/core/object.h"
#include "engine/tween/tween.h"
#include "game/ui/common_popups/position_data.h"

namespace engine {
class Text;
} // namespace engine

namespace game {
using namespace engine;

class LevelExpPanelControl;
enum class PlanPartType;

// One plan part's stars, and their flight into the gauge.
class MissionPartPlanEffectControl : public Component {
    COMPONENT(MissionPartPlanEffectControl)
  public:
    void Initialize() { isInited = true; }

    Ref<Object> GetPrevEffect() const { return Prev_EffectObject; }

    // Plans a curve to the gauge, which bends to the left for an even index, and flies along it.
    void SetDestPosition(int index, float duration);
    // Null ends the flight.
    void SetTargetObject(Ref<Object> target);

  private:
    Async<> Move(PositionData path, float duration);

    Ref<Object> Prev_EffectObject, Moving_EffectObject, End_EffectObject, Dest_Object;
    Ease ease = Ease::InSine;
    Async<> flight; // not a Routine: it goes on while the plan step is hidden
    bool isInited = false;
};

// The player's level and experience, from before the mission to now.
class MissionPlanAgencyInfoPanelControl : public Component {
    COMPONENT(MissionPlanAgencyInfoPanelControl)
  public:
    void Init();

  private:
    Ref<LevelExpPanelControl> LevelExpPanel;
};

// A bubble with one plan part's value. A tap hides it.
class StatDetailPop : public Component {
    COMPONENT(StatDetailPop)
  public:
    // Rises from the parent. Asked for the part that it already shows, it hides.
    void Show(PlanPartType type, Ref<Object> parent);

    void Hide() { SetActive(false); }

    // True once the bubble has risen.
    Value<bool> sharedCanExecute;

  private:
    void OnWake() override;

    Ref<Text> PartValue, StepValue;
    PlanPartType CurrentType{};
};

} // namespace game
