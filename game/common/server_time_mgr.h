// The server's clock: what the player's own differs from it, as of the last answer. Dates are milliseconds since 1970, UTC.
#pragma once
#include "game/common/singleton.h"

namespace game {
using namespace engine;

class ServerTimeMgr : public Singleton<ServerTimeMgr, Forgets::Nothing> {
  public:
    static void SetServerTime(long serverSeconds);
    // Returns the server's current time.
    static std::int64_t GetInterpolationTime();
    // Converts a server time to the device's clock; 0 gives the device's current time.
    static std::int64_t ChangeServerTime2ClientTime(long serverSeconds);

  private:
    // The device's clock minus the server's.
    std::int64_t m_TimeGap = 0;
};

} // namespace game
