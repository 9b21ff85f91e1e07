/*
 * Drives two sliders, one for the experience reached and one for a preview, together with a
 * counting number and the level labels. Each of the four looks first stops the running tweens and
 * hides the glows, then sets maxExp and the level look, which the number's text depends on, and
 * only then starts new tweens. The slide and the count start together and take StageSeconds each.
 * A running and a finished study go on in coroutines that wait for their slides before showing a
 * glow.
 */
#include "game/agency/study/exp_guage.h"
#include "engine/anim/animator.h"
#include "engine/core/object.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/agency/plan/plan_manager.h"
#include "game/app/helpers/count_texts.h"

namespace game {

DESCRIBE(ExpGuage, Component, FIELD(Gauge), FIELD(PrevGauge), FIELD(LvText), FIELD(CurrentLv), FIELD(NextLv), FIELD(ExpValue),
         FIELD(NextLvObject), FIELD(GaugeEffect1), FIELD(GaugeEffect1Fill), FIELD(GaugeEffect1Fill2), FIELD(GaugeEffect2),
         FIELD(GaugeEffect2Fill), FIELD(LevelupEffect), FIELD(LevelupEffectAnimator));

constexpr float StageSeconds = 0.5f;

void ExpGuage::SetCurrentAndMaxExp(PlanPartType type) {
    Ref<PlanPart> part = CPlanManager::GetPart(type);
    Remove();
    effectOff();
    maxExp = part->GetMaxExp();
    ShowLevel(part->GetLv(), false);
    SetGauges(0, true, 0, false);
    // The cap keeps the gauge at full if the experience exceeds the maximum, while the number
    // below still counts to the real experience. With 30 of 120 the gauge slides to 0.25.
    Slide(Gauge, std::min(DivideOrZero(part->GetExp(), maxExp), 1.0f));
    Count(0, part->GetExp());
}

void ExpGuage::SetExpectionUpgradeExp(PlanPartType type, const PlanPartStudyItem& option) {
    Fills fills = BeginGain(type, option.get_exp);
    // The solid fill is hidden and only the preview moves, from the present fraction to the one
    // after the gain.
    SetGauges(fills.Current, false, fills.Current, true);
    Slide(PrevGauge, fills.End);
}

void ExpGuage::StudyOnGoing(PlanPartType type, const PlanPartStudyItem& option) {
    RunWhileAlive(FillOngoing(BeginGain(type, option.get_exp)));
}

void ExpGuage::StudyOnComplete(PlanPartType type, const PlanPartStudyItem& option) {
    RunWhileAlive(FillComplete(BeginGain(type, option.get_exp)));
}

Async<> ExpGuage::FillOngoing(Fills fills) {
    SetGauges(0, true, 0, true);
    // The solid fill reaches the present experience first, and only then does the preview run from
    // zero to the end. The number counts during the first stage alone.
    co_await Slide(Gauge, fills.Current);
    co_await Slide(PrevGauge, fills.End);
    GaugeEffect2->SetActive(true);
    GaugeEffect2Fill->SetScale({fills.Current, 1, 1});
}

Async<> ExpGuage::FillComplete(Fills fills) {
    SetGauges(fills.Current, true, fills.Current, false);
    co_await Slide(Gauge, fills.End);
    GaugeEffect1->SetActive(true);
    for (Ref<Object> fill : {GaugeEffect1Fill, GaugeEffect1Fill2}) fill->SetScale({fills.End, 1, 1});
}

ExpGuage::Fills ExpGuage::BeginGain(PlanPartType type, long gain) {
    Ref<PlanPart> part = CPlanManager::GetPart(type);
    Remove();
    effectOff();
    maxExp = part->GetMaxExp();
    // The gain is cut off at the end of the level: 80 of 100 with a gain of 50 gives target 100,
    // fractions 0.8 and 1.0, and the level-up look.
    long target = std::min(part->GetExp() + gain, maxExp);
    ShowLevel(part->GetLv(), target == maxExp);
    Count(part->GetExp(), target);
    return {DivideOrZero(part->GetExp(), maxExp), DivideOrZero(target, maxExp)};
}

void ExpGuage::ShowLevel(long level, bool levelsUp) {
    isLevelUpLook = levelsUp;
    LvText->SetColor(StyleColor(levelsUp ? "study-level-up" : "agency-text"));
    CurrentLv->SetActive(!levelsUp);
    CurrentLv->SetText(std::to_string(level));
    NextLvObject->SetActive(levelsUp);
    NextLv->SetText(std::to_string(level + 1));
}

void ExpGuage::Count(long from, long to) {
    auto showStep = [this](double exp) { ShowExp(std::to_string(long(exp))); };
    counting = Tween::Of(this, from, to, StageSeconds, showStep, Ease::Linear);
    // The steps show bare digits with decimals cut off, and the end writes the exact target with
    // separators, such as 1234 and then 1,234.
    counting.AtEnd(this, [this, to] { ShowExp(CountTexts::GetThousandCommaText(to)); });
}

void ExpGuage::ShowExp(const std::string& exp) {
    const char* pattern = isLevelUpLook ? "<color=#eb4c88>{0}</color> / {1}" : "<color=#144fa7>{0}</color> / {1}";
    ExpValue->SetText(Format(pattern, exp, CountTexts::GetThousandCommaText(maxExp)));
}

void ExpGuage::SetGauges(float fill, bool isFillShown, float preview, bool isPreviewShown) {
    Gauge->SetValue(fill);
    Gauge->fill->SetActive(isFillShown);
    PrevGauge->SetActive(isPreviewShown);
    PrevGauge->SetValue(preview);
}

Tween ExpGuage::Slide(Ref<Slider> gauge, float fill) {
    // Each slide replaces the kept handle, so Remove stops whichever stage is running.
    sliding = gauge->SlideTo(fill, StageSeconds, Ease::Linear);
    return sliding;
}

void ExpGuage::ShowLevelUpEffect() {
    LevelupEffect->SetActive(true);
    LevelupEffectAnimator->Play("Fx_AgencyLevelUP01");
}

void ExpGuage::effectOff() {
    GaugeEffect1->SetActive(false);
    GaugeEffect2->SetActive(false);
}

void ExpGuage::Remove() {
    sliding.Stop();
    counting.Stop();
}

} // namespace game
