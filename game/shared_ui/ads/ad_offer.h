// What the screens that offer an advert have in common.
#pragma once
#include "engine/core/async.h"
#include "game/shared_ui/ads/ad_records.h"

namespace game {

// Returns whether a tap may start the advert. The row may be null.
bool IsWithinAdLimit(const InappAdData* row, const ADStateData& state, bool isCoolingDown);
void ShowAdLimitNotice();
// Plays the advert and returns whether it earned the reward. If there is no video, a notice says so.
engine::Async<bool> WatchAdvert(long gdid);

} // namespace game
