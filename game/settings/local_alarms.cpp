/*
 * Registers C++ handlers under the alarm class's name, so that calls made by name through
 * NativeBridge reach engine::Notifications. The handlers read their arguments by position, so
 * their order must match the calls in native_alarm_bridge.cpp.
 */
#include "game/settings/local_alarms.h"
#include "engine/data/json.h"
#include "engine/device/native_bridge.h"
#include "engine/device/notifications.h"
#include "game/publisher/service_settings.h"
#include "game/settings/notification_params.h"

namespace game {

// A missing argument or one of another type throws here instead of giving a default.
static int Number(const NativeCall& call, int index) { return std::get<int>(call.arguments.at(index)); }

static std::string Text(const NativeCall& call, int index) { return std::get<std::string>(call.arguments.at(index)); }

// The arguments are kind, ticker, title, text, date and seconds. The date at position 4 is not
// read, as the delay alone sets the time.
static NativeValue Set(const NativeCall& call) {
    Notification note{.kind = Number(call, 0), .title = Text(call, 2), .text = Text(call, 3), .ticker = Text(call, 1)};
    // The delay comes in seconds and is added in milliseconds: 90 adds 90000.
    note.at = Time::Utc() + 1000L * Number(call, 5);
    return engine::Notifications::Instance().Set(note);
}

static NativeValue List(const NativeCall& call) {
    NotiList all;
    for (const Notification& note : engine::Notifications::Instance().List(Number(call, 0)))
        all.list.push_back({.request_code = note.code,
                            .title = note.title,
                            .content = note.text,
                            .ticker = note.ticker,
                            .noti_type = eNotiType(note.kind)});
    // The list goes back as JSON text, which GetAlarmList parses into a NotiList again. The date
    // fields keep their default of 0.
    return ToJson(all);
}

void LocalAlarms::Provide() {
    const std::string& alarmClass = ServiceSettings::Get().alarmClass;
    NativeBridge& bridge = NativeBridge::Instance();
    bridge.Provide(alarmClass, "setAlarm", Set);
    bridge.Provide(alarmClass, "getAlarmList", List);
    bridge.Provide(alarmClass, "cancelAlarm", [](const NativeCall& call) -> NativeValue {
        engine::Notifications::Instance().Cancel(Number(call, 0), Number(call, 1));
        return nullptr;
    });
    // The switches decide which kinds the device shows. This stand-in shows none.
    bridge.Provide(alarmClass, "setNotification", [](const NativeCall&) -> NativeValue { return nullptr; });
    bridge.Provide(alarmClass, "SetBadgeCount", [](const NativeCall& call) -> NativeValue {
        engine::Notifications::Instance().SetBadge(Number(call, 0));
        return nullptr;
    });
}

} // namespace game
