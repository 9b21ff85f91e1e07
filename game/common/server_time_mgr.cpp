#include "game/common/server_time_mgr.h"
#include <algorithm>

namespace game {

constexpr long LastServerSecond = 253'402'300'799; // the end of the year 9999

void ServerTimeMgr::SetServerTime(long serverSeconds) {
    if (serverSeconds < 0 || serverSeconds > LastServerSecond) return;
    Instance().m_TimeGap = Time::Utc() - serverSeconds * 1000;
}

std::int64_t ServerTimeMgr::GetInterpolationTime() { return Time::Utc() - Instance().m_TimeGap; }

std::int64_t ServerTimeMgr::ChangeServerTime2ClientTime(long serverSeconds) {
    return serverSeconds ? std::clamp(serverSeconds, -LastServerSecond, LastServerSecond) * 1000 + Instance().m_TimeGap : Time::Utc();
}

} // namespace game
