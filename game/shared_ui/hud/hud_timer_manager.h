// Counts down to the next action point and to the end of today's condition.
#pragma once
#include "game/common/singleton.h"

namespace game {
using namespace engine;

class TimeStream;
struct TimeStreamData;

class HUDTimerManager : public Singleton<HUDTimerManager, Forgets::AtAccountChange> {
  public:
    // Counts down to the next action point. It stops for 0 seconds or full points.
    static void SetAPChargeTimer(long seconds);
    static void SetTodayConditionTimer(long seconds);

    void OnAccountChange() { SetTodayConditionTimer(0); }

    // Schedules the notification for full action points, given the seconds to the next point.
    static void SetNativeNoti(long seconds);
    static void RemoveNativeNoti();

    // These return the running countdown, or a new one that is yet to be set.
    static Ref<TimeStream> GetHUDTimeStream();
    static Ref<TimeStream> GetTodayconditionTimeStream();

    // APTime has this value while no countdown runs.
    static constexpr int AP_MAX_TIME = -9999999;
    Value<int> APTime;
    Value<long> TodayConditionTime;
    Value<bool> IsTodayconditionTimeOut;

  private:
    void CountAP(TimeStreamData tick);
    void CountTodayCondition(TimeStreamData tick);
};

} // namespace game
