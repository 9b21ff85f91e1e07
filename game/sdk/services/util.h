// What the native half knows of the device. A text is empty where it knows nothing.
#pragma once
#include <functional>
#include <string>

namespace CorvaneS {

// The player's permission to track for advertising.
enum class IDFAPermissionState { NotSupported = -1, NotDetermined = 0, Restricted = 1, Denied = 2, Authorized = 3 };
using IDFAPermissionCallback = std::function<void(IDFAPermissionState)>;

class Util {
  public:
    // Returns the offset from UTC with sign, hours and minutes, as in "+05:30".
    static std::string GetTimeZone();
    // Returns the key by which the publisher knows this device.
    static std::string GetZQDeviceKey();
    // No native half supports these three: the id is empty, and the state is NotSupported. The callback runs at once.
    static std::string GetPlatformADID();
    static IDFAPermissionState GetIDFAPermissionState();
    static void RequestIDFAPermission(IDFAPermissionCallback callback);
};

} // namespace CorvaneS
