#include "game/settings/native_manager.h"
#include "engine/data/json.h"
#include "engine/device/device.h"
#include "engine/device/native_bridge.h"
#include "engine/text/utf.h"
#include "game/data/resources/strings.h"
#include "game/publisher/corvane_log.h"
#include "game/settings/local_alarms.h"
#include "game/settings/native_alarm_bridge.h"

namespace game {

FIELDS(NotificationParams, request_code, title, content, ticker, year, month, day, hour, minute, noti_type);
FIELDS(NotiList, list);

using Native::CAOSManager;

CNativeManager::CNativeManager() {
    if (!NativeBridge::Has(CAOSManager::AndroidClassName())) LocalAlarms::Provide();
}

int CNativeManager::RegisterNotification(const NotificationParams& prm, int second) {
    if (Trimmed(prm.title).empty() || Trimmed(prm.content).empty()) return 0;
    return CAOSManager::RegisterNotification(prm, second);
}

void CNativeManager::UnRegisterNotification(int nReqCode, eNotiType type) { CAOSManager::UnRegisterNotification(type, nReqCode); }

std::vector<NotificationParams> CNativeManager::GetAlarmList(eNotiType type) { return CAOSManager::GetAlarmList(type); }

void CNativeManager::RemoveNativeNoti(eNotiType type) {
    for (const NotificationParams& note : GetAlarmList(type)) UnRegisterNotification(note.request_code, type);
}

void CNativeManager::SetNotification(bool noti, bool night, bool plan, bool mobile, bool feather) {
    CAOSManager::SetNotification(noti, night, plan, mobile, feather);
}

void CNativeManager::ClearNotification() { CAOSManager::SetBadgeCount(0); }

void CNativeManager::ShareAndroidImage(std::string file) {
    Device::Instance().Share(std::move(file), GetString("Styling_SNS_default_message"));
}

void CNativeManager::SharePicture(std::string file) {
    ShareAndroidImage(std::move(file));
    CorvaneLog::SendCorvaneLog_Cosmetic_ShareCosmetic();
}

} // namespace game
