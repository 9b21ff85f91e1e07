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

    static void SetDeepLinkDelegate(DeepLinkDelegate callback);
    static void SetRewardDelegate(RewardDelegate callback);
};

} // namespace CorvaneS
