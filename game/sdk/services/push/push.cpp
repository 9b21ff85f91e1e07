/*
 * Sends pushes and push settings to the native half and turns its answers into delegate calls.
 * Calls that take a delegate go through Ask, with a handler from PushCallback that reads the
 * message into the delegate's arguments. Scheduling and cancelling a local push go through Get
 * instead and return their answer directly. Lists of players and worlds cross the bridge as JSON
 * text, and the allow types as plain numbers.
 */
#include "game/sdk/services/push/push.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;

namespace {

constexpr Feature feature{.Name = "Push"};

// No list and an empty list are different inputs: the first passes a default Json to ToJson, the
// second a list without entries.
NativeValue PlayerIdsToJson(const Push::PlayerIds& ids) { return Utils::ToJson(ids ? Utils::ListOf(*ids) : Json()); }

NativeValue WorldsToJson(const Push::Worlds& worlds) {
    // No worlds are sent as a null argument, while a vector without entries is still printed as an
    // empty list.
    if (!worlds) return nullptr;
    Json list = Json::List();
    for (const WorldAllowPushNotification& world : *worlds)
        list.Add(Json::Object({{"WorldID", world.WorldID},
                               {"Notice", int(world.Notice)},
                               {"Game", int(world.Game)},
                               {"NightNotice", int(world.NightNotice)}}));
    return list.Print();
}

// The answer spells its keys differently from what WorldsToJson writes: "worldId" and "notice"
// come in, "WorldID" and "Notice" go out. Change the two functions separately, and don't send a
// received entry back without going through the struct.
WorldAllowPushNotification ReadWorld(const Json& world) {
    auto read = [&](const char* key) { return AllowPushNotification(DicExtension::GetInt(world, key)); };
    return {DicExtension::GetString(world, "worldId"), read("notice"), read("game"), read("nightNotice")};
}

namespace PushCallback {

// ReadResult is the only reader here, so the delegate learns the outcome and nothing else. Both
// overloads of SendPushNotification share this handler.
OnResponse SetSendPushNotificationCallback(Push::SendPushNotificationDelegate callback) {
    return Respond("[PushCallback] SendPushNotificationCallback: ", callback, ReadResult);
}

OnResponse SetSetUsePushNotificationCallback(Push::SetUsePushNotificationDelegate callback) {
    return Respond("[PushCallback] SetUsePushNotificationCallback: ", callback, ReadResult);
}

// The readers after the callback supply the delegate's arguments in order: ReadResult gives the
// Result and readUse gives `use`.
OnResponse SetGetUsePushNotificationCallback(Push::GetUsePushNotificationDelegate callback) {
    auto readUse = [](const CallbackMessage& message) { return message.GetBool("use"); };
    return Respond("[PushCallback] GetUsePushNotificationCallback: ", callback, ReadResult, readUse);
}

OnResponse SetSetAllowPushNotificationCallback(Push::SetAllowPushNotificationDelegate callback) {
    return Respond("[PushCallback] SetAllowPushNotificationCallback: ", callback, ReadResult);
}

OnResponse SetGetAllowPushNotificationCallback(Push::GetAllowPushNotificationDelegate callback) {
    // The three members must stay in the order of the delegate's parameters: notice, game,
    // nightNotice. They have the same type, so the compiler would accept a swap and the game would
    // get the wrong switch.
    return Respond("[PushCallback] GetAllowPushNotificationCallback: ", callback, ReadResult, IntMember<AllowPushNotification>("notice"),
                   IntMember<AllowPushNotification>("game"), IntMember<AllowPushNotification>("nightNotice"));
}

OnResponse SetSetWorldsAllowPushNotificationCallback(Push::SetWorldsAllowPushNotificationDelegate callback) {
    return Respond("[PushCallback] SetWorldsAllowPushNotificationCallback: ", callback, ReadResult);
}

// ListMember uses ReadWorld to read the entries, so the delegate gets finished structs and no
// JSON.
OnResponse SetGetWorldsAllowPushNotificationCallback(Push::GetWorldsAllowPushNotificationDelegate callback) {
    return Respond("[PushCallback] GetWorldsAllowPushNotificationCallback: ", callback, ReadResult,
                   ListMember("worldAllowPushNotificationList", ReadWorld));
}

} // namespace PushCallback
} // namespace

// Inside this method the plain name ToString finds the method itself, which takes no arguments.
// The using declaration brings in the free function that names an allow type.
std::string WorldAllowPushNotification::ToString() const {
    using CorvaneS::ToString;
    return Format("[WorldAllowPushNotification] worldId({0}), notice({1}), game({2}), nightNotice({3})", WorldID, ToString(Notice),
                  ToString(Game), ToString(NightNotice));
}

