// The calls into the platform's alarm class. Features use CNativeManager instead.
#pragma once
#include "game/settings/notification_params.h"

namespace game::Native {

// Schedules, cancels and lists single notifications.
struct AndroidLocalPush {
    // Returns the alarm class's result, or 0 if the class is missing.
    static int RegisterNotification(const NotificationParams& p, int second);
    static void UnRegisterNotification(eNotiType type, int requestCode);
    static std::vector<NotificationParams> GetAlarmList(eNotiType type);
};

// Adds the settings that apply to all notifications.
struct CAOSManager : AndroidLocalPush {
    // Returns the full name of the alarm class, which is a service setting.
    static const std::string& AndroidClassName();
    static void SetNotification(bool noti, bool night, bool plan, bool mobile, bool feather);
    static void SetBadgeCount(int count);
};

} // namespace game::Native
