// One countdown of a schedule line, with the local notification that belongs to it.
#pragma once
#include "engine/core/component.h"
#include "game/agency/records.h"
#include "game/app/core/callback.h"
#include "game/app/system/time_stream.h"

namespace engine {
class Text;
} // namespace engine

namespace game {

class AgencyScheduleTimer : public Component {
    COMPONENT(AgencyScheduleTimer)
  public:
    // Counts down the run if `isRunning`, or else the time limit if `isUrgent`. A countdown of the same name goes on with the
    // new time, so that a popup which follows it stays attached.
    void ScheduleDataStartTimer(const AgencyScheduleData& schedule, bool isUrgent, bool isRunning, Callback onEnd);
    // Shows a time that stands still.
    void TutorialTime(long seconds);
    // Ends the countdown without its end action.
    void Remove();

  private:
    void OnDestroy() override;
    void OnTick(TimeStreamData time);

    Ref<Text> TimeText;
    Ref<TimeStream> OnTimeStream;
    Callback endAction;
};

} // namespace game
