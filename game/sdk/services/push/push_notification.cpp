/*
 * Registers the device for remote pushes, and sets and reads the player's allow types and the
 * foreground switches. Commands without an answer use Call, direct questions use Get, and requests
 * with a delegate use Ask and a handler from PushNotificationCallback. The allow types travel as a
 * JSON object: toDictionary writes it for sending, and FromJson reads it from the answer. Nothing
 * is cached here, so every getter asks the native half again.
 */
#include "game/sdk/services/push/push_notification.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;

static constexpr Feature feature{.Name = "PushNotification", .Version = PushNotification::VERSION, .FallbackVersion = ""};

// The switch has no default, so a compiler can warn when a new enumerator is not handled. Numbers
// cast from JSON may match no enumerator, and those are printed as digits: 7 gives "7".
std::string ToString(AllowType type) {
    switch (type) {
        case AllowType::None: return "None";
        case AllowType::On: return "On";
        case AllowType::Off: return "Off";
    }
    return std::to_string(int(type));
}

// A missing object gives default allow types, and a missing key counts as 0. For example,
// {"Notice": 1} gives 1 for Notice and 0 for Game and NightNotice.
AllowTypes AllowTypes::FromJson(const Json& object) {
    if (!object) return {};
    auto read = [&](const char* key) { return AllowType(DicExtension::Find(object, key) ? DicExtension::GetInt(object, key) : 0); };
    return {read("Notice"), read("Game"), read("NightNotice")};
}

// Writes the same three keys that FromJson reads, so the values survive a round trip. Rename a key
// in both places or in neither.
Json AllowTypes::toDictionary() const {
    return Json::Object({{"Notice", int(Notice)}, {"Game", int(Game)}, {"NightNotice", int(NightNotice)}});
}

// As in WorldAllowPushNotification, the using declaration is needed because this method hides the
// free ToString for allow types.
std::string AllowTypes::ToString() const {
    using CorvaneS::ToString;
    return Format("[AllowTypes] notice({0}), game({1}), nightNotice({2})", ToString(Notice), ToString(Game), ToString(NightNotice));
}

namespace PushNotificationCallback {

// The three functions here share their names with delegate types of PushNotification. Inside that
// class the plain name means the type, so its methods have to write PushNotificationCallback:: in
// front.
static OnResponse RegisterForRemoteNotificationDelegate(PushNotification::RegisterForRemoteNotificationDelegate callback) {
    return Respond("[PushNotificationCallback] RegisterForRemoteNotificationDelegate: ", callback, ReadResult);
}

static OnResponse SetAllowPushNotificationDelegate(PushNotification::SetAllowPushNotificationDelegate callback) {
    return Respond("[PushNotificationCallback] SetAllowPushNotificationDelegate: ", callback, ReadResult);
}

static OnResponse GetAllowPushNotificationDelegate(PushNotification::GetAllowPushNotificationDelegate callback) {
    // The nested "AllowTypes" object goes through FromJson, so its rules for missing keys hold for
    // the answer too.
    return Respond("[PushNotificationCallback] GetAllowPushNotificationDelegate: ", callback, ReadResult,
                   ObjectMember("AllowTypes", AllowTypes::FromJson));
}

} // namespace PushNotificationCallback

void PushNotification::DisableAutoRegister() {
    feature.Trace("DisableAutoRegister");
    feature.Call("qtx_pushnotification_disableAutoRegister");
}

// The outcome arrives only through the delegate. IsRegistered is the direct question and can be
// asked without one.
void PushNotification::RegisterForRemoteNotification(RegisterForRemoteNotificationDelegate callback) {
    feature.Trace("RegisterForRemoteNotification");
    feature.Ask("qtx_pushnotification_registerForRemoteNotification", {},
                PushNotificationCallback::RegisterForRemoteNotificationDelegate(callback));
}

bool PushNotification::IsRegistered() {
    feature.Trace("IsRegistered");
    return feature.Get<bool>("qtx_pushnotification_isRegistered");
}

// The notice and game switches are separate on the bridge, so setting one sends nothing about the
// other.
void PushNotification::SetEnabledForegroundNoticeNotification(bool enable) {
    feature.Trace(Format("SetEnabledForegroundNoticeNotification enable:{0}", enable));
    feature.Call("qtx_pushnotification_setEnabledForegroundNoticeNotification", {enable});
}

bool PushNotification::EnabledForegroundNoticeNotification() {
    feature.Trace("EnabledForegroundNoticeNotification");
    return feature.Get<bool>("qtx_pushnotification_enabledForegroundNoticeNotification");
}

void PushNotification::SetEnabledForegroundGameNotification(bool enable) {
    feature.Trace(Format("SetEnabledForegroundGameNotification enable:{0}", enable));
    feature.Call("qtx_pushnotification_setEnabledForegroundGameNotification", {enable});
}

bool PushNotification::EnabledForegroundGameNotification() {
    feature.Trace("EnabledForegroundGameNotification");
    return feature.Get<bool>("qtx_pushnotification_enabledForegroundGameNotification");
}

void PushNotification::SetAllowPushNotification(AllowTypes allowTypes, SetAllowPushNotificationDelegate callback) {
    feature.Trace("SetAllowPushNotification " + allowTypes.ToString());
    // The inner copy comes from a second toDictionary call and not from `sent`, so it holds just
    // the three values. The native half gets Notice, Game and NightNotice at the top level and
    // again under "toDictionary", all in one text argument.
    Json sent = allowTypes.toDictionary();
    sent.Set("toDictionary", allowTypes.toDictionary()); // The native half expects the values twice.
    feature.Ask("qtx_pushnotification_setAllowPushNotification", {sent.Print()},
                PushNotificationCallback::SetAllowPushNotificationDelegate(callback));
}

void PushNotification::GetAllowPushNotification(GetAllowPushNotificationDelegate callback) {
    feature.Trace("GetAllowPushNotification");
    feature.Ask("qtx_pushnotification_getAllowPushNotification", {}, PushNotificationCallback::GetAllowPushNotificationDelegate(callback));
}

} // namespace CorvaneS
