// The Google sign-in channel.
#pragma once
#include "game/sdk/session/result.h"
#include <optional>
#include <vector>

namespace CorvaneS {

struct GoogleProfile {
    // ReadProfile depends on this order; a new field belongs at the end, with its key added there.
    std::string PlayerID, GoogleID, Nickname, ProfileImageUrl;
    std::string ToString() const;
};

class Google {
  public:
    static constexpr int CHANNEL_CODE = 5;
    static constexpr const char* VERSION = "4.6.0.1.1";
    using Profiles = std::optional<std::vector<GoogleProfile>>;
    using AuthenticateDelegate = ResultDelegate;
    using RequestMyProfileDelegate = std::function<void(Result, std::optional<GoogleProfile>)>;
    using RequestFriendsDelegate = std::function<void(Result, Profiles whoPlay, Profiles others)>;

    static void SetAddPlusScope(bool add);
    // Asks the native half on each call, as no copy of the switch is kept here.
    static bool GetAddPlusScope();
    static void Authenticate(AuthenticateDelegate callback);
    static void RequestMyProfile(RequestMyProfileDelegate callback);
    // The delegate gets two lists: friends who use the app, then those who do not.
    static void RequestFriends(RequestFriendsDelegate callback);
};

} // namespace CorvaneS
