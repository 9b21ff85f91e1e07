/*
 * Shows a stat and animates it from the state kept in BeforeData to a newer one. SetStatData must
 * come first, as it stores the start that SetAfterStatData redraws and measures from. The running
 * tweens are kept so that Remove can stop them.
 */
#include "game/agency/stat/agency_stat_gauge.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/agency/agency_manager.h"
#include "game/agency/widget_helpers.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"

namespace game {

DESCRIBE(AgencyStatGauge, Component, FIELD(StatGaugeFill, "GaugeBG/GaugeFill"), FIELD(StatLv, "Info/Level/Text"), FIELD(StatName, "Name"),
         FIELD(StatValue, "Value"), FIELD(LevelupEffect, "Info/Fx_ResultIntimacy01", Optional), FIELD(aniTime));

void AgencyStatGauge::OnWake() {
    if (LevelupEffect) LevelupEffect->SetActive(false);
}

void AgencyStatGauge::SetStatData(const AgencyStatData& stat) {
    BeforeData = stat;
    StatName->SetText(GetString(CAgencyManager::GetStatName(stat)));
    ShowBefore();
}

void AgencyStatGauge::ShowBefore() {
    StatLv->SetText(std::to_string(BeforeData.lv));
    StatValue->SetNumber(BeforeData.ability);
    StatGaugeFill->SetFill(DivideOrZero(BeforeData.exp, BeforeData.exp_max));
}

Tween AgencyStatGauge::FillWithSound(float fill, float seconds) {
    filling = StatGaugeFill->FillTo(fill, seconds, Ease::Linear).EachStep(this, [] { CSoundManager::PlayEffect(SE_Score_Increase); });
    return filling;
}

// Taken by value, because a reference could dangle once the coroutine waits.
Async<> AgencyStatGauge::SetAfterStatData(AgencyStatData after) {
    co_await Outlive();
    ShowBefore();
    float fill = DivideOrZero(after.exp, after.exp_max);
    // Without a level-up only the gauge moves, and the level and value stay as ShowBefore drew
    // them.
    if (BeforeData.lv >= after.lv) {
        co_await FillWithSound(fill, aniTime);
        co_return;
    }
    // From 70 of 100 to 20 in a higher level, the phases are given 30 and 20 points. Levels in
    // between add nothing.
    LevelUpPhases phases(BeforeData.exp_max - BeforeData.exp, after.exp, aniTime);
    co_await FillWithSound(1, phases.OldLevelSeconds);

    StatLv->SetText(std::to_string(after.lv));
    StatGaugeFill->SetFill(0);
    if (LevelupEffect) LevelupEffect->SetActive(true);
    CSoundManager::PlayEffect(SE_BTN_accountlevelup);
    filling = StatGaugeFill->FillTo(fill, phases.NewLevelSeconds, Ease::Linear);
    auto showValue = [this](double value) { StatValue->SetNumber(long(value)); };
    // Runs as long as the second fill, so awaiting the count covers both.
    counting = Tween::Of(this, BeforeData.ability, after.ability, phases.NewLevelSeconds, showValue, Ease::Linear);
    co_await counting;
}

void AgencyStatGauge::Remove() {
    filling.Stop();
    counting.Stop();
}

} // namespace game
