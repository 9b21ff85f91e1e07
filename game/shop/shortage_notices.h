// What every price check shows when the player is short.
#pragma once
#include "engine/core/async.h"
#include "game/common/types/reward_type.h"

namespace game {
using namespace engine;

// Tells how much is missing of this price. If the player agrees, all popups close and the currency shop opens.
Async<> OfferCurrency(CURRENCY_TYPE currency, long price);
// Returns whether the player owns this many of the normal item, and opens a notice if not. An item that is not owned never pays.
bool CheckItemPrice(long itemId, long price);
// Returns the item's name in the player's language, or an empty text for an unknown item.
std::string NameOfItem(long itemId);

} // namespace game
