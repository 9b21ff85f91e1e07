// What the publisher's SDK knows of the device.
#pragma once
#include <string>

namespace CorvaneS {

class Util {
  public:
    static std::string GetZQDeviceKey(); // none: ""
};

} // namespace CorvaneS
