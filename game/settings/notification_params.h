// A notification that the device is to show while the game is closed.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

enum class eNotiType { NONE, SCHEDULE_1, SCHEDULE_2, SCHEDULE_3, SCHEDULE_4, EMERGENCY_1, EMERGENCY_2, EMERGENCY_3, EMERGENCY_4, FEATHER };

struct NotificationParams {
    RECORD(NotificationParams)
    // The number that the device gave the request.
    int request_code = 0;
    std::string title, content, ticker;
    int year = 0, month = 0, day = 0, hour = 0, minute = 0;
    eNotiType noti_type = eNotiType::NONE;
};

struct NotiList {
    RECORD(NotiList)
    std::vector<NotificationParams> list;
};

} // namespace game
