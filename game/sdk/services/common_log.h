// The publisher's log of what happens in the game.
#pragma once
#include "engine/data/json.h"

namespace CorvaneS {
using namespace engine;

class CommonLog {
  public:
    static void SendGameLog(int logId, int detailId, std::string userId, Json values); // nothing waits for it
};

} // namespace CorvaneS
