// What the game has sent out: packets, as the local server's log has them, and calls of the native bridge.
#pragma once
#include "engine/data/json.h"
#include <map>

namespace host {

class Traffic {
  public:
    explicit Traffic(std::string serverLog);
    Traffic(const Traffic&) = delete;
    ~Traffic();

    // Returns the bodies of this packet's requests that no step has taken yet, oldest first.
    std::vector<engine::Json>& Requests(int packet);

    // Returns the ids of the packets that have requests which no step has taken, and takes them all.
    std::vector<int> TakeAllRequests();

    // Returns the calls of a native operation that no step has taken yet; each is its arguments, joined by blanks.
    std::vector<std::string>& NativeCalls(const std::string& operation) { return nativeCalls[operation]; }

    // Returns the ids of the packets for which the server had no handler since the last call.
    std::vector<int> TakeUnanswered();

  private:
    void ReadNewLines();
    std::string serverLog;
    long bytesRead = 0;
    std::map<int, std::vector<engine::Json>> requests;
    std::vector<int> unanswered;
    std::map<std::string, std::vector<std::string>> nativeCalls;
};

} // namespace host
