/*
 * Reads and writes the SDK's settings by operation name in the native half. The getters and
 * setters mostly go through the local Get and Set, which first check that a receiver object
 * exists. Enumerations need a conversion on the way: Language travels as its number and SDKType as
 * its name. Switches that the native half does not support only trace that fact.
 */
#include "game/sdk/session/configuration.h"
#include "engine/data/words.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;

NAMES(Language, None, Korean, Japanese, English, Thai, SimplifiedChinese, TraditionalChinese, Turkish, Arabic, French, Italian, German,
      Spanish, Portuguese, Indonesian, Russian, Dutch, Vietnamese);
// GetSDKType looks answers up in this table and SetSDKType takes its text from it, so a new
// enumerator needs its name here.
NAMES(SDKType, Default, QChina);

static constexpr Feature feature{.Name = "Configuration", .FallbackVersion = "0.0.0"};

// Without a receiver the native half is left alone: getters give empty values, and setters do nothing.
static bool HasReceiver() { return bool(CallbackManager::CorvaneGameObject()); }

// The fallback counts only when there is a receiver; without one the result is T(). GetUseLog,
// whose fallback is true, therefore gives false as long as no receiver exists.
template <class T> static T Get(std::string_view operation, T fallback = {}) {
    return HasReceiver() ? feature.Get<T>(operation, {}, fallback) : T();
}

// The setters convert enumerations themselves before they call this: a Language becomes an int and
// an SDKType its name.
static void Set(std::string_view operation, NativeValue value) {
    if (HasReceiver()) feature.Call(operation, {std::move(value)});
}

// Returns true if the request reached a native implementation, which does not support it.
static bool TraceNotSupported() { return HasReceiver() && feature.TraceNotSupported(); }

// Asks the class loader and not Get, so it does not depend on a receiver.
std::string Configuration::GetNativePluginVersion() { return ClassLoader::GetTargetClass(feature).VERSION; }

std::string Configuration::GetSDKVersion() { return Get<std::string>("qtx_configuration_getSDKVersion"); }

std::string Configuration::GetGameCode() { return Get<std::string>("qtx_configuration_getGameCode"); }

void Configuration::SetGameCode(std::string gameCode) { Set("qtx_configuration_setGameCode", gameCode); }

std::string Configuration::GetZone() { return Get<std::string>("qtx_configuration_getZone"); }

void Configuration::SetZone(std::string zone) { Set("qtx_configuration_setZone", zone); }

std::string Configuration::GetMarket() { return Get<std::string>("qtx_configuration_getMarket"); }

void Configuration::SetMarket(std::string market) { Set("qtx_configuration_setMarket", market); }

// T is deduced as bool from the fallback.
bool Configuration::GetUseLog() { return Get("qtx_configuration_getUseLog", true); }

void Configuration::SetUseLog(bool use) { Set("qtx_configuration_setUseLog", use); }

bool Configuration::GetUsePush() { return Get("qtx_configuration_getUsePush", true); }

void Configuration::SetUsePush(bool use) { Set("qtx_configuration_setUsePush", use); }

int Configuration::GetHttpTimeOutSec() { return Get<int>("qtx_configuration_getHttpTimeOutSec"); }

void Configuration::SetHttpTimeOutSec(int sec) { Set("qtx_configuration_setHttpTimeOutSec", sec); }

// The number must match the enumerator's value, so 3 becomes English. Without a receiver Get gives
// 0, which is None.
Language Configuration::GetLanguage() { return Language(Get<int>("qtx_configuration_getLanguage")); }

void Configuration::SetLanguage(Language language) { Set("qtx_configuration_setLanguage", int(language)); }

std::string Configuration::GetCustomLanguage() { return Get<std::string>("qtx_configuration_getCustomLanguage"); }

void Configuration::SetCustomLanguage(std::string customLanguage) { Set("qtx_configuration_setCustomLanguage", customLanguage); }

std::string Configuration::GetConsoleUrl() { return Get<std::string>("qtx_configuration_getConsoleUrl"); }

void Configuration::SetConsoleUrl(std::string url) { Set("qtx_configuration_setConsoleUrl", url); }

std::string Configuration::GetLocalizedLevel() { return Get<std::string>("qtx_configuration_getLocalizedLevel"); }

void Configuration::SetLocalizedLevel(std::string localizedLevel) { Set("qtx_configuration_setLocalizedLevel", localizedLevel); }

int Configuration::GetOTPLength() { return Get<int>("qtx_configuration_getOTPLength"); }

void Configuration::SetOTPLength(int otpLength) { Set("qtx_configuration_setOTPLength", otpLength); }

int Configuration::GetOTPLifeCycle() { return Get<int>("qtx_configuration_getOTPLifeCycle"); }

void Configuration::SetOTPLifeCycle(int otpLifeCycle) { Set("qtx_configuration_setOTPLifeCycle", otpLifeCycle); }

int Configuration::GetOTPHistoryPeriod() { return Get<int>("qtx_configuration_getOTPHistoryPeriod"); }

void Configuration::SetOTPHistoryPeriod(int otpHistoryPeriod) { Set("qtx_configuration_setOTPHistoryPeriod", otpHistoryPeriod); }

bool Configuration::GetIsHiddenNoticeTitleBar() { return Get<bool>("qtx_configuration_getIsHiddenNoticeTitleBar"); }

void Configuration::SetIsHiddenNoticeTitleBar(bool isHidden) { Set("qtx_configuration_setIsHiddenNoticeTitleBar", isHidden); }

bool Configuration::GetUseChannelConnectionModified() { return Get<bool>("qtx_configuration_getUseChannelConnectionModified"); }

SDKType Configuration::GetSDKType() {
    // Must come before the lookup, which throws when no name matches. Without a native half there
    // is no name to match, and Default is the answer.
    if (!HasReceiver() || !feature.IsNative()) return SDKType::Default;
    std::string name = feature.Get<std::string>("qtx_configuration_getSDKType");
    // The table ends with an entry whose name is null. Case is ignored, so "qchina" matches QChina
    // and gives the type with value 1.
    for (const EnumName* type = NamesOf(SDKType()); type->name; ++type)
        if (EqualsIgnoreCase(name, type->name)) return SDKType(type->value);
    // An unknown name is reported and not mapped to Default, so a caller must be ready for the
    // exception.
    throw MalformedAnswer("unknown SDK type \"" + name + "\"");
}

void Configuration::SetSDKType(SDKType sdkType) {
    // Sends the name and not the number, as GetSDKType expects a name back: QChina goes out as
    // "QChina".
    Set("qtx_configuration_setSDKType", std::string(NameOf(NamesOf(sdkType), long(sdkType))));
}

// The result of the trace is the answer here, whereas GetIsInReview drops it and gives false.
bool Configuration::GetUseFacebookLoginViewInApp() { return TraceNotSupported(); }

void Configuration::SetUseFacebookLoginViewInApp(bool) { TraceNotSupported(); }

bool Configuration::GetIsInReview() {
    TraceNotSupported();
    return false;
}

void Configuration::SetIsInReview(bool) { TraceNotSupported(); }

} // namespace CorvaneS
