/*
 * Holds an AlarmsHeldBack guard from OnEnable to OnDisable, which keeps its WaitCount raised.
 */
#include "game/settings/mobile_notifications_wait.h"

namespace game {

DESCRIBE(MobileNotificationsWait, Component);

void MobileNotificationsWait::OnEnable() { alarms.emplace(); }

void MobileNotificationsWait::OnDisable() { alarms.reset(); }

} // namespace game
