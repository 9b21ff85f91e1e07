/*
 * Small helpers shared by the mission pages, for tooltips, gauges, stored tweens, the level gain
 * and the sound of a rising score. ScoreTicker alone keeps state, a count of its steps.
 */
#include "game/story/missions/widgets/mission_ui.h"
#include "engine/anim/stored_tween.h"
#include "engine/core/time.h"
#include "engine/scene/styles.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/player/state/player.h"
#include "game/shared_ui/player/level_exp_panel_control.h"
#include "game/story/current_play.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

void CloseTooltips() {
    CPopupManager::RemovePopupType(POPUP_TYPE::TOOLTIP);
    CPopupManager::RemovePopupType(POPUP_TYPE::TOOLTIP_MISSION_CARD);
}

// Style names count from 1, so part 0 takes "part-1".
Color PartColor(int part) { return StyleColor("part-" + std::to_string(part + 1)); }

void PlaceOnGauge(Ref<Object> object, float value, float maximum) {
    // A value of 30 out of 120 lands at 0.25 of the parent's width. A maximum of 0 or less gives
    // 1, which avoids the division.
    GameObjectHelperUtils::SetLocalPositionX_ParentWidthRatio(object, maximum > 0 ? value / maximum : 1, 1);
}

void ResetGaugeHead(Ref<Object> head) {
    constexpr float HeadHeight = 18;
    GameObjectHelperUtils::SetGameObjectLocalPositionY(head, HeadHeight);
    GameObjectHelperUtils::SetGameObjectLocalPositionX(head->Find("Fx_ProgressBar01"), 0);
    head->SetActive(false);
}

void PlayTweensForward(Ref<Object> object) {
    if (!object) return;
    for (Ref<StoredTween> tween : StoredTween::On(*object, "", true)) tween->Forwards();
}

void PlayExpGain(LevelExpPanelControl& panel) {
    // The old level comes from the play and the new one from the player, so the player must
    // already hold the result.
    panel.FromLevel(CurrentPlayState().PrevLevel, CurrentPlayState().PrevExp);
    panel.ToLevel(CPlayer::Instance().Level, CPlayer::Instance().EXP);
    panel.Play();
}

void ScoreTicker::Step() {
    constexpr int StepsPerTick = 3;
    // The step is counted before the time check, so steps taken while time is stopped still count
    // but stay silent. Otherwise steps 3, 6, 9 and so on sound.
    if (++steps % StepsPerTick == 0 && !Time::IsStopped()) CSoundManager::PlayEffect(SE_Score_Increase);
}

} // namespace game
