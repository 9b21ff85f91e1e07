// Small steps that the screens of many features take with their widgets.
#pragma once
#include "engine/core/object.h"

namespace engine {
class Slider;
}

namespace game {
using namespace engine;

// Shows the entry at this index and hides the others. With -1 all are hidden.
void ShowOnly(const std::vector<Ref<Object>>& objects, int index);
// Shows so many entries from the first on, such as the stars of a card's grade, and hides the others.
void ShowFirst(const std::vector<Ref<Object>>& objects, int count);
// Hides and shows the object, which restarts its effects. It may be null.
void RestartEffect(Ref<Object> effect);
// Plays the tweens of the object's layout on from where they stand, towards their end or their start.
void PlayTweens(Ref<Object> object, bool isForwards = true);
// Plays them towards their start.
void RewindTweens(Ref<Object> object);
// Makes the object and all below it ignore taps for a moment. What cannot be undone uses this where it appears under a thumb that may
// still be tapping something else.
void IgnoreTapsAtFirst(Object& object);
// Tells the list in which this row is shown that its size has changed.
void NotifyRowResized(Object& row);
// Sets a gauge to a share from 0 to 1, and shows its fill, if it has one, only above 0.
void ShowShare(Slider& gauge, float share);

// Returns the number of rows that a grid of this many cells needs.
constexpr int RowsFor(int cells, int cellsPerRow) { return (cells + cellsPerRow - 1) / cellsPerRow; }

} // namespace game
