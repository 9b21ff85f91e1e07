#include "game/sdk/session/channels/email_auth.h"
#include "game/sdk/session/bridge/feature.h"
#include <algorithm>

namespace CorvaneS {

using namespace Internal;
using namespace DicExtension;

static constexpr Feature feature{.Name = "EmailAuth", .Version = EmailAuth::VERSION};
static constexpr int NoNativeHalf = -1, NoRequest = -2;
static constexpr size_t UserKeyLength = 32;

std::string EmailAuthResponse::ToString() const {
    return Format("[EmailAuthResponse] resultCode({0}), resultMessage({1}), resultData({2})", ResultCode, ResultMessage,
                  Utils::MaskedEntries(ResultData));
}

std::string EmailAuthRequest::ToString() const {
    return Format("[EmailAuthRequest] Action({0}), Param({1}), Callback({2})", Action, Utils::MaskedEntries(Param), Callback ? "set" : "");
}

bool EmailAuthToken::isValidUserKey() const {
    auto isLetterOrDigit = [](char c) { return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); };
    return UserKey.size() == UserKeyLength && std::ranges::all_of(UserKey, isLetterOrDigit);
}

bool EmailAuthToken::isExpired() const { return double(Time::Utc()) / 1000 > ExpiresIn; }

bool EmailAuthToken::isSessionValid() const { return !AccessToken.empty() && ExpiresIn > 0 && isValidUserKey() && !isExpired(); }

std::string EmailAuthToken::ToString() const {
    return Format("[EmailAuthToken] AccessToken({0}), ExpiresIn({1}), UserKey({0})", Utils::Mask, ExpiresIn);
}

// What the answer leaves out must not read as a success, so the code keeps its default of -1.
static EmailAuthResponse ReadResponse(const CallbackMessage& message) {
    EmailAuthResponse response;
    Json given = message.GetDictionary("response");
    if (!given) return response;
    if (Find(given, "resultCode")) response.ResultCode = GetInt(given, "resultCode");
    response.ResultMessage = GetString(given, "resultMessage");
    response.ResultData = Find(given, "resultData");
    return response;
}

static OnResponse SetExecuteCallback(EmailAuthRequest::ResponseDelegate callback) {
    if (!callback) return nullptr;
    return [callback](const CallbackMessage& message) { callback(ReadResponse(message)); };
}

int EmailAuth::Execute(const std::optional<EmailAuthRequest>& request) {
    feature.Trace("Execute");
    if (!request) {
        Log::Warning("execute: request is null");
        return NoRequest;
    }
    auto arguments = feature.WithHandler({request->Action, Utils::ToJsonOrNull(request->Param)}, SetExecuteCallback(request->Callback));
    return feature.Get("qtx_emailauth_execute", arguments, NoNativeHalf);
}

Json EmailAuth::GetValues(const std::vector<std::string>& keys) {
    feature.Trace("GetValues");
    return ParseObject(feature.Get<std::string>("qtx_emailauth_getValues", {Utils::ListOf(keys).Print()}, "{}"));
}

EmailAuthToken EmailAuth::GetToken() {
    feature.Trace("GetToken");
    if (!feature.IsNative()) return {};
    Json token = ParseObject(feature.Get<std::string>("qtx_emailauth_getToken"));
    auto required = [&](const char* key) {
        Json member = Find(token, key);
        if (member.GetKind() == Json::Kind::None) throw MalformedAnswer(Format("the e-mail account lacks \"{0}\"", key));
        return TextOf(member);
    };
    std::optional<double> expiresIn = ToNumber(required("expiresIn"));
    if (!expiresIn) throw MalformedAnswer("\"expiresIn\" is not a number");
    return {required("accessToken"), *expiresIn, required("userKey")};
}

} // namespace CorvaneS
