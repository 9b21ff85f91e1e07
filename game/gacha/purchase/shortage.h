// The price check of draws and board picks, and what the player is told when it fails.
#pragma once
#include "engine/core/async.h"
#include "game/common/types/shop_data.h"

namespace game {

// Returns whether the player has this much gold, gems or mileage. Nothing can be paid in any other currency.
bool CanPay(CASH_TYPE currency, long price);
// These report the shortage, and open the currency shop if the player agrees.
engine::Async<> OfferGold();
engine::Async<> OfferGems(std::string message = "Shop_Purchase_Introduce");
void ShowMileageShortage();
// Returns the name of a currency that the gacha does not take, or its number if it has none.
std::string CashTypeName(CASH_TYPE currency);

} // namespace game
