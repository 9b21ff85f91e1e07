// Pushes to other players, the switches of each game world, and single local pushes.
#pragma once
#include "game/sdk/services/push/push_notification.h"

namespace CorvaneS {

using AllowPushNotification = AllowType;

// The allow types of one game world.
struct WorldAllowPushNotification {
    std::string WorldID;
    AllowPushNotification Notice{}, Game{}, NightNotice{};
    std::string ToString() const;
};

// Says whether one local push is in use.
struct UsePush {
    int NotificationID = 0;
    bool IsUse = true;
    std::string ToString() const;
};

class Push {
  public:
    using Worlds = std::optional<std::vector<WorldAllowPushNotification>>;
    using PlayerIds = std::optional<std::vector<std::string>>;
    using SendPushNotificationDelegate = ResultDelegate;
    using SetUsePushNotificationDelegate = ResultDelegate;
    using SetAllowPushNotificationDelegate = ResultDelegate;
    using SetWorldsAllowPushNotificationDelegate = ResultDelegate;
    using GetUsePushNotificationDelegate = std::function<void(Result, bool use)>;
    using GetAllowPushNotificationDelegate =
        std::function<void(Result, AllowPushNotification notice, AllowPushNotification game, AllowPushNotification nightNotice)>;
    using GetWorldsAllowPushNotificationDelegate = std::function<void(Result, Worlds)>;

    // These two send a push to the listed players.
    static void SendPushNotification(std::string message, const PlayerIds& playerIdList, SendPushNotificationDelegate callback);
    static void SendPushNotification(std::string message, int notificationId, const PlayerIds& playerIdList,
                                     SendPushNotificationDelegate callback);

    // These two set and read whether local pushes are in use.
    static void SetUseLocalPushNotification(bool use, int notificationId, SetUsePushNotificationDelegate callback);
    static void GetUseLocalPushNotificationList(GetUsePushNotificationDelegate callback);
    // Schedules a push in `sec` seconds. Returns the id for CancelLocalNotification, or 0 where there is no native half.
    static int SetLocalNotification(int sec, std::string message, int notificationId, std::string soundFileName, engine::Json extras);
    static bool CancelLocalNotification(int localPushId);
    // No native half supports this.
    static void DeleteAllNotification();

    // These four set and read the allow types, for the whole game or for each world.
    static void SetAllowPushNotification(AllowPushNotification notice, AllowPushNotification game, AllowPushNotification nightNotice,
                                         SetAllowPushNotificationDelegate callback);
    static void GetAllowPushNotification(GetAllowPushNotificationDelegate callback);
    static void SetWorldsAllowPushNotification(const Worlds& worlds, SetWorldsAllowPushNotificationDelegate callback);
    static void GetWorldsAllowPushNotification(GetWorldsAllowPushNotificationDelegate callback);
};

} // namespace CorvaneS
