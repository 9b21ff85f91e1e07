// What every price check shows when the player is short.
#pragma once
#include "engine/core/async.h"
#include "game/common/types/reward_type.h"
#include <string>

namespace engine {
class Text;
} // namespace engine

namespace game {
using namespace engine;

// Writes the price into the label, in the colour of a shortage if the player cannot pay it.
void ShowPrice(Text& label, CURRENCY_TYPE currency, long price);
// Tells how much is missing of this price. If the player agrees, all popups close and the currency shop opens.
Async<> OfferCurrency(CURRENCY_TYPE currency, long price);
// Does the same, but the open popups stay below the currency shop.
Async<> OfferCurrencyOverPopups(CURRENCY_TYPE currency, long price);
// Reports a shortage in the words of these string keys, and opens the currency shop if the player agrees.
Async<> OfferCurrencyShop(CURRENCY_TYPE currency, std::string titleKey, std::string messageKey, std::string acceptKey);
// Returns whether the player owns this many of the normal item, and opens a notice if not. An item that is not owned never pays.
bool CheckItemPrice(long itemId, long price);
// Returns the item's name in the player's language, or an empty text for an unknown item.
std::string NameOfItem(long itemId);

} // namespace game
