// The Twitter sign-in channel.
#pragma once
#include "engine/data/json.h"
#include "game/sdk/session/result.h"
#include <optional>

namespace CorvaneS {

struct TwitterProfile {
    std::string PlayerID, TwitterID, Nickname, ProfileImageURL, FormattedScreenName;
    std::string ToString() const;
};

class Twitter {
  public:
    static constexpr int CHANNEL_CODE = 12;
    static constexpr const char* VERSION = "4.6.0.1.1";
    using RequestMyProfileDelegate = std::function<void(Result, std::optional<TwitterProfile>)>;

    static void RequestMyProfile(RequestMyProfileDelegate callback);
    // Returns an object with the values that the native module knows, or no value where there is no native half.
    static engine::Json GetValues(const std::vector<std::string>& keys);
};

} // namespace CorvaneS
