// Registration for remote pushes, and which of them the player allows.
#pragma once
#include "engine/data/json.h"
#include "game/sdk/session/result.h"
#include <optional>

namespace CorvaneS {

// None leaves a switch as it is.
enum class AllowType { None = 0, On = 1, Off = 2 };
std::string ToString(AllowType type);

struct AllowTypes {
    AllowType Notice{}, Game{}, NightNotice{};

    static AllowTypes FromJson(const engine::Json& object);
    engine::Json toDictionary() const;
    std::string ToString() const;
};

class PushNotification {
  public:
    static constexpr const char* VERSION = "4.7.0.1.1";
    using RegisterForRemoteNotificationDelegate = ResultDelegate;
    using SetAllowPushNotificationDelegate = ResultDelegate;
    using GetAllowPushNotificationDelegate = std::function<void(Result, std::optional<AllowTypes>)>;

    static void DisableAutoRegister();
    static void RegisterForRemoteNotification(RegisterForRemoteNotificationDelegate callback);
    static bool IsRegistered();

    static void SetEnabledForegroundNoticeNotification(bool enable);
    static bool EnabledForegroundNoticeNotification();
    static void SetEnabledForegroundGameNotification(bool enable);
    static bool EnabledForegroundGameNotification();

    static void SetAllowPushNotification(AllowTypes allowTypes, SetAllowPushNotificationDelegate callback);
    static void GetAllowPushNotification(GetAllowPushNotificationDelegate callback);
};

} // namespace CorvaneS
