#include "game/settings/native_manager.h"
#include "engine/data/json.h"
#include "engine/device/device.h"
#include "engine/device/native_bridge.h"
#include "engine/text/utf.h"
#include "game/data/resources/strings.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/service_settings.h"
#include "game/settings/local_alarms.h"

namespace game {

FIELDS(NotificationParams, request_code, title, content, ticker, year, month, day, hour, minute, noti_type);
FIELDS(NotiList, list);

CNativeManager::CNativeManager() {
    if (!NativeBridge::Has(ServiceSettings::Get().alarmClass)) LocalAlarms::Provide(); // a device brings its own
}

template <class R = void> static R Call(const char* operation, std::vector<NativeValue> arguments) {
    CNativeManager::Instance();
    return NativeBridge::Call<R>(ServiceSettings::Get().alarmClass, operation, std::move(arguments));
}

static bool IsBlank(const std::string& text) { return Trimmed(text).empty(); }

int CNativeManager::RegisterNotification(const NotificationParams& prm, int second) {
    if (IsBlank(prm.title) || IsBlank(prm.content)) return 0;
    return Call<int>("setAlarm", {int(prm.noti_type), prm.ticker, prm.title, prm.content,
                                  std::vector<int>{prm.year, prm.month, prm.day, prm.hour, prm.minute}, second});
}

void CNativeManager::UnRegisterNotification(int nReqCode, eNotiType type) { Call("cancelAlarm", {int(type), nReqCode}); }

std::vector<NotificationParams> CNativeManager::GetAlarmList(eNotiType type) {
    return Json::Parse(Call<std::string>("getAlarmList", {int(type)})).As<NotiList>().list;
}

void CNativeManager::RemoveNativeNoti(eNotiType type) {
    for (const NotificationParams& note : GetAlarmList(type)) UnRegisterNotification(note.request_code, type);
}

void CNativeManager::SetNotification(bool noti, bool night, bool plan, bool mobile, bool feather) {
    Call("setNotification", {int(noti), int(night), int(plan), int(mobile), int(feather)});
}

void CNativeManager::ClearNotification() { Call("SetBadgeCount", {0}); }

void CNativeManager::SharePicture(std::string file) {
    Device::Instance().Share(std::move(file), GetString("Styling_SNS_default_message"));
    CorvaneLog::SendCorvaneLog_Cosmetic_ShareCosmetic();
}

} // namespace game
