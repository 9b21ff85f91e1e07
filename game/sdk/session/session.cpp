#include "game/sdk/session/session.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;
using namespace DicExtension;

NAMES(ChannelConnectOptionType, Cancel, UpdateChannelConnection, LoadChannelConnection, CreateChannelConnection);

namespace {

constexpr Feature feature{.Name = "Session", .OnFirstUse = LogPluginVersions};

struct SessionHolder : Singleton<SessionHolder> {
    std::optional<Session> instance;
};

} // namespace

static std::string ReceiverName() { return CallbackManager::CorvaneGameObject()->GetObject().GetName(); }

static std::string GetText(std::string_view debugName, std::string_view operation) {
    feature.Trace(debugName);
    return feature.Get<std::string>(operation);
}

static ChannelConnectOption ReadOption(const Json& option) {
    return {ChannelConnectOptionType(GetInt(option, "type")), GetString(option, "playerId"), GetInt(option, "channelCode"),
            GetString(option, "channelId"), GetString(option, "region")};
}

static OTPAuthenticationHistory ReadHistory(const Json& history) {
    return {GetString(history, "gameCode"), GetString(history, "playerId"), GetString(history, "creationDate")};
}

static OTPInfo ReadOTPInfo(const Json& info) {
    return {GetString(info, "otp"), GetString(info, "playerId"), GetString(info, "region"),
            ReadEach(Find(info, "otpAuthenticationHistoryList"), ReadHistory)};
}

static RestrictOTPInput ReadRestriction(const Json& restriction) {
    return {GetInt(restriction, "failCount"), GetString(restriction, "retryDateTime")};
}

ChannelConnectOption::ChannelConnectOption(ChannelConnectOptionType type, std::string playerId, int channelCode, std::string channelId,
                                           std::string region)
    : Type(type), PlayerID(std::move(playerId)), ChannelCode(channelCode), ChannelID(std::move(channelId)), Region(std::move(region)) {}

std::string ChannelConnectOption::ToString() const {
    return Format("[ChannelConnectOption] Type({0}), PlayerId({1}), ChannelCode({2}), ChannelId({3}), Region({4})",
                  NameOf(NamesOf(Type), long(Type)), PlayerID, ChannelCode, ChannelID, Region);
}

bool Session::CreateSession() {
    engine::Log(LogLevel::Info, "[Session] CreateSession");
    if (GetInstance()) return false;
    if (feature.IsNative()) feature.Call("qtx_session_createSession", {ReceiverName()});
    SessionHolder::Instance().instance.emplace();
    return true;
}

void Session::CreateSession(CreateSessionDelegate callback) {
    engine::Log(LogLevel::Info, "[Session] CreateSession(callback)");
    if (!GetInstance()) SessionHolder::Instance().instance.emplace();
    if (feature.IsNative())
        feature.Ask("qtx_session_createSession", {ReceiverName()},
                    Respond("[SessionCallback] CreateSessionCallback: ", callback, ReadResult));
    else if (callback) callback(Result::Success());
}

Ref<Session> Session::GetInstance() {
    std::optional<Session>& instance = SessionHolder::Instance().instance;
    return instance ? &*instance : nullptr;
}

void Session::ResetSession() {
    feature.Trace("ResetSession");
    feature.Call("qtx_session_resetSession");
}

void Session::SignIn(SignInDelegate callback) {
    feature.Trace("SignIn");
    feature.Ask("qtx_session_signIn", {}, Respond("[SessionCallback] SignInCallback: ", callback, ReadResult));
}

void Session::SetChannelSignInDelegate(ChannelSignInDelegate callback) {
    feature.Trace("SetChannelSignIn");
    feature.Ask("qtx_session_setChannelSignIn", {},
                Respond("[SessionCallback] ChannelSignInCallback: ", callback, ReadResult, IntMember("channelCode")));
}

void Session::ConnectToChannel(int channelCode, ConnectToChannelDelegate callback) {
    feature.Trace("ConnectToChannel");
    feature.Ask(
        "qtx_session_connectToChannel", {channelCode},
        Respond("[SessionCallback] ConnectToChannelCallback: ", callback, ReadResult, ListMember("channelConnectOptionList", ReadOption)));
}

