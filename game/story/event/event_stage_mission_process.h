// The root of the pages of an event's card mission. It describes the mission to them in the terms of a story mission.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class EventStageMissionEnterPage;

class EventStageMissionProcess : public Component {
    COMPONENT(EventStageMissionProcess)
  public:
    void Initialize();
    void MoveToMissionEnterPage();

  private:
    Ref<EventStageMissionEnterPage> MissionEnterPage;
};

} // namespace game
