// Notifications of the device while the game is closed, the number on its icon, and pictures that are shared.
#pragma once
#include "game/common/singleton.h"
#include "game/settings/notification_params.h"

namespace game {

class CNativeManager : public Singleton<CNativeManager, Forgets::Nothing> {
  public:
    CNativeManager();
    // Returns 0, and schedules nothing, if the title or the content is blank.
    static int RegisterNotification(const NotificationParams& prm, int second);
    static void UnRegisterNotification(int nReqCode, eNotiType type);
    static std::vector<NotificationParams> GetAlarmList(eNotiType type);

    static bool checkHaveNativeNoti(eNotiType type) { return !GetAlarmList(type).empty(); }

    static void RemoveNativeNoti(eNotiType type);
    // Passes the player's notification switches to the platform.
    static void SetNotification(bool noti, bool night, bool plan, bool mobile, bool feather);
    // Sets the app icon's badge count to 0.
    static void ClearNotification();
    // Opens the platform's share sheet with the picture.
    static void ShareAndroidImage(std::string file);
    // Shares the picture and sends the game log for it.
    static void SharePicture(std::string file);
};

} // namespace game
