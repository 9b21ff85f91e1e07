/*
 * Turns typed calls into calls by method name on the alarm class that the service settings name.
 * Each one goes through Call, which first makes sure that some class answers to that name.
 */
#include "game/settings/native_alarm_bridge.h"
#include "engine/data/json.h"
#include "engine/device/native_bridge.h"
#include "game/publisher/service_settings.h"
#include "game/settings/native_manager.h"

namespace game::Native {

template <class R = void> static R Call(const char* method, std::vector<NativeValue> arguments) {
    // The constructor of CNativeManager must not itself come through Call, because its instance
    // would not be complete yet.
    CNativeManager::Instance(); // It provides the alarm class where the platform has none.
    return NativeBridge::Call<R>(CAOSManager::AndroidClassName(), method, std::move(arguments));
}

int AndroidLocalPush::RegisterNotification(const NotificationParams& p, int second) {
    // Both forms of the time are passed on, the calendar date as five numbers and the delay in
    // seconds.
    std::vector<int> date{p.year, p.month, p.day, p.hour, p.minute};
    return Call<int>("setAlarm", {int(p.noti_type), p.ticker, p.title, p.content, date, second});
}

void AndroidLocalPush::UnRegisterNotification(eNotiType type, int requestCode) { Call("cancelAlarm", {int(type), requestCode}); }

std::vector<NotificationParams> AndroidLocalPush::GetAlarmList(eNotiType type) {
    // The class answers with JSON text, whose "list" member becomes the result.
    return Json::Parse(Call<std::string>("getAlarmList", {int(type)})).As<NotiList>().list;
}

const std::string& CAOSManager::AndroidClassName() { return ServiceSettings::Get().alarmClass; }

void CAOSManager::SetNotification(bool noti, bool night, bool plan, bool mobile, bool feather) {
    Call("setNotification", {int(noti), int(night), int(plan), int(mobile), int(feather)});
}

void CAOSManager::SetBadgeCount(int count) { Call("SetBadgeCount", {count}); }

} // namespace game::Native
