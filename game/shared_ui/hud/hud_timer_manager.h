// Counts down to the next action point and to the end of today's condition.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

struct TimeStreamData;

class HUDTimerManager : public Singleton<HUDTimerManager> {
  public:
    static void SetAPChargeTimer(long seconds); // to the next point; 0, or the player has all: nothing is counted
    static void SetTodayConditionTimer(long seconds);
    static void SetNativeNoti(long seconds); // the device tells when the player will have all points
    static void RemoveNativeNoti();

    static constexpr int AP_MAX_TIME = -9999999; // no point is on its way
    Value<int> APTime;
    Value<long> TodayConditionTime;
    Value<bool> IsTodayconditionTimeOut;

  private:
    void CountAP(TimeStreamData tick);
    void CountTodayCondition(TimeStreamData tick);
};

} // namespace game