std::string UsePush::ToString() const { return Format("[UsePush] notificationId({0}), isUse({1})", NotificationID, IsUse); }

void Push::SendPushNotification(std::string message, const PlayerIds& playerIdList, SendPushNotificationDelegate callback) {
    feature.Trace("SendPushNotification message : " + message);
    feature.Ask("qtx_push_sendPushNotification", {message, PlayerIdsToJson(playerIdList)},
                PushCallback::SetSendPushNotificationCallback(callback));
}

// The id changes the argument list, so this overload calls a bridge function of its own, with the
// id between the message and the players.
void Push::SendPushNotification(std::string message, int notificationId, const PlayerIds& playerIdList,
                                SendPushNotificationDelegate callback) {
    feature.Trace(Format("SendPushNotification message : {0} notificationId : {1}", message, notificationId));
    feature.Ask("qtx_push_sendPushNotificationWithNotificationId", {message, notificationId, PlayerIdsToJson(playerIdList)},
                PushCallback::SetSendPushNotificationCallback(callback));
}

void Push::SetUseLocalPushNotification(bool use, int notificationId, SetUsePushNotificationDelegate callback) {
    feature.Trace(Format("SetUseLocalPushNotification use : {0} notificationId : {1}", use, notificationId));
    feature.Ask("qtx_push_setUseLocalPushNotification", {use, notificationId}, PushCallback::SetSetUsePushNotificationCallback(callback));
}

// The answer is read as one "use" flag, so the delegate is not given a list or any notification
// ids.
void Push::GetUseLocalPushNotificationList(GetUsePushNotificationDelegate callback) {
    feature.Trace("GetUseLocalPushNotificationList");
    feature.Ask("qtx_push_getUseLocalPushNotificationList", {}, PushCallback::SetGetUsePushNotificationCallback(callback));
}

// The extras travel as JSON text in the last argument. No fallback is given to Get, so without a
// native half the result is 0, where LocalNotification::SetLocalNotification gives -1.
int Push::SetLocalNotification(int sec, std::string message, int notificationId, std::string soundFileName, Json extras) {
    feature.Trace(Format("SetLocalNotification message : {0} notificationId : {1}", message, notificationId));
    return feature.Get<int>("qtx_push_setLocalNotification", {sec, message, notificationId, soundFileName, Utils::ToJson(extras)});
}

bool Push::CancelLocalNotification(int localPushId) {
    feature.Trace(Format("CancelLocalNotification localPushId : {0}", localPushId));
    return feature.Get<bool>("qtx_push_cancelLocalNotification", {localPushId});
}

// Only traces. No bridge call is made, so scheduled pushes stay as they are, and the caller gets
// no sign of that.
void Push::DeleteAllNotification() {
    feature.Trace("DeleteAllNotification");
    feature.TraceNotSupported();
}

void Push::SetAllowPushNotification(AllowPushNotification notice, AllowPushNotification game, AllowPushNotification nightNotice,
                                    SetAllowPushNotificationDelegate callback) {
    feature.Trace(Format("SetAllowPushNotification  notice : {0} game : {1} nightNotice : {2}", ToString(notice), ToString(game),
                         ToString(nightNotice)));
    // The bridge function gets three bare numbers, so only their position tells notice, game and
    // nightNotice apart.
    feature.Ask("qtx_push_setAllowPushNotification", {int(notice), int(game), int(nightNotice)},
                PushCallback::SetSetAllowPushNotificationCallback(callback));
}

void Push::GetAllowPushNotification(GetAllowPushNotificationDelegate callback) {
    feature.Trace("GetAllowPushNotification");
    feature.Ask("qtx_push_getAllowPushNotification", {}, PushCallback::SetGetAllowPushNotificationCallback(callback));
}

void Push::SetWorldsAllowPushNotification(const Worlds& worlds, SetWorldsAllowPushNotificationDelegate callback) {
    feature.Trace("setWorldsAllowPushNotification");
    // The whole list is one text argument, however many worlds it holds.
    feature.Ask("qtx_push_setWorldsAllowPushNotification", {WorldsToJson(worlds)},
                PushCallback::SetSetWorldsAllowPushNotificationCallback(callback));
}

void Push::GetWorldsAllowPushNotification(GetWorldsAllowPushNotificationDelegate callback) {
    feature.Trace("getWorldsAllowPushNotification");
    feature.Ask("qtx_push_getWorldsAllowPushNotification", {}, PushCallback::SetGetWorldsAllowPushNotificationCallback(callback));
}

} // namespace CorvaneS
