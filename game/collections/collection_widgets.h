// Small things that the screens of the album and of the book have in common.
#pragma once
#include "engine/core/object.h"

namespace engine {
class ListView;
class Slider;
} // namespace engine

namespace game {
using namespace engine;

// Sets a gauge to a share from 0 to 1, and shows its fill only above 0.
void ShowShare(Slider& gauge, float share);

// Returns a share as a whole percentage. The fraction is dropped, so that 100 means complete.
inline int WholePercent(float share) { return int(share * 100); }

// Gives the list a new number of rows, and shows them from the first.
void RefillFromStart(ListView& list, int rows);

// Returns the number of rows that a grid of this many cells needs.
constexpr int RowsFor(int cells, int cellsPerRow) { return (cells + cellsPerRow - 1) / cellsPerRow; }

bool HasRowTemplate(const ListView& list, std::string_view name);

// Returns whether the list has scrolled far enough for the shade on its top edge to show.
bool IsScrolledFromTop(const ListView& list);

// Opens the popup that says where a card can be had.
void ShowWhereToGetCard(long card);

} // namespace game
