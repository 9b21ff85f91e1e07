// The desktop half of the pushes. It keeps the switches and schedules local notifications; no remote push arrives.
#include "engine/data/preferences.h"
#include "engine/device/notifications.h"
#include "game/common/time_units.h"
#include "game/sdk/desktop/native_half.h"
#include "game/sdk/services/push/push_notification.h"
#include <algorithm>

namespace CorvaneS::Desktop {

constexpr const char* AllowTypesKey = "corvane_push";
constexpr int NotificationKind = 9000; // This keeps the SDK's notifications apart from the game's own.
// Holds until the player's first change is stored: notices and game pushes are on, those at night
// are off.
constexpr AllowTypes DefaultAllowTypes{AllowType::On, AllowType::On, AllowType::Off};

static AllowTypes StoredAllowTypes() {
    // If nothing usable is stored, the parse fails and the defaults apply.
    Json stored = Json::Parse(Preferences::Text(AllowTypesKey));
    return stored ? AllowTypes::FromJson(stored) : DefaultAllowTypes;
}

// None in the changes means "leave as it is". With On, On, Off stored, the changes None, Off, None
// give On, Off, Off.
static void Allow(AllowTypes changes, int handler) {
    AllowTypes types = StoredAllowTypes();
    for (auto type : {&AllowTypes::Notice, &AllowTypes::Game, &AllowTypes::NightNotice})
        if (changes.*type != AllowType::None) types.*type = changes.*type;
    // Stored as printed JSON, the form that StoredAllowTypes reads back.
    Remember(AllowTypesKey, types.toDictionary().Print());
    NativeHalf::Answer(handler, Result::Success());
}

// Counts the seconds from now and returns the notification's code, which the game needs to cancel
// it.
static int Schedule(int seconds, std::string title, std::string text) {
    std::int64_t time = Time::Utc() + seconds * game::MillisecondsPerSecond;
    return Notifications::Instance().Set({.kind = NotificationKind, .title = title, .text = text, .at = time});
}

static bool Cancel(Request request) {
    // Has to be looked up before the cancellation, since afterwards the code would be gone in
    // either case. The search is limited to the SDK's kind, so an equal code among the game's own
    // notifications is neither found nor canceled.
    bool isScheduled = std::ranges::count(Notifications::Instance().List(NotificationKind), request.Int(0), &Notification::code) > 0;
    Notifications::Instance().Cancel(NotificationKind, request.Int(0));
    return isScheduled;
}

static void ProvidePushNotification() {
    BridgeClass remote("PushNotification", "qtx_pushnotification_");
    remote.Ignores({"disableAutoRegister"});
    remote.Refuses({"registerForRemoteNotification"});
    remote.Returns("isRegistered", false);
    // These switches last only while the game runs and start as false each time, unlike the
    // allowed types, which are saved.
    remote.Stores("enabledForegroundNoticeNotification", "setEnabledForegroundNoticeNotification", false);
    remote.Stores("enabledForegroundGameNotification", "setEnabledForegroundGameNotification", false);
    // This operation and the one of the same name in "Push" change the same stored types, so each
    // class sees what the other has set.
    remote.On("setAllowPushNotification",
              [](Request request) { Allow(AllowTypes::FromJson(Json::Parse(request.Text(0))), request.Handler()); });
    remote.On("getAllowPushNotification", [](Request request) {
        NativeHalf::Answer(request.Handler(), Result::Success(), Json::Object({{"AllowTypes", StoredAllowTypes().toDictionary()}}));
    });
}

static void ProvideLocalNotification() {
    // The class name is the same as for the remote pushes; only the prefix keeps the two sets of
    // operations apart.
    BridgeClass local("PushNotification", "qtx_localpushnotification_");
    local.Stores("enabledForegroundLocalNotification", "setEnabledForegroundLocalNotification", false);
    local.On("setLocalNotification", [](Request request) {
        Json payload = Json::Parse(request.Text(2));
        // A payload that does not parse schedules nothing and returns -1 in place of a code.
        return payload ? Schedule(request.Int(0), payload["Title"].Text(), payload["Message"].Text()) : -1;
    });
    local.On("cancelLocalNotification", Cancel);
    local.On("cancelAllLocalNotifications", [] {
        // Goes through the SDK's kind only, so the game's own notifications stay scheduled.
        for (const Notification& note : Notifications::Instance().List(NotificationKind))
            Notifications::Instance().Cancel(note.kind, note.code);
        return true;
    });
}

void ProvidePush() {
    ProvidePushNotification();
    ProvideLocalNotification();

    BridgeClass push("Push", "qtx_push_");
    push.Refuses({"sendPushNotification", "sendPushNotificationWithNotificationId", "setUseLocalPushNotification",
                  "getUseLocalPushNotificationList", "setWorldsAllowPushNotification", "getWorldsAllowPushNotification"});
    // Takes the plain text as the second argument and has no title, whereas the operation of this
    // name in "PushNotification" reads both from a JSON payload.
    push.On("setLocalNotification", [](Request request) { return Schedule(request.Int(0), "", request.Text(1)); });
    push.On("cancelLocalNotification", Cancel);
    push.On("setAllowPushNotification", [](Request request) {
        Allow({AllowType(request.Int(0)), AllowType(request.Int(1)), AllowType(request.Int(2))}, request.Handler());
    });
    push.On("getAllowPushNotification", [](Request request) {
        AllowTypes types = StoredAllowTypes();
        // Here the types are three separate numbers beside the result, while "PushNotification"
        // nests them under "AllowTypes".
        NativeHalf::Answer(
            request.Handler(), Result::Success(),
            Json::Object({{"notice", int(types.Notice)}, {"game", int(types.Game)}, {"nightNotice", int(types.NightNotice)}}));
    });
}

} // namespace CorvaneS::Desktop
