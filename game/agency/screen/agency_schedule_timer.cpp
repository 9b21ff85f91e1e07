/*
 * Runs a countdown and writes the remaining time into a text. Two flags decide which seconds,
 * notification and stream name are used. The stream comes from GlobalTimer by name, and OnTick
 * redraws the text and calls the end action when the stream reports its end.
 */
#include "game/agency/screen/agency_schedule_timer.h"
#include "engine/ui/text.h"
#include "game/agency/agency_manager.h"
#include "game/agency/countdowns.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/global_timer.h"
#include "game/data/resources/strings.h"
#include "game/settings/native_manager.h"
#include <utility>

namespace game {

DESCRIBE(AgencyScheduleTimer, Component, FIELD(TimeText));

// Schedules a line's notification, unless it is scheduled already.
static void SetNativeNoti(eNotiType type, long seconds, const char* titleKey, const char* textKey) {
    if (CNativeManager::checkHaveNativeNoti(type)) return;
    NotificationParams notification{.title = GetString(titleKey), .content = GetString(textKey), .noti_type = type};
    // A time that does not fit an int is passed on as 0.
    CNativeManager::RegisterNotification(notification, std::in_range<int>(seconds) ? int(seconds) : 0);
}

void AgencyScheduleTimer::ScheduleDataStartTimer(const AgencyScheduleData& schedule, bool isUrgent, bool isRunning, Callback onEnd) {
    constexpr long WarningSeconds = 300;
    // A run takes precedence: with both flags true, the countdown uses `last` and not `delay_ts`.
    bool isTimeLimit = isUrgent && !isRunning;
    long seconds = isTimeLimit ? schedule.delay_ts : schedule.last;
    eNotiType type = CAgencyManager::GetAgencyNotiType(schedule.kind, isTimeLimit);
    if (isRunning) SetNativeNoti(type, seconds, "Quest_Main_Agency_Task", "Agency_Push_Schedule_Complete");
    // With 1000 seconds left the warning is set for 700 seconds from now, which is 300 before the
    // end. With 300 or less there is none.
    if (isTimeLimit && seconds > WarningSeconds)
        SetNativeNoti(type, seconds - WarningSeconds, "Agency_Push_Title_TimeLimit", "Agency_Push_Schedule_TimeLimit");

    std::string name = isTimeLimit ? UrgentCountdownName(schedule.kind) : RunCountdownName(schedule.kind);
    if (OnTimeStream && OnTimeStream->GetKey() != name) Remove();
    // Set before OnTick is bound, so that the first tick already finds the new action.
    endAction = onEnd;
    TimeText->SetText(TimeTexts::GetAgencyMMSSTime(seconds));
    OnTimeStream = GlobalTimer::GetTimeStream(name);
    OnTimeStream->SetTime(seconds, 0, TimeStreamType::DECREASE)->OnTimeStreamObservable.Bind(this, &Self::OnTick);
}

void AgencyScheduleTimer::TutorialTime(long seconds) {
    Remove();
    TimeText->SetText(TimeTexts::GetAgencyMMSSTime(seconds));
}

void AgencyScheduleTimer::OnTick(TimeStreamData time) {
    TimeText->SetText(TimeTexts::GetAgencyMMSSTime(time.CurrentTime));
    if (time.IsEnd) endAction();
}

void AgencyScheduleTimer::Remove() {
    if (OnTimeStream) OnTimeStream->Remove();
    OnTimeStream = {};
}

void AgencyScheduleTimer::OnDestroy() {
    // The stream is held by name outside this component, so it is ended here, except while the
    // program quits.
    if (!Stage::IsQuitting()) Remove();
}

} // namespace game
