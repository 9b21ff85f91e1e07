// Holds phone events back while its object is shown.
#pragma once
#include "engine/core/component.h"
#include "game/settings/alram_manager.h"

namespace game {
using namespace engine;

class MobileNotificationsWait : public Component {
    COMPONENT(MobileNotificationsWait)
  private:
    void OnEnable() override;
    void OnDisable() override;
    std::optional<AlarmsHeldBack> alarms;
};

} // namespace game