void Session::SelectChannelConnectOption(const ChannelConnectOption& option, SelectChannelConnectOptionDelegate callback) {
    feature.Trace("SelectChannelConnectOption");
    feature.Ask("qtx_session_selectChannelConnectOption",
                {int(option.Type), option.ChannelCode, option.PlayerID, option.ChannelID, option.Region},
                Respond("[SessionCallback] SelectChannelConnectOptionCallback: ", callback, ReadResult));
}

void Session::DisconnectFromChannel(int channelCode, DisconnectFromChannelDelegate callback) {
    feature.Trace("DisconnectFromChannel");
    feature.Ask("qtx_session_disconnectFromChannel", {channelCode},
                Respond("[SessionCallback] DisconnectFromChannelCallback: ", callback, ReadResult));
}

void Session::IssueOTP(IssueOTPDelegate callback) {
    feature.Trace("IssueOTP");
    feature.Ask("qtx_session_issueOTP", {},
                Respond("[SessionCallback] IssueOTPCallback: ", callback, ReadResult, TextMember("otp"),
                        ListMember("otpAuthenticationHistoryList", ReadHistory)));
}

void Session::RequestOTPInfo(std::string otp, RequestOTPInfoDelegate callback) {
    feature.Trace("RequestOTPInfo");
    feature.Ask("qtx_session_requestOTPInfo", {otp},
                Respond("[SessionCallback] RequestOTPInfoCallback: ", callback, ReadResult, ObjectMember("otpInfo", ReadOTPInfo),
                        ObjectMember("restrictOTPInput", ReadRestriction)));
}

void Session::CopyPlayerIDWithOTP(std::string otp, CopyPlayerIdWithOTPDelegate callback) {
    feature.Trace("CopyPlayerIdWithOTP");
    feature.Ask("qtx_session_copyPlayerIdWithOTP", {otp},
                Respond("[SessionCallback] CopyPlayerIdWithOTPCallback: ", callback, ReadResult,
                        ObjectMember("restrictOTPInput", ReadRestriction)));
}

std::string Session::GetRegion() { return GetText("GetRegion", "qtx_session_getRegion"); }

std::string Session::GetPlayerID() { return GetText("GetPlayerID", "qtx_session_getPlayerId"); }

std::string Session::GetGameToken() { return GetText("GetGameToken", "qtx_session_getGameToken"); }

std::string Session::GetCountryCode() { return GetText("GetCountryCode", "qtx_session_getCountryCode"); }

std::string Session::GetJoinedCountryCode() { return GetText("GetJoinedCountryCode", "qtx_session_getJoinedCountryCode"); }

std::string Session::GetIPAddress() { return GetText("GetIPAddress", "qtx_session_getIPAddress"); }

std::string Session::GetWorld() { return GetText("GetWorld", "qtx_session_getWorld"); }

std::string Session::GetConnectedChannelsByAuthServer() {
    return GetText("GetConnectedChannelsByAuthServer", "qtx_session_getConnectedChannelsByAuthServer");
}

std::string Session::GetChannelID(int channelCode) {
    feature.Trace(Format("GetChannelID. channel:{0}", channelCode));
    return feature.Get<std::string>("qtx_session_getChannelId", {channelCode});
}

std::optional<Cipher> Session::GetCipherData(CipherType cipherType) {
    feature.Trace("GetCipherData cipherType:" + ToString(cipherType));
    std::string text = feature.Get<std::string>("qtx_session_getCipherData", {int(cipherType)});
    if (text.empty()) return std::nullopt;
    CallbackMessage data(text);
    return Cipher{CipherType(data.GetInt("cipherTypeNum")), data.GetString("secretKey"), data.GetString("aesInitialVector")};
}

void Session::SetWorld(std::string worldId) {
    feature.Trace("SetWorld worldId:" + worldId);
    feature.Call("qtx_session_setWorld", {worldId});
}

void Session::RemoveWorld() {
    feature.Trace("RemoveWorld");
    feature.Call("qtx_session_removeWorld");
}

} // namespace CorvaneS
