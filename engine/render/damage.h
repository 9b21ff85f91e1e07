// The parts of the canvas that have changed since the last frame, kept as a grid of tiles.
#pragma once
#include "engine/core/geometry.h"
#include <cstdint>
#include <optional>
#include <vector>

namespace engine {

// Returns the smallest rectangle around both.
Rect Union(const Rect& a, const Rect& b);

class Damage {
  public:
    // Fits the grid to another canvas, and marks all of it as changed.
    void SetCanvas(const Rect& canvas);

    const Rect& Canvas() const { return canvas; }

    void Add(const Rect& changed);
    // Returns rectangles that cover all changes, and forgets the changes. If most tiles have changed, one rectangle covers them.
    std::vector<Rect> Take();

  private:
    Rect TakeTiles(size_t firstRow);
    bool IsMostlyChanged() const;

    Rect canvas;
    float tileSize = 1;
    // One mask for each row of tiles, from the bottom up. Bit 0 is the leftmost tile, and a set bit marks a change.
    std::vector<std::uint64_t> rows;
    // The smallest rectangle around all changes.
    std::optional<Rect> bounds;
};

} // namespace engine
