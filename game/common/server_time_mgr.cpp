/*
 * Keeps one clock gap and applies it both ways; until a time is accepted it is 0.
 */
#include "game/common/server_time_mgr.h"
#include "game/common/time_units.h"
#include <algorithm>

namespace game {

constexpr long LastServerSecond = 253'402'300'799; // The end of the year 9999.

void ServerTimeMgr::SetServerTime(long serverSeconds) {
    // A rejected time leaves the previous gap in force. With the device at 1,000,500 ms and 1000
    // seconds given, the gap becomes 500.
    if (serverSeconds < 0 || serverSeconds > LastServerSecond) return;
    Instance().m_TimeGap = Time::Utc() - serverSeconds * MillisecondsPerSecond;
}

std::int64_t ServerTimeMgr::GetInterpolationTime() { return Time::Utc() - Instance().m_TimeGap; }

std::int64_t ServerTimeMgr::ChangeServerTime2ClientTime(long serverSeconds) {
    return serverSeconds ? std::clamp(serverSeconds, -LastServerSecond, LastServerSecond) * MillisecondsPerSecond + Instance().m_TimeGap
                         : Time::Utc();
}

} // namespace game
