/*
 * Answers the push consent, device key and game log calls by reporting each call's name to
 * NotBuilt, without using the arguments.
 */
#include "game/common/not_built.h"
#include "game/sdk/services/common_log.h"
#include "game/sdk/services/push_notification.h"
#include "game/sdk/services/util.h"

namespace CorvaneS {
using game::NotBuilt;

Async<std::optional<AllowTypes>> PushNotification::GetAllowPushNotification() {
    NotBuilt("PushNotification.GetAllowPushNotification");
    // The header reads an empty optional as a refusal.
    return std::optional<AllowTypes>();
}

Async<bool> PushNotification::SetAllowPushNotification(AllowTypes) {
    NotBuilt("PushNotification.SetAllowPushNotification");
    // Tells the caller that the types were not taken.
    return false;
}

std::string Util::GetZQDeviceKey() {
    NotBuilt("Util.GetZQDeviceKey");
    return "";
}

void CommonLog::SendGameLog(int, int, std::string, Json) { NotBuilt("CommonLog.SendGameLog"); }

} // namespace CorvaneS
