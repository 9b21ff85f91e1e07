/*
 * Carries the TCP session's calls to the native half and brings its messages back to the game's
 * delegates. Calls go out through one shared feature, whose first-use hook installs two listeners,
 * one for connection events and one for answers to actions. Each listener's handler unpacks a
 * message and passes it to its holder, which runs the delegate assigned there or logs that there
 * is none. Assign the delegates before connecting or executing, because a message that finds none
 * is logged and not kept.
 */
#include "game/sdk/services/tcp/tcp_session.h"
#include "game/sdk/session/bridge/feature.h"
#include <utility>

namespace CorvaneS {

using namespace Internal;
using namespace DicExtension;

namespace {

// Declared ahead because the feature below takes its address, while its definition needs functions
// that use the feature.
void InstallListeners();

constexpr Feature feature{.Name = "TCPSession", .OnFirstUse = InstallListeners};

// This facade logs whatever the use-log switch says.
void LogAlways(std::string_view text) { engine::Log(LogLevel::Info, Format("[TCPSession] {0}", text)); }

// Takes the delegate by value, because it may replace itself while it runs.
template <class Delegate, class... Value> void CallOrLog(Delegate delegate, const char* lineIfNull, Value... values) {
    if (delegate) delegate(std::move(values)...);
    else Log::Debug(lineIfNull);
}

// Chooses the holder's method by the ResponseType text, which must match exactly. A type that is
// not listed here is logged and reaches no delegate.
void OnSessionEvent(const CallbackMessage& message) {
    Log::Debug("[TCPSessionCallback] TCPSessionCallback: " + message.ToString());
    std::string type = message.GetString("ResponseType");
    Log::Debug("[TCPSessionCallback] ResponseType: " + type);
    auto holder = TCPSession::TCPSessionDelegate::GetInstance();
    if (type == "onConnected") holder->ResponseConnected(message.GetString("sessionID"));
    else if (type == "onDisconnected") holder->ResponseDisconnected();
    else if (type == "onReconnect") holder->ResponseReconnected(message.GetInt("cause"));
    else Log::Debug("[TCPSessionCallback] TODO:Impl" + type);
}

// Only the value member of the property's own kind is read. An unknown kind gives no property.
std::optional<TCPSessionProperty> ReadProperty(const Json& object) {
    auto key = ReadOptional(Find(object, "Key"), TextOf);
    // This test has to come before the switch. A key-only property has ValueType 0 by default,
    // which is also TextValue, so without the test it would come back as a text property with
    // PropertyType 1. With PropertyType 1 and ValueType 2, the switch reads LongValue.
    if (GetInt(object, "PropertyType") == TCPSessionProperty::KeyOnly) return TCPSessionKeyOnlyProperty(key);
    switch (GetInt(object, "ValueType")) {
        case TCPSessionProperty::TextValue: return TCPSessionStringProperty(key, ReadOptional(Find(object, "StringValue"), TextOf));
        case TCPSessionProperty::IntValue: return TCPSessionIntProperty(key, GetInt(object, "IntValue"));
        case TCPSessionProperty::LongValue: return TCPSessionLongProperty(key, GetLong(object, "LongValue"));
        case TCPSessionProperty::BoolValue: return TCPSessionBoolProperty(key, GetBool(object, "BooleanValue"));
        default: return std::nullopt;
    }
}

// Keeps a missing list apart from an empty one: no member gives no value, and a member that is not
// a list gives an empty vector. In a list, entries that ReadProperty cannot place are skipped, so
// three entries of which one has PropertyType 1 and ValueType 9 give two properties. The result
// can thus be shorter than the list, and positions can shift.
TCPSession::Properties ReadProperties(const Json& list) {
    if (list.GetKind() == Json::Kind::None) return std::nullopt;
    std::vector<TCPSessionProperty> properties;
    if (list.GetKind() != Json::Kind::List) return properties;
    for (int i = 0; i < list.Size(); ++i)
        if (auto property = ReadProperty(list[i])) properties.push_back(*property);
    return properties;
}

// The kind of answer stands in the message itself, and everything else in its nested dictionary.
// Without that dictionary the method returns early, and Received does not run.
void OnActionAnswer(const CallbackMessage& message) {
    Log::Debug("[TCPSessionCallback] TCPSessionExecuteCallback: " + message.ToString());
    int response = message.GetInt("responseType");
    Json members = message.GetDictionary("responseDictionary");
    if (!members) return;

    auto text = [&](const char* key) { return ReadOptional(Find(members, key), TextOf); };
    // Looks for the member before reading it, so that a cause of 0 that was sent differs from a
    // cause that was not sent.
    auto number = [&](const char* key) { return Find(members, key) ? std::optional(GetInt(members, key)) : std::nullopt; };
    TCPSession::Answer answer{.sessionID = text("sessionID"),
                              .cause = number("cause"),
                              .result = GetResult(members),
                              .propertyCount = number("propertyCount"),
                              .maintenanceType = number("maintenanceType"),
                              .serviceCode = text("serviceCode"),
                              .message = text("message"),
                              .propertyList = ReadProperties(Find(members, "propertyList"))};
    TCPSession::TCPSessionExecuteDelegate::GetInstance()->ReceivedExecute(response, answer);
}

namespace TCPSessionCallback {

// Each call registers the same handler under a new number.
Feature::Arguments SetTCPSessionCallback() { return feature.WithHandler({}, OnSessionEvent); }

Feature::Arguments SetTCPSessionExecuteCallback() { return feature.WithHandler({}, OnActionAnswer); }

} // namespace TCPSessionCallback

// The last argument is the result where there is no native half, so true does not prove that a
// listener was installed.
bool SetTCPSessionListener() {
    return feature.Get("qtx_tcpsession_setTCPSessionListener", TCPSessionCallback::SetTCPSessionCallback(), true);
}

bool SetTCPSessionExecuteListener() {
    return feature.Get("qtx_tcpsession_setTCPSessionExecuteListener", TCPSessionCallback::SetTCPSessionExecuteCallback(), true);
}

// Installs each listener once, whether the facade or a holder is used first. A refusal is not retried.
class TCPSessionDelegateManager : public Singleton<TCPSessionDelegateManager> {
  public:
    void setTCPSessionDelegate() {
        // The flag is raised before the native call, not after it. That call can be the feature's
        // first use, which runs InstallListeners and comes back here; the second entry then
        // returns at once instead of installing the listener twice.
        if (std::exchange(isSetTCPSessionDelegate, true)) return;
        LogAlways(Format("SetTCPSessionListener result : {0}", SetTCPSessionListener()));
    }

