// Notifications of the device while the game is closed, and the number on its icon.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

enum class eNotiType { NONE, SCHEDULE_1, SCHEDULE_2, SCHEDULE_3, SCHEDULE_4, EMERGENCY_1, EMERGENCY_2, EMERGENCY_3, EMERGENCY_4, FEATHER };

struct NotificationParams {
    RECORD(NotificationParams)
    int request_code = 0;
    std::string title, content, ticker;
    int year = 0, month = 0, day = 0, hour = 0, minute = 0;
    eNotiType noti_type = eNotiType::NONE;
};

class CNativeManager : public Singleton<CNativeManager> {
  public:
    static int RegisterNotification(const NotificationParams& prm, int second);
    static void UnRegisterNotification(int nReqCode, eNotiType type);
    static std::vector<NotificationParams> GetAlarmList(eNotiType type);
    static bool checkHaveNativeNoti(eNotiType type);
    static void RemoveNativeNoti(eNotiType type);
    static void SetNotification(bool noti, bool night, bool plan, bool mobile, bool feather);
    static void ClearNotification(); // the number on the icon
    static void SharePicture(std::string file);
};

} // namespace game
