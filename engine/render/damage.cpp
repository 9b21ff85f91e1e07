#include "engine/render/damage.h"
#include <algorithm>
#include <bit>
#include <cmath>

namespace engine {

constexpr float MinTileSize = 32;
constexpr int MaxColumns = 63; // A row is a 64-bit mask, and a shift by 64 would be undefined.
constexpr float SingleBoxShare = 0.9f; // From this share of changed tiles on, one rectangle covers them all.

// Returns a mask of `count` columns, beginning with the column `first`.
static std::uint64_t ColumnMask(int first, int count) { return ((std::uint64_t(1) << count) - 1) << first; }

Rect Union(const Rect& a, const Rect& b) {
    float left = std::min(a.x, b.x), bottom = std::min(a.y, b.y);
    return {left, bottom, std::max(a.Right(), b.Right()) - left, std::max(a.Top(), b.Top()) - bottom};
}

void Damage::SetCanvas(const Rect& newCanvas) {
    canvas = newCanvas;
    tileSize = std::max(MinTileSize, canvas.width / MaxColumns);
    rows.assign(size_t(std::ceil(canvas.height / tileSize)), 0);
    bounds.reset();
    Add(canvas);
}

void Damage::Add(const Rect& changed) {
    Rect area = changed.Within(canvas);
    if (area.width <= 0 || area.height <= 0) return;
    bounds = Union(bounds.value_or(area), area);
    int firstColumn = int((area.x - canvas.x) / tileSize), firstRow = int((area.y - canvas.y) / tileSize);
    int endColumn = std::min(int(std::ceil((area.Right() - canvas.x) / tileSize)), MaxColumns);
    int endRow = std::min(int(std::ceil((area.Top() - canvas.y) / tileSize)), int(rows.size()));
    for (int row = firstRow; row < endRow; ++row) rows[row] |= ColumnMask(firstColumn, endColumn - firstColumn);
}

bool Damage::IsMostlyChanged() const {
    int changedTiles = 0;
    for (std::uint64_t row : rows) changedTiles += std::popcount(row);
    return changedTiles * tileSize * tileSize >= SingleBoxShare * bounds->width * bounds->height;
}

// Takes the first run of changed tiles in a row, together with the same run in the rows above it.
Rect Damage::TakeTiles(size_t firstRow) {
    int firstColumn = std::countr_zero(rows[firstRow]);
    int columnCount = std::countr_one(rows[firstRow] >> firstColumn);
    std::uint64_t run = ColumnMask(firstColumn, columnCount);
    size_t endRow = firstRow;
    while (endRow < rows.size() && (rows[endRow] & run) == run) {
        rows[endRow] &= ~run;
        ++endRow;
    }
    return {canvas.x + firstColumn * tileSize, canvas.y + firstRow * tileSize, columnCount * tileSize, (endRow - firstRow) * tileSize};
}

std::vector<Rect> Damage::Take() {
    if (!bounds) return {};
    std::vector<Rect> areas;
    if (IsMostlyChanged()) {
        areas.push_back(*bounds);
        std::ranges::fill(rows, 0);
    }
    for (size_t row = 0; row < rows.size(); ++row)
        while (rows[row]) areas.push_back(TakeTiles(row).Within(*bounds));
    bounds.reset();
    return areas;
}

} // namespace engine
