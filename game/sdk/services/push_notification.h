// Which pushes the player allows.
#pragma once
#include "engine/core/async.h"
#include <optional>

namespace CorvaneS {
using namespace engine;

enum class AllowType { None = 0, On = 1, Off = 2 }; // None leaves it as it is

struct AllowTypes {
    AllowType notice{}, game{}, nightNotice{};
};

class PushNotification {
  public:
    static Async<std::optional<AllowTypes>> GetAllowPushNotification(); // none: the service has refused
    static Async<bool> SetAllowPushNotification(AllowTypes types); // whether it has been taken
};

} // namespace CorvaneS
