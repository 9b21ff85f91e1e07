// Events that the native half raises by itself. Every registration stays for the rest of the run.
#pragma once
#include "engine/net/address.h"
#include <functional>
#include <optional>

namespace CorvaneS {

class AppEvents {
  public:
    using DeepLinkDelegate = std::function<void(std::optional<engine::Address> uri)>;
    using RewardDelegate = std::function<void()>;

    // Registers a delegate for the links that open the game. An empty link arrives as no value, and a relative one is dropped.
    static void SetDeepLinkDelegate(DeepLinkDelegate callback);
    // Registers a delegate that is called when the publisher has granted a reward.
    static void SetRewardDelegate(RewardDelegate callback);
};

} // namespace CorvaneS
