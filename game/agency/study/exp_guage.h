// The study popup's gauge of a department's level and experience.
#pragma once
#include "engine/core/component.h"
#include "engine/tween/tween.h"
#include "game/agency/plan/plan_records.h"

namespace engine {
class Animator;
class Slider;
class Text;
} // namespace engine

namespace game {

class ExpGuage : public Component {
    COMPONENT(ExpGuage)
  public:
    // The four looks: the plain state, the preview of an option, a running study and a finished one.
    void SetCurrentAndMaxExp(PlanPartType type);
    void SetExpectionUpgradeExp(PlanPartType type, const PlanPartStudyItem& option);
    void StudyOnGoing(PlanPartType type, const PlanPartStudyItem& option);
    void StudyOnComplete(PlanPartType type, const PlanPartStudyItem& option);
    void ShowLevelUpEffect();
    // Hides both glows over the gauge.
    void effectOff();
    // Stops the animations where they stand, without their later stages.
    void Remove();

  private:
    // Fractions of the level: without the study's gain, and with it.
    struct Fills {
        float Current, End;
    };

    // Stops what is running, shows the normal or the level-up look, and starts counting the gain.
    Fills BeginGain(PlanPartType type, long gain);
    void ShowLevel(long level, bool levelsUp);
    void Count(long from, long to);
    void ShowExp(const std::string& exp);
    void SetGauges(float fill, bool isFillShown, float preview, bool isPreviewShown);
    Async<> FillOngoing(Fills fills);
    Async<> FillComplete(Fills fills);
    Tween Slide(Ref<Slider> gauge, float fill);

    Ref<Slider> Gauge, PrevGauge;
    Ref<Text> LvText, CurrentLv, NextLv, ExpValue;
    Ref<Object> NextLvObject, GaugeEffect1, GaugeEffect1Fill, GaugeEffect1Fill2, GaugeEffect2, GaugeEffect2Fill, LevelupEffect;
    Ref<Animator> LevelupEffectAnimator;
    long maxExp = 0;
    bool isLevelUpLook = false;
    Tween sliding, counting;
};

} // namespace game
