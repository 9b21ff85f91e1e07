#include "game/sdk/session/configuration.h"
#include "engine/data/words.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;

NAMES(Language, None, Korean, Japanese, English, Thai, SimplifiedChinese, TraditionalChinese, Turkish, Arabic, French, Italian, German,
      Spanish, Portuguese, Indonesian, Russian, Dutch, Vietnamese);
NAMES(SDKType, Default, QChina);

static constexpr Feature feature{.Name = "Configuration", .Prefix = "qtx_configuration_", .FallbackVersion = "0.0.0"};

// Without a receiver the native half is left alone: getters give empty values, and setters do nothing.
static bool HasReceiver() { return bool(CallbackManager::CorvaneGameObject()); }

template <class T> static T Get(std::string_view operation, T fallback = {}) {
    return HasReceiver() ? feature.Get<T>(operation, {}, fallback) : T();
}

static void Set(std::string_view operation, NativeValue value) {
    if (HasReceiver()) feature.Call(operation, {std::move(value)});
}

// Returns true if the request reached a native implementation, which does not support it.
static bool TraceNotSupported() { return HasReceiver() && feature.TraceNotSupported(); }

std::string Configuration::GetNativePluginVersion() { return ClassLoader::GetTargetClass(feature).VERSION; }

std::string Configuration::GetSDKVersion() { return Get<std::string>("getSDKVersion"); }

std::string Configuration::GetGameCode() { return Get<std::string>("getGameCode"); }

void Configuration::SetGameCode(std::string gameCode) { Set("setGameCode", gameCode); }

std::string Configuration::GetZone() { return Get<std::string>("getZone"); }

void Configuration::SetZone(std::string zone) { Set("setZone", zone); }

std::string Configuration::GetMarket() { return Get<std::string>("getMarket"); }

void Configuration::SetMarket(std::string market) { Set("setMarket", market); }

bool Configuration::GetUseLog() { return Get("getUseLog", true); }

void Configuration::SetUseLog(bool use) { Set("setUseLog", use); }

bool Configuration::GetUsePush() { return Get("getUsePush", true); }

void Configuration::SetUsePush(bool use) { Set("setUsePush", use); }

int Configuration::GetHttpTimeOutSec() { return Get<int>("getHttpTimeOutSec"); }

void Configuration::SetHttpTimeOutSec(int sec) { Set("setHttpTimeOutSec", sec); }

Language Configuration::GetLanguage() { return Language(Get<int>("getLanguage")); }

void Configuration::SetLanguage(Language language) { Set("setLanguage", int(language)); }

std::string Configuration::GetCustomLanguage() { return Get<std::string>("getCustomLanguage"); }

void Configuration::SetCustomLanguage(std::string customLanguage) { Set("setCustomLanguage", customLanguage); }

std::string Configuration::GetConsoleUrl() { return Get<std::string>("getConsoleUrl"); }

void Configuration::SetConsoleUrl(std::string url) { Set("setConsoleUrl", url); }

std::string Configuration::GetLocalizedLevel() { return Get<std::string>("getLocalizedLevel"); }

void Configuration::SetLocalizedLevel(std::string localizedLevel) { Set("setLocalizedLevel", localizedLevel); }

int Configuration::GetOTPLength() { return Get<int>("getOTPLength"); }

void Configuration::SetOTPLength(int otpLength) { Set("setOTPLength", otpLength); }

int Configuration::GetOTPLifeCycle() { return Get<int>("getOTPLifeCycle"); }

void Configuration::SetOTPLifeCycle(int otpLifeCycle) { Set("setOTPLifeCycle", otpLifeCycle); }

int Configuration::GetOTPHistoryPeriod() { return Get<int>("getOTPHistoryPeriod"); }

void Configuration::SetOTPHistoryPeriod(int otpHistoryPeriod) { Set("setOTPHistoryPeriod", otpHistoryPeriod); }

bool Configuration::GetIsHiddenNoticeTitleBar() { return Get<bool>("getIsHiddenNoticeTitleBar"); }

void Configuration::SetIsHiddenNoticeTitleBar(bool isHidden) { Set("setIsHiddenNoticeTitleBar", isHidden); }

bool Configuration::GetUseChannelConnectionModified() { return Get<bool>("getUseChannelConnectionModified"); }

SDKType Configuration::GetSDKType() {
    if (!HasReceiver() || !feature.IsNative()) return SDKType::Default;
    std::string name = feature.Get<std::string>("getSDKType");
    for (const EnumName* type = NamesOf(SDKType()); type->name; ++type)
        if (EqualsIgnoreCase(name, type->name)) return SDKType(type->value);
    throw MalformedAnswer("unknown SDK type \"" + name + "\"");
}

void Configuration::SetSDKType(SDKType sdkType) { Set("setSDKType", std::string(NameOf(NamesOf(sdkType), long(sdkType)))); }

bool Configuration::GetUseFacebookLoginViewInApp() { return TraceNotSupported(); }

void Configuration::SetUseFacebookLoginViewInApp(bool) { TraceNotSupported(); }

bool Configuration::GetIsInReview() {
    TraceNotSupported();
    return false;
}

void Configuration::SetIsInReview(bool) { TraceNotSupported(); }

} // namespace CorvaneS
