/*
 * Slides a member's gauge and counts its number up to the values after a gain. SetData draws the
 * old values through Init and then runs Animate, which makes one move within a level, or two if
 * the level rose. Move starts the slide and the count together and keeps both, so that Remove can
 * stop them.
 */
#include "game/agency/stat/agency_intimacy_gauge_effect.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/agency/widget_helpers.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/state/member.h"
#include "game/player/state/player_data_manager.h"

namespace game {

DESCRIBE(AgencyIntimacyGaugeEffect, Component, FIELD(Gauge, "Info/Gauge"), FIELD(LvValueText, "Level/Text"),
         FIELD(IntimacyValueText, "Info/Line/Value"), FIELD(IntimacyMaxValueText, "Info/Line/Max"), FIELD(ExpupEffect, "Info/Gauge/Gain"),
         FIELD(LevelupEffect, "Level/LevelUp"), FIELD(aniTime));

void AgencyIntimacyGaugeEffect::OnWake() {
    ExpupEffect->SetActive(false);
    LevelupEffect->SetActive(false);
}

void AgencyIntimacyGaugeEffect::Init(const CMember& member) {
    Gauge->SetValue(DivideOrZero(member.preIntimacy, member.preIntimacyMax));
    LvValueText->SetText(std::to_string(member.preIntimacyLevel));
    IntimacyValueText->SetText(std::to_string(member.preIntimacy));
    IntimacyMaxValueText->SetText("/" + std::to_string(member.preIntimacyMax));
}

void AgencyIntimacyGaugeEffect::SetData(Ref<CMember> member) {
    long maxLevel = CPlayerDataManager::GetIntimacyMaxLevel();
    if (member->preIntimacyLevel == maxLevel && member->IntimacyLevel >= maxLevel) return;
    Init(*member);
    CSoundManager::PlayEffect(UI_Mission_Gage);
    RunWhileAlive(Animate(member));
}

Async<> AgencyIntimacyGaugeEffect::Animate(Ref<CMember> member) {
    // The targets are read before the first wait, so later changes to the shared member don't
    // shift them midway.
    long intimacy = member->Intimacy, needed = member->Intimacy_Max;
    int level = member->IntimacyLevel;
    float seconds = aniTime;
    ExpupEffect->SetActive(true);
    if (member->preIntimacyLevel < level) {
        // With 80 of 100 before and 30 after, the old level has 20 points to go and the new one
        // 30, and aniTime is divided between the two moves.
        LevelUpPhases phases(member->preIntimacyMax - member->preIntimacy, intimacy, aniTime);
        co_await Move(1, member->preIntimacy, member->preIntimacyMax, phases.OldLevelSeconds);
        // Only the count was awaited. The slide is stopped so that a last step can't overwrite the
        // reset to 0 below.
        sliding.Stop();
        LvValueText->SetText(std::to_string(level));
        IntimacyMaxValueText->SetText("/" + std::to_string(needed));
        Gauge->SetValue(0);
        CSoundManager::PlayEffect(SE_BTN_accountlevelup);
        LevelupEffect->SetActive(true);
        seconds = phases.NewLevelSeconds;
    }
    // Within one level this is the only move and takes all of aniTime.
    co_await Move(DivideOrZero(intimacy, needed), 0, intimacy, seconds);
    ExpupEffect->SetActive(false);
}

Tween AgencyIntimacyGaugeEffect::Move(float fill, long from, long to, float seconds) {
    // The cast drops the fraction, so 12.9 is shown as 12.
    auto showCount = [this](double count) { IntimacyValueText->SetText(std::to_string(long(count))); };
    sliding = Gauge->SlideTo(fill, seconds, Ease::Linear);
    counting = Tween::Of(this, from, to, seconds, showCount, Ease::Linear);
    return counting;
}

void AgencyIntimacyGaugeEffect::Remove() {
    sliding.Stop();
    counting.Stop();
}

} // namespace game
