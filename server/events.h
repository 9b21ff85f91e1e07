// What attendance, hot times, the bingo and the event stage share.
#pragma once
#include "server/goods.h"

namespace server {

// The player has seen the lobby and made the first draw.
constexpr long TutorialStepAfterDraw = 1600;

// Returns whether the lobby's daily events run for this player: after the tutorial, unless a saved player does without them.
// The attendance boards open earlier.
bool HasDailyEvents(const Call& call);

// Returns the rows of "HotTime" that run today.
std::vector<const Row*> HotTimesOfToday(const Call& call);
// Returns the rewards of a play or a draw as today's hot times raise them.
std::vector<Goods> RaisedByHotTimes(const Call& call, std::vector<Goods> goods);

} // namespace server
