// The SDK's configuration. The values live in the native half, which every getter asks anew. Call from the main thread only. The program
// calls few of its functions.
#pragma once
#include "engine/core/describe.h"
#include <string>

namespace CorvaneS {

enum class Language {
    None = 0,
    Korean = 1,
    Japanese = 2,
    English = 3,
    Thai = 4,
    SimplifiedChinese = 5,
    TraditionalChinese = 6,
    Turkish = 7,
    Arabic = 8,
    French = 9,
    Italian = 10,
    German = 11,
    Spanish = 12,
    Portuguese = 13,
    Indonesian = 14,
    Russian = 15,
    Dutch = 16,
    Vietnamese = 17,
};
const engine::EnumName* NamesOf(Language);

enum class SDKType { Default = 0, QChina = 1 };
const engine::EnumName* NamesOf(SDKType);

class Configuration {
  public:
    static constexpr const char* VERSION = "4.7.1.1";

    static std::string GetEnginePluginVersion() { return VERSION; }

    static std::string GetNativePluginVersion();
    static std::string GetSDKVersion();

    static std::string GetGameCode();
    static void SetGameCode(std::string gameCode);
    // The zone names the publisher's environment, such as "dev" or "real".
    static std::string GetZone();
    static void SetZone(std::string zone);
    static std::string GetMarket();
    static void SetMarket(std::string market);
    static bool GetUseLog();
    static void SetUseLog(bool use);
    static bool GetUsePush();
    static void SetUsePush(bool use);
    static int GetHttpTimeOutSec();
    static void SetHttpTimeOutSec(int sec);
    static Language GetLanguage();
    static void SetLanguage(Language language);
    static std::string GetCustomLanguage();
    static void SetCustomLanguage(std::string customLanguage);
    static std::string GetConsoleUrl();
    static void SetConsoleUrl(std::string url);
    static std::string GetLocalizedLevel();
    static void SetLocalizedLevel(std::string localizedLevel);
    static int GetOTPLength();
    static void SetOTPLength(int otpLength);
    static int GetOTPLifeCycle();
    static void SetOTPLifeCycle(int otpLifeCycle);
    static int GetOTPHistoryPeriod();
    static void SetOTPHistoryPeriod(int otpHistoryPeriod);
    static bool GetIsHiddenNoticeTitleBar();
    static void SetIsHiddenNoticeTitleBar(bool isHidden);
    // Throws std::runtime_error if the native half names an unknown type.
    static SDKType GetSDKType();
    static void SetSDKType(SDKType sdkType);
    static bool GetUseChannelConnectionModified();

    // The native half does not support these two switches, so their setters change nothing.
    static bool GetUseFacebookLoginViewInApp();
    static void SetUseFacebookLoginViewInApp(bool use);
    static bool GetIsInReview();
    static void SetIsInReview(bool isInReview);
};

} // namespace CorvaneS
