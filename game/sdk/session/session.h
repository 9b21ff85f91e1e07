// The player's session with the publisher.
#pragma once
#include <string>

namespace CorvaneS {

class Session {
  public:
    static std::string GetConnectedChannelsByAuthServer(); // JSON, keyed by the channel's name; none: ""
};

} // namespace CorvaneS
