// Notifications that the device shows after a delay. The program does not use them.
#pragma once
#include "engine/data/json.h"
#include <optional>

namespace CorvaneS {

enum class NotificationPayloadType { Default = 0, Image = 1, Animation = 2, Movie = 3, Expanded = 10 };

// What a notification shows and opens.
struct NotificationPayload {
    using Text = std::optional<std::string>;
    NotificationPayloadType Type{};
    Text Title, Message;
    engine::Json Extras;
    Text FileUrl, ExecuteUrl, LargeIconUrl, BigTitle, BigContent;

    // A payload that is read from JSON keeps no extras.
    static NotificationPayload FromJson(const engine::Json& object);
    // Leaves out the members that are not set.
    engine::Json toDictionary() const;
    std::string ToString() const;
};

class LocalNotification {
  public:
    // These two set and read whether notifications are shown while the game is in the foreground.
    static void SetEnabledForegroundLocalNotification(bool enable);
    static bool EnabledForegroundLocalNotification();
    // Schedules a notification. Returns the id for CancelLocalNotification, or -1 where there is no native half.
    static int SetLocalNotification(int seconds, int groupID, const std::optional<NotificationPayload>& payload);
    static bool CancelLocalNotification(int notificationID);
    static bool CancelAllLocalNotifications();
};

} // namespace CorvaneS
