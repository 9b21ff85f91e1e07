// Registration for remote pushes, and which of them the player allows.
#pragma once
#include "engine/data/json.h"
#include "game/sdk/session/result.h"
#include <optional>

namespace CorvaneS {

// None leaves a switch as it is.
enum class AllowType { None = 0, On = 1, Off = 2 };
std::string ToString(AllowType type);

// The player's consent to notices, to game pushes, and to notices at night.
struct AllowTypes {
    AllowType Notice{}, Game{}, NightNotice{};

    // Reads the three members. An absent one stays None.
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

    // Stops the native half from registering the device by itself; RegisterForRemoteNotification then does it.
    static void DisableAutoRegister();
    static void RegisterForRemoteNotification(RegisterForRemoteNotificationDelegate callback);
    static bool IsRegistered();

    // These four set and read whether a push of that kind is shown while the game is in the foreground.
    static void SetEnabledForegroundNoticeNotification(bool enable);
    static bool EnabledForegroundNoticeNotification();
    static void SetEnabledForegroundGameNotification(bool enable);
    static bool EnabledForegroundGameNotification();

    // The native half keeps the allow types. The getter passes no value if its answer lacks them.
    static void SetAllowPushNotification(AllowTypes allowTypes, SetAllowPushNotificationDelegate callback);
    static void GetAllowPushNotification(GetAllowPushNotificationDelegate callback);
};

} // namespace CorvaneS
