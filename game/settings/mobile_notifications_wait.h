// While it is enabled, no phone event is announced.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class MobileNotificationsWait : public Component {
    COMPONENT(MobileNotificationsWait)
  private:
    void OnEnable() override;
    void OnDisable() override;
};

} // namespace game
