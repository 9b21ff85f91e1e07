/*
 * Animates a gauge in steps, one for each level. FromLevel and ToLevel set the two ends, and Play
 * starts Run, which fills the rest of a level, celebrates, moves to the next level and at last
 * fills up to toexp. ShowExp draws from fromlevel, fromexp, gained and stepLevelExp, so these must
 * be right before it is called. Finish stops the run and works out the same final numbers at once.
 */
#include "game/shared_ui/player/level_exp_panel_control.h"
#include "engine/anim/stored_tween.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/player/state/player_data_manager.h"
#include "game/shared_ui/player/popup_level_up.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/popup_manager.h"
#include <algorithm>

namespace game {

DESCRIBE(LevelExpPanelControl, Component, FIELD(UserNickNameText, "", Optional), FIELD(LevelText), FIELD(IncreaseExpText), FIELD(slider),
         FIELD(SliderMovingEffect), FIELD(LevelUpObject, "", Optional));

void LevelExpPanelControl::OnWake() {
    slider->SetInteractable(false);
    const std::string& name = CPlayer::Instance().NickName;
    if (UserNickNameText) UserNickNameText->SetPlayerText(name);
}

void LevelExpPanelControl::OnEnable() {
    // The effect is hidden so that one from an earlier showing does not appear again.
    if (LevelUpObject) LevelUpObject->SetActive(false);
}

// Returns the experience that completes the level, or 0 if the table lacks it.
static long ExpOf(long level) {
    const ExpData* data = CPlayerDataManager::GetExpData(level);
    return data ? data->Exp : 0;
}

void LevelExpPanelControl::FromLevel(long level, long exp) {
    // A run still going would keep changing the fields that are reset here.
    playing.Stop();
    fromlevel = preLevel = level;
    fromexp = exp;
    gained = 0;
    isLevel = false;
    IncreaseExpText->SetNumber(0);
    UpdateLevelExp(level, exp, ExpOf(level));
}

void LevelExpPanelControl::ToLevel(long level, long exp) {
    tolevel = level;
    toexp = exp;
}

void LevelExpPanelControl::UpdateLevelExp(long level, long exp, long levelExp) {
    LevelText->SetNumber(level);
    // A level that the table lacks has a total of 0, and the gauge then shows empty instead of
    // dividing by zero.
    slider->SetValue(DivideOrZero(float(exp), float(levelExp)));
}

static constexpr float GlowInSeconds = 0.3f, GlowOutSeconds = 0.1f;

// A routine ends when its component is hidden. This one belongs to none, so the run inside it goes on.
static Async<> EvenWhileHidden(Async<> run) { co_await run; }

void LevelExpPanelControl::Play() { playing = EvenWhileHidden(Run()); }

Async<> LevelExpPanelControl::Finish() {
    // A run that has ended has dealt with its own popup, so only an interrupted one is completed
    // here.
    if (!playing.IsRunning()) co_return;
    playing.Stop();
    // From level 3 with 80 experience to level 4 with 30, where level 3 takes 100, this adds 20,
    // and ShowExp(30) then shows 50. An interrupted step counts in full, because FillTo changes
    // gained and fromexp only at its end. During the celebration fromexp is already 100, so
    // nothing is added twice. The limit at 0 covers levels missing from the table.
    for (; fromlevel < tolevel; ++fromlevel, fromexp = 0) gained += std::max(0L, ExpOf(fromlevel) - fromexp);
    stepLevelExp = ExpOf(tolevel);
    ShowExp(toexp);
    ScaleTo(*SliderMovingEffect, {0, 0, 1}, GlowOutSeconds);
    if (LevelUpObject && preLevel < tolevel)
        co_await CPopupManager::WaitUntilClosed(PlayerPopups::ShowPopupLevelUp(CPlayer::Instance().Level, preLevel));
}

Async<> LevelExpPanelControl::Run() {
    while (fromlevel < tolevel) {
        // A level missing from the table is passed without a fill or a celebration.
        if (long exp = ExpOf(fromlevel); exp > 0) {
            co_await FillTo(exp, exp);
            co_await CelebrateLevel();
        }
        ++fromlevel;
        fromexp = 0;
        UpdateLevelExp(fromlevel, 0, ExpOf(fromlevel));
    }
    if (toexp > 0 && toexp != fromexp) co_await FillTo(toexp, ExpOf(fromlevel));
    ScaleTo(*SliderMovingEffect, {0, 0, 1}, GlowOutSeconds);
    if (isLevel) PlayerPopups::ShowPopupLevelUp(CPlayer::Instance().Level, preLevel);
}

Async<> LevelExpPanelControl::FillTo(long exp, long levelExp) {
    stepLevelExp = levelExp;
    updates = 0;
    SliderMovingEffect->SetScale({0, 0, 1});
    ScaleTo(*SliderMovingEffect, {1, 1, 1}, GlowInSeconds);
    // While the tween runs, fromexp stays at the start of the step, because ShowExp measures the
    // gain from it.
    co_await Tween::Of(this, double(fromexp), double(exp), 1, &Self::ShowExp);
    gained += exp - fromexp;
    fromexp = exp;
}

void LevelExpPanelControl::ShowExp(double exp) {
    UpdateLevelExp(fromlevel, long(exp), stepLevelExp);
    IncreaseExpText->SetText(" " + CountTexts::GetThousandCommaText(gained + long(exp) - fromexp));
    constexpr int UpdatesPerSound = 3;
    // FillTo resets the count, so within each fill the sound falls on updates 3, 6, 9 and so on.
    if (++updates % UpdatesPerSound == 0 && !Time::IsStopped()) CSoundManager::PlayEffect(SE_Score_Increase);
}

Async<> LevelExpPanelControl::CelebrateLevel() {
    SliderMovingEffect->SetScale({0, 0, 1});
    if (LevelUpObject) {
        isLevel = true;
        LevelUpObject->SetActive(false); // Showing it again restarts its tweens.
        LevelUpObject->SetActive(true);
    }
    std::vector<Ref<StoredTween>> flashes = StoredTween::On(*slider->fill);
    for (Ref<StoredTween> flash : flashes) flash->Restart();
    if (!flashes.empty()) co_await flashes[0]->End();
    for (Ref<StoredTween> flash : flashes) flash->Rewind();
}

} // namespace game
