// Small things that the screens of the album and of the book have in common.
#pragma once
#include "engine/core/object.h"

namespace engine {
class ListView;
} // namespace engine

namespace game {
using namespace engine;

// Returns a share as a whole percentage. The fraction is dropped, so that 100 means complete.
inline int WholePercent(float share) { return int(share * 100); }

// Gives the list a new number of rows, and shows them from the first.
void RefillFromStart(ListView& list, int rows);

bool HasRowTemplate(const ListView& list, std::string_view name);

// Returns whether the list has scrolled far enough for the shade on its top edge to show.
bool IsScrolledFromTop(const ListView& list);

// Opens the popup that says where a card can be had.
void ShowWhereToGetCard(long card);

} // namespace game
