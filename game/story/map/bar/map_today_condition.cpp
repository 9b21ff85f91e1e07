// The bottom bar's icon of today's condition.
#include "engine/anim/clip_player.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/time_texts.h"
#include "game/data/shared_parameter.h"
#include "game/net/packet/is_granted.h"
#include "game/quests/today_condition_data_manager.h"
#include "game/shared_ui/hud/hud_timer_manager.h"
#include "game/story/map/bar/map_bottom_ui_control.h"
#include "game/story/map/map_helpers.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/event_popups.h"

namespace game {

// Returned by reference, so each call reads the shared value as it is at that moment, including
// one that arrived during a request.
static const std::optional<TodayConditionInfo>& TodayCondition() { return CSharedParameter::Instance().CurrentTodayConditionInfo; }

bool MapBottomUIControl::HideConditionIfTooEarly() {
    bool isTooEarly = TutorialManager::Instance().CurrentStep < TutorialSteps::MemberStory;
    if (isTooEarly) TodayConditionButton->SetActive(false);
    return isTooEarly;
}

void MapBottomUIControl::SetTodayConditionBuff() {
    if (HideConditionIfTooEarly()) return;
    // A condition already in the shared data is shown without a request; only an empty one is
    // fetched.
    if (TodayCondition()) ShowTodayCondition();
    else RunWhileAlive(FetchTodayCondition());
}

Async<> MapBottomUIControl::FetchTodayCondition() {
    // A refused request leaves the button as it was. After a granted one ShowTodayCondition reads
    // the shared data again, so an empty result still hides the button.
    if (co_await IsGranted(CTodayConditionDataManager::SendPacket())) ShowTodayCondition();
}

void MapBottomUIControl::ShowTodayCondition() {
    TodayConditionButton->SetActive(TodayCondition().has_value());
    TodayConditionButton->Bind(this, &Self::OpenTodayCondition, ShortRest);
    FillTodayCondition();
}

void MapBottomUIControl::SetRenewalTodayConditionBuff() {
    // Renews only the contents. The button's visibility and its click handler stay as
    // ShowTodayCondition left them.
    if (!HideConditionIfTooEarly()) FillTodayCondition();
}

void MapBottomUIControl::OpenTodayCondition() { EventPopups::ShowPopupTodayCondition(); }

void MapBottomUIControl::FillTodayCondition() {
    constexpr bool NativeSize = false;
    const Value<long>& timeLeft = HUDTimerManager::Instance().TodayConditionTime;
    // The old binding goes first. Otherwise a countdown bound for an earlier condition could still
    // switch the button on after the early return below.
    timeLeft.Unbind(this);
    // A gdid of zero or less counts as no condition. Passing 0 seconds puts the button into its
    // off look, and the timer stays unbound.
    if (!TodayCondition() || TodayCondition()->gdid <= 0) return ShowConditionTime(0);
    ResourceLookups::GetSprite(TodayCondition()->member.icon, TodayConditionButton->Find<Image>("On/Member/Img"), NativeSize);
    ResourceLookups::GetSprite(TodayCondition()->state.icon, TodayConditionButton->Find<Image>("On/Buff/Property/Img"), NativeSize);
    TodayConditionButton->Find<Text>("On/Buff/Text")->SetText(CTodayConditionDataManager::GetEffectValue());
    timeLeft.Bind(this, &Self::ShowConditionTime);
}

// With 90 seconds left the button is on and the time is written. At 0 or below the "Off" clip is
// enabled instead, and the time text keeps its last value.
void MapBottomUIControl::ShowConditionTime(long seconds) {
    bool isRunning = seconds > 0;
    TodayConditionButton->Find<ClipPlayer>("Off")->SetEnabled(!isRunning);
    TodayConditionButton->SetOn(isRunning);
    if (isRunning) TodayConditionButton->Find<Text>("On/Time/Text")->SetText(TimeTexts::GetHHMMSSTime(double(seconds)));
}

} // namespace game
