// One schedule line on the agency's screen.
#pragma once
#include "engine/core/component.h"
#include "game/agency/records.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class AgencyScheduleTimer;

class AgencyScheduleSlot : public Component {
    COMPONENT(AgencyScheduleSlot)
  public:
    // Shows a line from scratch. The countdowns of the record before it end, or go on with the new time.
    void SetScheduleData(std::shared_ptr<AgencyScheduleData> schedule);
    void SetStatData(const AgencyStatData& stat);
    // Marks the members who work on this line, or the whole group if all seven do.
    void SetJoiningMember();
    // Ends the countdowns and forgets the record.
    void Remove();

    std::shared_ptr<AgencyScheduleData> ScheduleData;

  private:
    void OnWake() override;
    void ShowStateMark();
    void ShowTimeLimit();
    void ShowRun();
    Async<> OnTimeLimitOver();
    void OnRunOver();
    Async<> OnTap();
    void Collect();
    Async<> OpenSchedule();

    Ref<Text> ScheduleName, StatLevel;
    Ref<AgencyScheduleTimer> EmergencyTimer, ScheduleGoingTimer;
    Ref<Object> ScheduleTimerObj, ScheduleArrowObj, ScheduleCompleteObj;
    std::vector<Ref<Object>> MemberList; // in display order; the last stands for the group
};

} // namespace game
