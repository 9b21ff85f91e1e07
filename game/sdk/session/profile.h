// The player's tags on the publisher's profile service.
#pragma once
#include "game/sdk/session/result.h"
#include <optional>
#include <vector>

namespace CorvaneS {

class Profile {
  public:
    static constexpr const char* VERSION = "1.0.0.4000";
    using SetTagDelegate = ResultDelegate;
    using RequestMyTagDelegate = std::function<void(Result, std::optional<std::vector<std::string>> tags)>;

    static void SetCharacterID(std::string characterId);
    static void SetTag(std::string tag, SetTagDelegate callback);
    static void SetTag(std::string tag, std::string characterId, SetTagDelegate callback);
    static void RequestMyTag(RequestMyTagDelegate callback);
    static void RequestMyTag(std::string characterId, RequestMyTagDelegate callback);
};

} // namespace CorvaneS
