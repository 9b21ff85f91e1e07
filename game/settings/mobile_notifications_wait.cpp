#include "game/settings/mobile_notifications_wait.h"
#include "game/settings/alram_manager.h"

namespace game {

DESCRIBE(MobileNotificationsWait, Component);

void MobileNotificationsWait::OnEnable() { CAlramManager::HoldBack(); }

void MobileNotificationsWait::OnDisable() { CAlramManager::RemoveWaitCount(); }

} // namespace game
