// The order of the card list.
#pragma once
#include "game/cards/card_management_manager.h"

namespace game {

// Sorts by the sum of the flagged abilities, then by all abilities, grade and level (each larger first), member and card id.
void SortCards(CardList& cards, const Abilities& abilityFlags);

} // namespace game
