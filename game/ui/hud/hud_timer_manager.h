// Counts down to the next action point and to the end of today's condition.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

class HUDTimerManager : public Singleton<HUDTimerManager> {
  public:
    static void SetAPChargeTimer(long seconds);
    static void SetTodayConditionTimer(long seconds);
    static void SetNativeNoti(long seconds);
    static void RemoveNativeNoti();

    Value<int> APTime;
    Value<long> TodayConditionTime;
    Value<bool> IsTodayconditionTimeOut;
};

} // namespace game
