// The detail view's level display: the preview of the chosen items, and the gauge that plays a level-up's result.
#include "engine/anim/animator.h"
#include "engine/core/time.h"
#include "engine/data/preferences.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/cards/card_management_canvas_manager.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/tabs/card_level_up_ui.h"
#include "game/cards/widgets/widget_helpers.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/settings/alram_manager.h"
#include "game/ui/openers/tutorial_popups.h"
#include <algorithm>
#include <cmath>

namespace game {

namespace {

constexpr const char* EffectState = "Fx_Play01";

// Plays the rising sound at every second step of a gauge.
class GaugeSound {
  public:
    void Step() {
        if (++steps % 2 == 0) CSoundManager::PlayEffect(SE_Score_Increase);
    }

  private:
    int steps = 0;
};

} // namespace

// A gauge moves by a tenth of the experience each frame, and at least by 1, so that it always arrives.
static long GaugeStepOf(long exp) { return std::max(long(std::abs(float(exp) * 0.1f)), 1L); }

static std::string ExpText(std::string_view pattern, long current, long maximum) {
    return Format(pattern, CountTexts::GetThousandCommaText(current), CountTexts::GetThousandCommaText(maximum));
}

static void ShowExp(Slider& gauge, long current, long maximum) {
    SetGauge(gauge, current, maximum);
    // An empty gauge hides its fill altogether.
    gauge.fill->SetActive(current > 0);
}

// The display.

void ManagementCardInfoUI::SetLevelUI(int lv) {
    auto attr = Attr();
    // A card that can still evolve counts as full at its evolution level EvLv, any other at
    // LvLimit.
    bool stopsToEvolve = attr->Grade >= CSysDefines::MIN_GEADE_EVOLUTION && !attr->IsEvoCard();
    bool isAtCap = lv >= (stopsToEvolve ? attr->EvLv : attr->LvLimit);
    cardLv->SetText(std::to_string(lv));
    // ShowExpOfLevel reads this active state to decide on a full gauge, so the level must be set
    // before the experience is.
    cardMax->SetActive(isAtCap);
    cardExp->SetActive(!isAtCap);
}

// The highest level has a full gauge.
void ManagementCardInfoUI::ShowExpOfLevel(Slider& gauge, long curExp, long maxExp) const {
    ShowExp(gauge, cardMax->GetObject().IsActiveSelf() ? maxExp : curExp, maxExp);
}

void ManagementCardInfoUI::SetCardExp(long curExp, long maxExp) {
    // Remembered because AddPreExpGauge counts on from this value.
    curExpValue = curExp;
    cardExp->SetText(ExpText("{0}/{1}", curExp, maxExp));
    ShowExpOfLevel(*expGauge, curExp, maxExp);
    ShowExpOfLevel(*expGaugePre, curExp, maxExp);
}

void ManagementCardInfoUI::SetPreExp(long curExp, long maxExp) {
    curExpValue = curExp;
    cardExp->SetText(ExpText("{0}<color=#96669EFF>/{1}</color>", curExp, maxExp));
    ShowExpOfLevel(*expGaugePre, curExp, maxExp);
}

void ManagementCardInfoUI::AddPreExpGauge(long addExp, long maxExp) {
    // Keeps the value between 0 and the maximum: 90 + 25 of 100 shows 100, and 10 - 25 shows 0.
    SetPreExp(std::max(std::min(curExpValue + addExp, maxExp), 0L), maxExp);
}

// A rising preview enters a new level empty, a falling one enters it full.
void ManagementCardInfoUI::ResetPreExpGauge(long maxExp, bool bAdd) { SetPreExp(bAdd ? 0 : maxExp, maxExp); }

void ManagementCardInfoUI::ResetExpGauge(long maxExp) {
    cardExp->SetText(ExpText("{0}/{1}", 0, maxExp));
    ShowExp(*expGauge, 0, maxExp);
}

void ManagementCardInfoUI::SetStateExpGauge(bool isPreOn) {
    // The two gauges take turns, and the text colours tell the player whether the numbers are a
    // preview or the card's real state.
    expGauge->SetActive(!isPreOn);
    expGaugePre->SetActive(isPreOn);
    cardLv->SetColor(StyleColor(isPreOn ? "card-preview" : "card-level"));
    cardExp->SetColor(StyleColor(isPreOn ? "card-preview" : "card-exp"));
}

// The preview.

int ManagementCardInfoUI::LevelCap() const {
    auto attr = Attr();
    // While another evolution lies ahead, the lower of the two limits holds.
    return attr->HasNextEvolution() ? std::min(attr->EvLv, attr->LvLimit) : attr->LvLimit;
}

bool ManagementCardInfoUI::IsCanLevelUpByCurLevel() const { return _stMCard->CurLv < LevelCap(); }

bool ManagementCardInfoUI::IsCanLevelUpByNextLevel() const { return _iNextLevel < LevelCap(); }

bool ManagementCardInfoUI::GetNextLevelAndExp(long addExp, const LevelTable& table) {
    _iNextLevel = _stMCard->CurLv;
    _lNextExp = _stMCard->CurExp;
    std::optional<long> needed = ExpOfLevel(table, _iNextLevel);
    // Without a row for the current level the addition is dropped, and the target stays at the
    // card's own level and experience.
    if (!needed) return false;
    _lNextExp += addExp;
    // Each pass pays for one level. At level 3 with 80, adding 150 gives 230; needs of 100 and
    // then 120 leave level 5 with 10. The loop also ends where the table does.
    while (needed && _lNextExp >= *needed) {
        _lNextExp -= *needed;
        ++_iNextLevel;
        needed = ExpOfLevel(table, _iNextLevel);
    }
    return true;
}

void ManagementCardInfoUI::UpdateCardExp(long exp) {
    SetStateExpGauge(true);
    // Only the size of the last change, which sets the gauge's speed. The target comes from
    // TotalAddExp.
    _iUseExpValue = exp;
    TotalAddExp += exp;
    CheckUpdateCardExp();
}

void ManagementCardInfoUI::CheckUpdateCardExp() {
    if (TotalAddExp <= 0) return;
    GetNextLevelAndExp(TotalAddExp, LvUpData);
    // While the view is inactive the target is still worked out, but no gauge is started.
    if (!GetObject().IsActive()) return;
    // At the cap no more items may be used, and experience beyond it is dropped from the preview.
    if (_iNextLevel >= LevelCap()) {
        _csCardLevelUpUI->StopUseItem();
        _iNextLevel = LevelCap();
        _lNextExp = 0;
    }
    // The new run picks up from _iPreLevel and curExpValue, wherever the last one got to, so quick
    // taps do not make the gauge jump back.
    _updateGauge = ActionAddExpGauge(_iUseExpValue, LvUpData);
}

void ManagementCardInfoUI::ResetCardAddExp(long exp) {
    // The display jumps to its target below, so a gauge still running must not go on writing over
    // it.
    _updateGauge.Stop();
    TotalAddExp += exp;
    GetNextLevelAndExp(TotalAddExp, LvUpData);
    _iPreLevel = _iNextLevel;
    SetLevelUI(_iPreLevel);
    SetAddAbilityByLevel(_iPreLevel);
    SetPreExp(_lNextExp, ExpOfLevel(LvUpData, _iPreLevel).value_or(0));
    // The preview look is kept only if the result differs from the card's real state.
    SetStateExpGauge(_lNextExp != _stMCard->CurExp || _iNextLevel != _stMCard->CurLv);
}

// Steps the preview gauge once a frame: through whole levels first, then to the experience within the last one.
Async<> ManagementCardInfoUI::ActionAddExpGauge(long exp, LevelTable table) {
    ScopedValue updating(_isUpdateGauge, true, false);
    GaugeSound sound;
    // For 250 the step is 25. For 5 the tenth is cut to 0 and raised to 1.
    long step = GaugeStepOf(exp);
    long maxExp = ExpOfLevel(table, _iPreLevel).value_or(0);
    bool losesLevels = _iPreLevel > _iNextLevel;
    // Within one level the experience decides the direction, otherwise the levels do.
    bool rises = _iPreLevel == _iNextLevel ? curExpValue < _lNextExp : !losesLevels;
    auto move = [&] {
        AddPreExpGauge(rises ? step : -step, maxExp);
        if (!losesLevels) sound.Step();
    };

    while (_iPreLevel != _iNextLevel) {
        // A level is filled, or emptied when falling, before the next one is shown. Going from 3
        // to 5 fills 3, then 4, and leaves 5 to the second loop.
        if (rises ? curExpValue < maxExp : curExpValue > 0) {
            move();
        } else {
            _iPreLevel += _iPreLevel < _iNextLevel ? 1 : -1;
            SetLevelUI(_iPreLevel);
            SetAddAbilityByLevel(_iPreLevel);
            // A level without a row keeps the last maximum, so the gauge still has a scale.
            maxExp = ExpOfLevel(table, _iPreLevel).value_or(maxExp);
            ResetPreExpGauge(maxExp, rises);
        }
        co_await NextFrame();
    }
    // AddPreExpGauge never goes past 0 or maxExp, so the target is held to the same range. Without
    // that, a target outside it would keep this loop running for good.
    while (rises ? curExpValue < std::min(_lNextExp, maxExp) : curExpValue > std::max(_lNextExp, 0L)) {
        move();
        co_await NextFrame();
    }
    // The last step may overshoot, so the exact value is written at the end.
    SetPreExp(_lNextExp, maxExp);
    if (_lNextExp == _stMCard->CurExp && _iNextLevel == _stMCard->CurLv) SetStateExpGauge(false);
}

// The result.

void ManagementCardInfoUI::UpdateLevelUp(int oldLv, long oldExp, long totalExp, LevelTable table) {
    SetNewIcon();
    SetStateExpGauge(false);
    SetLevelUI(oldLv);
    // The preview must stop before the result starts, since both write the same level and
    // experience texts.
    _updateGauge.Stop();
    resultGauge = ActionResultExpGauge(oldLv, oldExp, totalExp, table);
}

void ManagementCardInfoUI::PlayLevelUpEffects(bool gainsLevel) {
    _goFxExpUp->SetActive(true);
    _aniExpUp->Play(EffectState);
    if (!gainsLevel) return;
    _goFxLevelUp->SetActive(true);
    _aniLevelUp->Play(EffectState);
}

void ManagementCardInfoUI::ShowReachedLevel(int level) {
    SetLevelUI(level);
    SetTodayConditionBuff(level);
    SetCardUILevel(level);
}

Async<> ManagementCardInfoUI::ActionResultExpGauge(int oldLv, long oldExp, long totalExp, LevelTable table) {
    // These locals live as long as the coroutine, so what they hold lasts through the whole
    // animation.
    BackKeyBlocked backKey;
    AlarmsHeldBack alarms;
    ScopedValue slotsLocked(UseExpItem, true, false);
    ScopedValue updating(_isUpdateGauge, true, false);
    GaugeSound sound;
    long step = GaugeStepOf(totalExp);
    int level = oldLv;
    long exp = oldExp;
    long maxExp = ExpOfLevel(table, level).value_or(0);
    auto rise = [&](long maximum) {
        exp += step;
        // The count may run past the maximum, but the shown value may not.
        SetCardExp(std::min(exp, maximum), maximum);
        sound.Step();
    };

    // Decided before the loop raises level, while the difference still shows whether a level was
    // gained.
    PlayLevelUpEffects(level < _stMCard->CurLv);
    while (level < _stMCard->CurLv) {
        if (exp < maxExp) {
            rise(maxExp);
        } else {
            ++level;
            // The overshoot is not carried over, as the final experience comes from the card and
            // not from this count.
            exp = 0;
            ShowReachedLevel(level);
            maxExp = ExpOfLevel(table, level).value_or(maxExp);
            ResetExpGauge(maxExp);
            CSoundManager::PlayEffect(UI_Card_Level);
        }
        co_await NextFrame();
    }
    // The last part rises to the card's own experience and may pass it by less than one step. A
    // card with no gain skips both loops.
    while (level == _stMCard->CurLv && exp < _stMCard->CurExp) {
        rise(_stMCard->MaxExp);
        co_await NextFrame();
    }
    UpdateCardInfo();
    ShowHintsAfterLevelUp();
}

void ManagementCardInfoUI::ShowHintsAfterLevelUp() {
    // Once the evolution hint has been seen, the shop hint takes its place. Otherwise the tutorial
    // opens, but only if the card can evolve.
    if (Preferences::Has(EvolutionHintSeenKey)) RunWhileAlive(CAlramManager::ShowHookShop());
    else if (_stMCard->evolutable == 1) TutorialPopups::ShowCardEvoTutorial();
}

void ManagementCardInfoUI::PlayAnimatiorExpUp() {
    // A value above 1 means that the effect has played through, so a run still under way is not
    // cut off.
    if (_aniExpUp->NormalizedTime() > 1) _aniExpUp->Play(EffectState);
}

} // namespace game
