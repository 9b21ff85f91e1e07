/*
 * Shows a countdown in a text and runs a callback once at its end. Start sets a named stream on
 * the global timer, whose ticks reach OnCooldownTick.
 */
#include "game/shared_ui/ads/ad_cooldown.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/countdown.h"

namespace game {

void AdCooldown::Start(long seconds, Ref<Text> text, Callback onOver) {
    label = text;
    over = onOver;
    label->SetText(TimeTexts::GetHHMMSSTime(double(std::max(0L, seconds))));
    if (seconds <= 0) return Stop();
    isRunning = true;
    Ref<TimeStream> timer = GlobalTimer::GetTimeStream(timerName);
    timer->SetTime(double(seconds), 0, TimeStreamType::DECREASE)->OnTimeStreamObservable.Bind(this, &AdCooldown::OnCooldownTick);
}

void AdCooldown::Stop() {
    isRunning = false;
    GlobalTimer::RemoveTimeStream(timerName);
}

void AdCooldown::OnCooldownTick(const TimeStreamData& tick) {
    if (label) label->SetText(TimeTexts::GetHHMMSSTime(double(SecondsLeft(tick))));
    if (!tick.IsEnd) return;
    // Stopping first and emptying the callback before it runs lets the callback call Start again
    // without losing the new countdown.
    Stop();
    std::exchange(over, {})();
}

} // namespace game
