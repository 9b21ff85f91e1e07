// Holds what the game shows and keeps against the local server's saved player, without asking the server anything.
#pragma once
#include <string>

namespace host {

// Returns the first difference in the header's currencies, the level, the mileage, the items, the cards or the costumes.
// Returns an empty text if there is none.
std::string FindDisagreement(const std::string& serverStateFolder);

} // namespace host
