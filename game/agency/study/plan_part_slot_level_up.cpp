/*
 * Plays a sequence in one coroutine: a background effect, the gauge and percentage moving
 * together, a level-up effect if the gauge gets full, and the callback. The coroutine's handle is
 * kept beside those of the two tweens, because Remove has to stop all three.
 */
#include "game/agency/study/plan_part_slot_level_up.h"
#include "engine/anim/animator.h"
#include "engine/core/object.h"
#include "engine/text/format.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/agency/plan/plan_manager.h"
#include <cmath>

namespace game {

DESCRIBE(PlanPartSlotLevelUp, Component, FIELD(Gauge), FIELD(Exp), FIELD(Lv), FIELD(BGEffect), FIELD(LevelUpEffect));

constexpr float Percent = 100;

void PlanPartSlotLevelUp::Init() {
    BGEffect->SetActive(false);
    LevelUpEffect->SetActive(false);
}

void PlanPartSlotLevelUp::ShowEffectAndExcuteCallBack(PlanPartType type, Callback callback) {
    playing = Play(CPlanManager::GetPart(type), callback);
}

void PlanPartSlotLevelUp::Remove() {
    playing.Stop();
    sliding.Stop();
    counting.Stop();
}

Async<> PlanPartSlotLevelUp::Play(Ref<PlanPart> part, Callback callback) {
    constexpr float GaugeSeconds = 0.5f;
    BGEffect->SetActive(false);
    Gauge->handle->SetActive(false);
    ShowPart(*part);
    if (!co_await PlayEffect(BGEffect)) co_return;

    Gauge->handle->SetActive(true);
    // The part is read again after the wait, so that a change made during the effect is shown.
    ShowPart(*part);
    long gain = part->GetPartData() ? part->GetPartData()->exp_next : 0;
    // With 60 experience, a gain of 30 and a maximum of 120, the end is 0.75. Without part data
    // the gain is zero.
    float end = std::min(DivideOrZero(part->GetExp() + gain, part->GetMaxExp()), 1.0f);
    counting = Tween::Of(this, end, std::floor(end * Percent), GaugeSeconds, &Self::ShowPercentage, Ease::Linear);
    sliding = Gauge->SlideTo(end, GaugeSeconds, Ease::Linear);
    co_await sliding;
    Gauge->handle->SetActive(false);

    // The cap above makes 1 the highest value, reached when experience and gain fill the level.
    if (end >= 1) {
        if (!co_await PlayEffect(LevelUpEffect)) co_return;
    }
    LevelUpEffect->SetActive(false);
    callback();
}

Async<bool> PlanPartSlotLevelUp::PlayEffect(Ref<Object> effect) {
    constexpr float PlayedPart = 0.8f;
    effect->SetActive(true);
    Ref<Object> child = effect->Child(0);
    Ref<Animator> animator = child ? child->Get<Animator>() : nullptr;
    if (!animator) co_return false;
    co_await animator->Reach(PlayedPart);
    effect->SetActive(false);
    co_return true;
}

void PlanPartSlotLevelUp::ShowPart(const PlanPart& part) {
    // Rounding down before setting the slider keeps gauge and text equal: 37 of 120 gives 30% and
    // a fill of 0.30.
    float percentage = std::floor(DivideOrZero(part.GetExp(), part.GetMaxExp()) * Percent);
    Lv->SetText(Format("Lv {0}", long(part.GetLv())));
    Gauge->SetValue(percentage / Percent);
    ShowPercentage(percentage);
}

void PlanPartSlotLevelUp::ShowPercentage(double percentage) {
    Exp->SetText(Format("<color=#d580fa>{0}</color><size=36>%</size>", long(percentage)));
}

} // namespace game
