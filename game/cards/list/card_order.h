// The order of the card lists, in the card management and in a mission.
#pragma once
#include "game/cards/card_management_manager.h"

namespace game {

// Sorts by the sum of the flagged abilities, then by all abilities, grade and level (each larger first), member and card id.
void SortCards(CardList& cards, const Abilities& abilityFlags);

} // namespace game
