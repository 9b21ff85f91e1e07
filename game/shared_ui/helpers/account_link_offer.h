// Asks a guest to link the account, so that it cannot be lost with the device.
#pragma once
#include "engine/core/async.h"

namespace game {

// Offers to link the account to a sign-in channel, and opens that popup if the player agrees.
engine::Async<> OfferAccountLink();
// Does the same, unless a sign-in channel is linked already.
engine::Async<> OfferAccountLinkIfUnlinked();

} // namespace game
