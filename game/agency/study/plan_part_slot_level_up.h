// The effect after a completed study: the department's gauge fills, and a level-up follows if it gets full.
#pragma once
#include "engine/core/component.h"
#include "engine/tween/tween.h"
#include "game/agency/plan/plan_part.h"
#include "game/app/core/callback.h"

namespace engine {
class Slider;
class Text;
} // namespace engine

namespace game {

class PlanPartSlotLevelUp : public Component {
    COMPONENT(PlanPartSlotLevelUp)
  public:
    void Init();
    // The callback runs at the end. It does not run after Remove, or if an effect object has no animator.
    void ShowEffectAndExcuteCallBack(PlanPartType type, Callback callback);
    void Remove();

  private:
    Async<> Play(Ref<PlanPart> part, Callback callback);
    // Shows an effect until most of its animation has played. Returns false if it has no animator.
    Async<bool> PlayEffect(Ref<Object> effect);
    void ShowPart(const PlanPart& part);
    void ShowPercentage(double percentage);

    Ref<Slider> Gauge;
    Ref<Text> Exp, Lv;
    Ref<Object> BGEffect, LevelUpEffect;
    Tween sliding, counting;
    Routine playing;
};

} // namespace game
