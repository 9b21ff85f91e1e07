/*
 * Runs two countdowns on the global timer, one to the next action point and one to the end of
 * today's condition, and publishes the seconds left as values that the screen can bind to. When
 * the first one ends, CountAP adds the points due and starts the next through SetAPChargeTimer,
 * until the points are full. Each start also plans the notification for full points anew.
 */
#include "game/shared_ui/hud/hud_timer_manager.h"
#include "engine/core/describe.h"
#include "game/app/system/defines.h"
#include "game/app/system/global_timer.h"
#include "game/data/resources/strings.h"
#include "game/player/state/player.h"
#include "game/settings/native_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include <algorithm>
#include <limits>

namespace game {

static constexpr const char *AP_TIMER_KEY = "aptimerkey", *TODAYCONDITION_TIMER_KEY = "todayconditiontimerkey";

Ref<TimeStream> HUDTimerManager::GetHUDTimeStream() { return GlobalTimer::GetTimeStream(AP_TIMER_KEY); }

Ref<TimeStream> HUDTimerManager::GetTodayconditionTimeStream() { return GlobalTimer::GetTimeStream(TODAYCONDITION_TIMER_KEY); }

// Action points.

static long PointsPerPeriod() {
    int points = 0;
    // The setting is stored as text. If it does not parse, the result is 0.
    return ParseInto(&points, ShapeOf<int>(), CDefines::GetConfigureString(CONFIGURE_TYPE::AP_CHARGING_MIMUTE)) ? points : 0;
}

void HUDTimerManager::SetAPChargeTimer(long seconds) {
    HUDTimerManager& self = Instance();
    const CPlayer& player = CPlayer::Instance();
    if (seconds <= 0 || player.AP >= player.MAX_AP) {
        GlobalTimer::RemoveTimeStream(AP_TIMER_KEY);
        RemoveNativeNoti();
        // A marker, not a time: HUDValues shows the text for full points when it sees this value.
        self.APTime = AP_MAX_TIME;
        return;
    }
    SetNativeNoti(seconds);
    GetHUDTimeStream()
        ->SetTime(double(seconds), 0, TimeStreamType::DECREASE, true)
        ->OnTimeStreamObservable.Bind(&self, &HUDTimerManager::CountAP);
}

void HUDTimerManager::CountAP(TimeStreamData tick) {
    long left = long(tick.CurrentTime);
    CPlayer::SetStatusValue(PLAYER_STATUS::AP_LEAVE_SEC, left);
    APTime = int(left);
    if (!tick.IsEnd) return;

    // The game may have slept for hours, so that whole periods have passed since. The shown time is rounded down: a next countdown from it
    // would bring each point up to a second earlier than the server does.
    const CPlayer& player = CPlayer::Instance();
    // RealCurrentTime runs below zero once the countdown is overdue. With a period of 300 seconds
    // and 700 seconds overdue, passed is 2. At one point per period that gives 1 + 2 = 3 points,
    // and the next countdown takes 300 - 100 = 200 seconds.
    long loop = player.AP_LOOP_SEC, late = -long(tick.RealCurrentTime), passed = loop > 0 ? late / loop : 0;
    long points = std::min(player.AP + 1 + passed * PointsPerPeriod(), long(player.MAX_AP));
    // The line above caps the sum at the maximum. A player who already has more, say 12 of 10,
    // keeps the 12.
    CPlayer::SetStatusValue(PLAYER_STATUS::AP, std::max(points, long(player.AP)));
    // Must follow the new balance, since SetAPChargeTimer compares it with the maximum. A period
    // of 0 passes 0 and stops the countdown.
    SetAPChargeTimer(loop > 0 ? loop - late % loop : 0);
    // No icon flies for these points, so the header is told of an arrival, or the gain would stay
    // held.
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ActionIconAni(REWARD_TYPE::AP);
}

// Rounds up, as a part of a period brings nothing: 7 points at 3 per period take (7 + 2) / 3 = 3
// periods. A step of 0 gives the upper limit instead of a division by zero.
static long PeriodsToGain(long points) {
    constexpr long MaxPeriods = 9999;
    if (points <= 0) return 0;
    long step = PointsPerPeriod();
    return step > 0 ? std::min((points + step - 1) / step, MaxPeriods) : MaxPeriods;
}

void HUDTimerManager::SetNativeNoti(long seconds) {
    // Removes the earlier plan first, so that its outdated time does not remain.
    RemoveNativeNoti();
    const CPlayer& player = CPlayer::Instance();
    long periods = PeriodsToGain(player.MAX_AP - player.AP - 1); // The running countdown brings one point.
    // With 6 of 10 points, one point per 300 seconds and 120 seconds left, 3 periods follow the
    // running one: 900 + 120 = 1020 seconds.
    long delay = player.AP_LOOP_SEC * periods + seconds;
    if (delay > std::numeric_limits<int>::max()) delay = 0;
    NotificationParams noti{.title = GetString("Service_Push_Title"), .content = GetString("Service_Push_Feather")};
    noti.noti_type = eNotiType::FEATHER;
    CNativeManager::RegisterNotification(noti, int(delay));
}

void HUDTimerManager::RemoveNativeNoti() { CNativeManager::RemoveNativeNoti(eNotiType::FEATHER); }

// Today's condition.

void HUDTimerManager::SetTodayConditionTimer(long seconds) {
    HUDTimerManager& self = Instance();
    if (seconds > 0) {
        GetTodayconditionTimeStream()
            ->SetTime(double(seconds), 0, TimeStreamType::DECREASE)
            ->OnTimeStreamObservable.Bind(&self, &HUDTimerManager::CountTodayCondition);
        return;
    }
    // Leaves the same state as the last tick of a countdown: no time left and the flag set.
    GlobalTimer::RemoveTimeStream(TODAYCONDITION_TIMER_KEY);
    self.TodayConditionTime = 0;
    self.IsTodayconditionTimeOut = true;
}

void HUDTimerManager::CountTodayCondition(TimeStreamData tick) {
    TodayConditionTime = std::max(0L, long(tick.CurrentTime));
    // Each tick writes the flag, so a new countdown also clears it after an earlier end.
    IsTodayconditionTimeOut = tick.IsEnd;
}

} // namespace game
