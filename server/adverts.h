// The limits of rewarded adverts, which are the rows of "InAppReward": a cooldown, or a count for each day.
#pragma once
#include "server/call.h"

namespace server {

enum class AdvertSpot { Mailbox = 112, Gacha = 190, TodayCondition = 501 };

// Returns the state of one advert: "gdid", "now_value" and "remain_ts".
Json AdvertState(const Call& call, const Row& advert);
// Puts the states of a spot's adverts into the answer, under "ad".
void AnswerAdvertStates(Call& call, AdvertSpot spot);
// Counts a watched advert. Refuses the packet if the advert is switched off or its limit is reached.
void WatchAdvert(Call& call, const Row& advert);

} // namespace server
