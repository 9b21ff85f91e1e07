// The parts of the canvas that have changed since the last frame, kept as a grid of tiles.
#pragma once
#include "engine/core/geometry.h"
#include <cstdint>
#include <optional>
#include <vector>

namespace engine {

class Damage {
  public:
    // Lays the grid over another canvas, all of which counts as changed.
    void SetCanvas(const Rect& canvas);

    const Rect& Canvas() const { return canvas; }

    void Add(const Rect& changed);
    // Returns rectangles that cover all changes, and starts anew. Where most tiles have changed, it is a single one.
    std::vector<Rect> Take();

  private:
    Rect TakeTiles(size_t firstRow);
    bool IsMostlyChanged() const;

    Rect canvas;
    float tileSize = 1;
    // Each tile has one bit, beginning at the lower left.
    std::vector<std::uint64_t> rows;
    std::optional<Rect> bounds;
};

} // namespace engine