    void setTCPSessionExecuteDelegate() {
        if (std::exchange(isSetTCPSessionExecuteDelegate, true)) return;
        LogAlways(Format("SetTCPSessionExecuteListener result : {0}", SetTCPSessionExecuteListener()));
    }

  private:
    bool isSetTCPSessionDelegate = false;
    bool isSetTCPSessionExecuteDelegate = false;
};

// Runs as the feature's first-use hook. Each listener has its own flag, so one that a holder has
// already installed is passed over and the other is still installed.
void InstallListeners() {
    LogPluginVersions();
    TCPSessionDelegateManager::Instance().setTCPSessionDelegate();
    TCPSessionDelegateManager::Instance().setTCPSessionExecuteDelegate();
}

// Absent parameters go out as a null value, while parameters with nothing set go out as the text
// of an empty object.
NativeValue ParametersJson(const std::optional<TCPSession::Parameters>& parameters) {
    if (!parameters) return nullptr;
    Json sent = Json::Object();
    if (parameters->worldID) sent.Set(TCPSession::WORLD_ID, *parameters->worldID);
    if (parameters->characterID) sent.Set(TCPSession::CHARACTER_ID, *parameters->characterID);
    // A list that is set but empty is still sent as an empty list. Only an unset one is left out.
    if (parameters->propertyList) {
        Json list = Json::List();
        for (const TCPSessionProperty& property : *parameters->propertyList) list.Add(property.toDictionary());
        sent.Set("propertyList", list);
    }
    return sent.Print();
}

} // namespace

// The listener is installed before the caller can assign a delegate, so an event may arrive while
// Connected, Disconnected and Reconnected are still null. It is then logged.
Ref<TCPSession::TCPSessionDelegate> TCPSession::TCPSessionDelegate::GetInstance() {
    TCPSessionDelegateManager::Instance().setTCPSessionDelegate();
    return &Stage::Get<TCPSessionDelegate>();
}

void TCPSession::TCPSessionDelegate::ResponseConnected(std::string sessionID) const {
    CallOrLog(Connected, "Connected is null", sessionID);
}

void TCPSession::TCPSessionDelegate::ResponseDisconnected() const { CallOrLog(Disconnected, "Disconnected is null"); }

void TCPSession::TCPSessionDelegate::ResponseReconnected(int cause) const { CallOrLog(Reconnected, "ChangedState is null", cause); }

Ref<TCPSession::TCPSessionExecuteDelegate> TCPSession::TCPSessionExecuteDelegate::GetInstance() {
    TCPSessionDelegateManager::Instance().setTCPSessionExecuteDelegate();
    return &Stage::Get<TCPSessionExecuteDelegate>();
}

void TCPSession::TCPSessionExecuteDelegate::ReceivedExecute(int response, Answer answer) const {
    CallOrLog(Received, "Received is null", response, answer);
}

int TCPSession::ConnectWithUserData(Json userData) {
    LogAlways("ConnectWithUserData");
    return feature.Get<int>("qtx_tcpsession_connectWithUserData", {Utils::ToJson(userData)});
}

bool TCPSession::Disconnect() {
    LogAlways("Disconnect");
    return feature.Get("qtx_tcpsession_disconnect", {}, true);
}

// The answer is also true where there is no native half, so it shows a live connection only where
// there is one.
bool TCPSession::IsConnected() {
    LogAlways("IsConnected");
    return feature.Get("qtx_tcpsession_isConnected", {}, true);
}

// The returned number comes straight from the native call. The answer to the action arrives
// separately, through OnActionAnswer and the Received delegate.
int TCPSession::Execute(int action, const std::optional<Parameters>& parameters) {
    LogAlways("Execute");
    return feature.Get<int>("qtx_tcpsession_execute", {action, ParametersJson(parameters)});
}

// The manager's flag is left as it is, so once it is raised, neither the facade nor GetInstance
// installs the listener again after a removal.
bool Internal::RemoveTCPSessionListener() {
    return feature.Get("qtx_tcpsession_removeTCPSessionListener", TCPSessionCallback::SetTCPSessionCallback(), true);
}

bool Internal::RemoveTCPSessionExecuteListener() {
    return feature.Get("qtx_tcpsession_removeTCPSessionExecuteListener", TCPSessionCallback::SetTCPSessionExecuteCallback(), true);
}

} // namespace CorvaneS
