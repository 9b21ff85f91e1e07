/*
 * Turns notification payloads into JSON text and passes them, with the other local notification
 * calls, to the native half. AllMembersOf is the one place that lists a payload's members for
 * sending: toDictionary filters its result, and PayloadJson combines both forms into the text that
 * SetLocalNotification sends. The foreground switch and the scheduled notifications are kept on
 * the native side, so each question goes over the bridge and no state is held here.
 */
#include "game/sdk/services/push/local_notification.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;
using namespace DicExtension;

NAMES(NotificationPayloadType, Default, Image, Animation, Movie, Expanded);

static constexpr Feature feature{.Name = "LocalNotification", .BridgeClass = "PushNotification"};
// The fallback that SetLocalNotification gives to Get, so a caller can tell a missing native half
// from an id.
static constexpr int NotScheduled = -1;

// Writes each member even when it is not set, with null in its place, so the set of keys stays the
// same for every payload. The type goes out as its number, for example 10 for Expanded. A new
// member has to be added here to reach either form that is sent.
static Json AllMembersOf(const NotificationPayload& payload) {
    using Utils::OrNull;
    return Json::Object({{"Type", int(payload.Type)},
                         {"Title", OrNull(payload.Title)},
                         {"Message", OrNull(payload.Message)},
                         {"Extras", payload.Extras ? payload.Extras : Utils::Null()},
                         {"FileUrl", OrNull(payload.FileUrl)},
                         {"ExecuteUrl", OrNull(payload.ExecuteUrl)},
                         {"LargeIconUrl", OrNull(payload.LargeIconUrl)},
                         {"BigTitle", OrNull(payload.BigTitle)},
                         {"BigContent", OrNull(payload.BigContent)}});
}

// The native half expects the members twice: with their nulls, and as "toDictionary" without them.
static NativeValue PayloadJson(const std::optional<NotificationPayload>& payload) {
    // A missing payload is passed as a null argument, not as the text of an empty object.
    if (!payload) return nullptr;
    Json members = AllMembersOf(*payload);
    // The inner object is built from the payload and not from `members`, so it does not contain
    // itself. With only the title "Hi" set, the outer object has seven nulls beside Type and
    // Title, and the inner one has none.
    members.Set("toDictionary", payload->toDictionary());
    return members.Print();
}

NotificationPayload NotificationPayload::FromJson(const Json& object) {
    auto text = [&](const char* key) { return ReadOptional(Find(object, key), TextOf); };
    // Without a "Type" the number is 0, which is Default. Any other number is cast as it stands,
    // so 10 gives Expanded.
    return {.Type = NotificationPayloadType(Find(object, "Type") ? GetInt(object, "Type") : 0),
            .Title = text("Title"),
            .Message = text("Message"),
            .FileUrl = text("FileUrl"),
            .ExecuteUrl = text("ExecuteUrl"),
            .LargeIconUrl = text("LargeIconUrl"),
            .BigTitle = text("BigTitle"),
            .BigContent = text("BigContent")};
}

Json NotificationPayload::toDictionary() const {
    Json all = AllMembersOf(*this);
    Json set = Json::Object();
    // A member is copied only if its value tests true, which is what drops the nulls that
    // AllMembersOf wrote.
    for (int i = 0; i < all.Size(); ++i)
        if (all[i]) set.Set(all.Name(i), all[i]);
    return set;
}

std::string NotificationPayload::ToString() const {
    // SetLocalNotification writes this text to the trace, so the extras are masked before any of
    // them is formatted.
    Json shown = Utils::MaskSecrets(Extras);
    std::string extras;
    // The separator goes before every entry but the first: two extras a=1 and b=2 become "a:1,
    // b:2".
    for (int i = 0; i < shown.Size(); ++i) extras += Format("{0}{1}:{2}", i > 0 ? ", " : "", shown.Name(i), TextOf(shown[i]));
    // The braces around the extras come in with the argument, because braces in the format text
    // mark the places to fill.
    return Format(
        "[NotificationPayload] type({0}), title({1}), message({2}), extras({3}), fileUrl({4}), executeUrl({5}), "
        "largeIconUrl({6}), bigTitle({7}), bigContent({8})",
        NameOf(NamesOf(Type), long(Type)), Title.value_or(""), Message.value_or(""), "{" + extras + "}", FileUrl.value_or(""),
        ExecuteUrl.value_or(""), LargeIconUrl.value_or(""), BigTitle.value_or(""), BigContent.value_or(""));
}

void LocalNotification::SetEnabledForegroundLocalNotification(bool enable) {
    feature.Trace(Format("SetEnabledForegroundLocalNotification enable:{0}", enable));
    feature.Call("qtx_localpushnotification_setEnabledForegroundLocalNotification", {enable});
}

bool LocalNotification::EnabledForegroundLocalNotification() {
    feature.Trace("EnabledForegroundLocalNotification");
    return feature.Get<bool>("qtx_localpushnotification_enabledForegroundLocalNotification");
}

int LocalNotification::SetLocalNotification(int seconds, int groupID, const std::optional<NotificationPayload>& payload) {
    feature.Trace(
        Format("SetLocalNotification seconds:{0}, groupID: {1}, payload: {2}", seconds, groupID, payload ? payload->ToString() : ""));
    return feature.Get("qtx_localpushnotification_setLocalNotification", {seconds, groupID, PayloadJson(payload)}, NotScheduled);
}

bool LocalNotification::CancelLocalNotification(int notificationID) {
    feature.Trace(Format("CancelLocalNotification notificationID:{0}", notificationID));
    return feature.Get<bool>("qtx_localpushnotification_cancelLocalNotification", {notificationID});
}

bool LocalNotification::CancelAllLocalNotifications() {
    feature.Trace("CancelAllLocalNotifications");
    return feature.Get<bool>("qtx_localpushnotification_cancelAllLocalNotifications");
}

} // namespace CorvaneS
