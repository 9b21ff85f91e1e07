// What the roulette shows in each state, and the animation from the spinning reels to the result.
#include "engine/anim/clip_player.h"
#include "engine/anim/stored_tween.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_object.h"
#include "game/quests/todaycondition/popup_today_condition.h"
#include "game/quests/todaycondition/redraw_buttons.h"
#include "game/quests/todaycondition/today_condition_reel.h"
#include <utility>

namespace game {

using enum PopupTodayCondition::UI_STATE;

// A redraw spins for 1.3 s, stops three reels 0.4 s apart and waits 1 s more, so its reveal begins
// after 1.3 + 1.2 + 1 = 3.5 s.
constexpr double SpinSeconds = 1.3, ReelStopSeconds = 0.4, RevealDelay = 1;
constexpr bool NativeSize = false;
constexpr const char *STR_TITLE = "TodayCondition_UI_Title", *STR_RESULT_SUBTITLE = "TodayCondition_UI_SubTitle";

// States.

void PopupTodayCondition::EnterState(UI_STATE state) {
    // These settings depend only on the new state, so it does not matter which state came before.
    // Later steps switch on more: AcceptStopTap the stop tap, RemoveClock the skip, and
    // SetResultBox the wake-up message.
    cur_state = state;
    isEnableTouchButton = state == START;
    isEnableSkip = false;

    TitleText->SetActive(state != ANIMATION);
    TitleText->SetText(GetString(state == RESULT ? STR_RESULT_SUBTITLE : STR_TITLE));
    CloseButton->SetActive(true);
    SkipButton->SetActive(false);
    TopStringObj->SetActive(state == START);
    BG_Bottom->SetActive(state != RESULT);
    WhiteDimAni->SetActive(false);

    clockBoxTween->SetActive(state != RESULT);
    // An earlier reveal may have run this tween to its end in RemoveClock, so the clock must be
    // put back before it is shown for a new draw.
    if (state != RESULT) clockBoxTween->Rewind();
    ShowMessage(state == START);
    TouchButton->SetActive(state == START);
    StartObj->SetActive(state == START);
    BottomStartText->SetActive(state == START);
    BottomAniText->SetActive(false);
    RouletteObj->SetActive(state == ANIMATION);
    for (const char* effect : {"FX_ZZ", "FX_ring"}) ClockAni->GetObject().Find(effect)->SetActive(state == START);

    BuffBoxAni->SetActive(state == RESULT);
    WakeUpMsgText->SetActive(false);
    BuffGuide->SetActive(state == RESULT);
    RemainTimeObj->SetActive(state == RESULT);
    redrawButtons->SetActive(state == RESULT);
}

void PopupTodayCondition::ShowMessage(bool isShown) {
    messageTween->SetActive(isShown);
    if (isShown) messageTween->Restart();
}

// A refused draw may lead here while the reels spin.
void PopupTodayCondition::InitStart() {
    spinning.Stop();
    revealing.Stop();
    removingClock.Stop();
    StopRouletteSound();
    // If this stayed set, the back key would jump to a reveal instead of closing the popup.
    isStopRouletteAni = false;
    EnterState(START);
    ClockAni->Play("FX_todaycondition_clock");
}

void PopupTodayCondition::InitResult() {
    EnterState(RESULT);
    SetResultData();
}

void PopupTodayCondition::SetResultData() {
    redrawButtons->Show(conditionData);
    ResourceLookups::GetSprite(conditionData.result_image, MemberImg, NativeSize);
    BuffGuide->SetText(CTodayConditionDataManager::GetTodayconditionDesc());
    // The flag is read and cleared in one step. After a reveal or a skip it is false, because
    // SetResultBox has filled the icons already and the caller has chosen the clip.
    if (!std::exchange(isStartResult, false)) return;
    ShowResultIcons();
    BuffBoxAni->Play("FX_todaycondition_Ani_Skip");
}

void PopupTodayCondition::ShowResultIcons() {
    // The order must match the children of the box: member, ability, bonus. The last child also
    // shows the bonus as text.
    TodayConditionInfo_SlotInfo results[] = {conditionData.member, conditionData.state, conditionData.effect};
    for (int i = 0; i < int(std::size(results)); ++i)
        ResourceLookups::GetSprite(results[i].icon, ResultAniBoxObj->Child(i)->Find("Img")->Get<Image>(), NativeSize);
    ResultAniBoxObj->Children().back()->Find("Text")->Get<Text>()->SetText(CTodayConditionDataManager::GetEffectValue());
}

void PopupTodayCondition::SetResultBox() {
    ShowResultIcons();
    std::string lines[] = {conditionData.member_text1, conditionData.member_text2, conditionData.member_text3};
    for (int i = 0; i < int(std::size(lines)); ++i) BuffContentObj->Child(i)->Find("Text")->Get<Text>()->SetText(GetString(lines[i]));
    ResourceLookups::GetSprite(conditionData.result_image, MemberImg, NativeSize);
    WakeUpMsgText->SetActive(true);
    WakeUpMsgText->SetText(GetString(conditionData.result_text1));
}

// Spinning and stopping.

void PopupTodayCondition::OnTouch() {
    // The first tap only starts the reels and sends nothing. The second asks for the draw, and the
    // reels spin on until the answer arrives.
    if (cur_state == START) {
        CSoundManager::PlayTouchSound();
        RouletteAniStart(false);
    } else if (cur_state == ANIMATION && isEnableTouchButton) {
        CSoundManager::PlayTouchSound();
        RunWhileAlive(SendPacket_Result(DrawKind::First));
    }
}

void PopupTodayCondition::RouletteAniStart(bool isRewake) {
    EnterState(ANIMATION);
    ClockAni->Stop();
    ClockAni->GetObject().SetPosition({});
    ClockAni->GetObject().SetAngles({});
    for (Ref<TodayConditionReel> each : reel) {
        each->SetPosition();
        each->spin = true;
    }
    cSoundObject = CSoundManager::PlayEffect(effect_TodayC_Roulette, Repeat::Loop);
    spinning = isRewake ? RewakeRouletteAni() : AcceptStopTap();
}

Async<> PopupTodayCondition::AcceptStopTap() {
    co_await Seconds(SpinSeconds);
    isEnableTouchButton = true;
    TouchButton->SetActive(true);
    ShowMessage(true);
    BottomAniText->SetActive(true);
}

// The result of a new draw is known before its reels start, so they stop by themselves.
Async<> PopupTodayCondition::RewakeRouletteAni() {
    // This is set before the wait, so the back key already leads to the reveal while the reels
    // still spin.
    isStopRouletteAni = true;
    co_await Seconds(SpinSeconds);
    RouletteAniStop();
    co_await RouletteAniStopAfter();
}

void PopupTodayCondition::RouletteAniStop() {
    isEnableTouchButton = false;
    isStopRouletteAni = true;
    CloseButton->SetActive(false);
    BottomAniText->SetActive(false);
    ShowMessage(false);
}

Async<> PopupTodayCondition::RouletteAniStopAfter() {
    // With three reels the stops come at 0.4, 0.8 and 1.2 s. spin is cleared before StopPosition,
    // or OnFrame would move the items off their rows.
    for (Ref<TodayConditionReel> each : reel) {
        co_await Seconds(ReelStopSeconds);
        each->spin = false;
        each->StopPosition();
        CSoundManager::PlayEffect(effect_TodayC_Stop);
    }
    RouletteStopAfter();
}

void PopupTodayCondition::StopRouletteSound() {
    if (cSoundObject) cSoundObject->SoundStop();
    cSoundObject = nullptr;
}

// The reveal.

void PopupTodayCondition::RouletteStopAfter() {
    // The reveal is set up here, whether the reels have all stopped or the back key cut them
    // short. From now on the back key closes the popup.
    isStopRouletteAni = false;
    StopRouletteSound();
    SetResultBox();
    revealing = Reveal();
}

Async<> PopupTodayCondition::Reveal() {
    // Shows the player, starts the clip and returns a wait as long as the clip, so each co_await
    // on it lasts until the clip is over.
    auto play = [](Ref<ClipPlayer> player, const char* clip) {
        player->SetActive(true);
        player->Play(clip);
        return Seconds(player->Length(clip));
    };
    co_await Seconds(RevealDelay);
    CSoundManager::PlayEffect(effect_TodayC_Change);
    removingClock = RemoveClock();
    co_await play(WhiteDimAni, "FX_todaycondition_WhiteDim");
    co_await play(BuffBoxAni, "FX_todaycondition_Ani");

    CSoundManager::PlayEffect(effect_TodayC_Result);
    sunRing->SetActive(true);
    co_await play(BuffBoxAni, "FX_todaycondition_BuffBox");

    sunRing->SetActive(false);
    // This clip is not waited for and plays on over the result screen. InitResult starts no other
    // clip, as isStartResult is false here.
    BuffBoxAni->Play("FX_todaycondition_ChangeText");
    InitResult();
}

Async<> PopupTodayCondition::RemoveClock() {
    clockBoxTween->Restart();
    co_await clockBoxTween->End();
    BG_Bottom->SetActive(false);
    // A skip is allowed only once the clock is gone, so AllStopAni need not stop removingClock.
    isEnableSkip = true;
    SkipButton->SetActive(true);
}

void PopupTodayCondition::HideWhiteDim() {
    WhiteDimAni->Stop();
    WhiteDimAni->SetActive(false);
}

void PopupTodayCondition::OnSkip() {
    if (isEnableSkip) {
        // The animations are stopped first, or Reveal would go on and change the screen after the
        // result is shown. InitResult then turns isEnableSkip off, so a second tap does nothing.
        AllStopAni();
        InitResult();
    }
}

void PopupTodayCondition::AllStopAni() {
    spinning.Stop();
    revealing.Stop();
    StopRouletteSound();
    clockBoxTween->Pause();
    HideWhiteDim();
    sunRing->SetActive(false);
    BuffBoxAni->SetActive(true);
    BuffBoxAni->Play("FX_todaycondition_Ani_Skip");
}

} // namespace game
