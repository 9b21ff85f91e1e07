// The server's clock: what the player's own differs from it, as of the last answer. Dates are milliseconds since 1970, UTC.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

class ServerTimeMgr : public Singleton<ServerTimeMgr> {
  public:
    static void SetServerTime(long serverSeconds);
    static std::int64_t GetInterpolationTime(); // the server's time now
    static std::int64_t ChangeServerTime2ClientTime(long serverSeconds); // by the player's clock; 0: now

  private:
    std::int64_t m_TimeGap = 0; // the player's clock minus the server's
};

} // namespace game
