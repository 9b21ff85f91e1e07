// The device's clock, by which the server goes, can be set back. What the player did before that is then dated in the future.
#pragma once
#include "server/call.h"

namespace server {

// Moves the player's saved dates back by as much as the clock has gone back since the last packet. Every wait goes on from where it
// stood, and what was done on a day that is yet to come counts as done today.
void FollowClockBack(Call& call);

} // namespace server
