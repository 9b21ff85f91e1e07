#include "game/common/server_time_mgr.h"

namespace game {

void ServerTimeMgr::SetServerTime(long serverSeconds) { Instance().m_TimeGap = Time::Utc() - serverSeconds * 1000; }

std::int64_t ServerTimeMgr::GetInterpolationTime() { return Time::Utc() - Instance().m_TimeGap; }

std::int64_t ServerTimeMgr::ChangeServerTime2ClientTime(long serverSeconds) {
    return serverSeconds ? serverSeconds * 1000 + Instance().m_TimeGap : Time::Utc();
}

} // namespace game
