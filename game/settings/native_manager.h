// Notifications of the device while the game is closed, the number on its icon, and pictures that are shared.
#pragma once
#include "engine/core/stage.h"
#include "game/settings/notification_params.h"

namespace game {

class CNativeManager : public Singleton<CNativeManager> {
  public:
    CNativeManager();
    static int RegisterNotification(const NotificationParams& prm, int second); // 0: not set, a text is missing
    static void UnRegisterNotification(int nReqCode, eNotiType type);
    static std::vector<NotificationParams> GetAlarmList(eNotiType type);

    static bool checkHaveNativeNoti(eNotiType type) { return !GetAlarmList(type).empty(); }

    static void RemoveNativeNoti(eNotiType type);
    static void SetNotification(bool noti, bool night, bool plan, bool mobile, bool feather); // the player's switches
    static void ClearNotification(); // the number on the icon
    static void SharePicture(std::string file);
};

} // namespace game
