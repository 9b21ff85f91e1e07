#include "engine/render/damage.h"
#include <algorithm>
#include <bit>
#include <cmath>

namespace engine {

constexpr float LeastTileSize = 64;
constexpr int MostColumns = 63; // They fit a word, with room to shift by their number.
constexpr float SingleBoxShare = 0.8f;

static std::uint64_t Columns(int first, int count) { return ((std::uint64_t(1) << count) - 1) << first; }

static Rect Union(const Rect& a, const Rect& b) {
    float left = std::min(a.x, b.x), bottom = std::min(a.y, b.y);
    return {left, bottom, std::max(a.Right(), b.Right()) - left, std::max(a.Top(), b.Top()) - bottom};
}

void Damage::SetCanvas(const Rect& to) {
    canvas = to;
    tileSize = std::max(LeastTileSize, canvas.width / MostColumns);
    rows.assign(size_t(std::ceil(canvas.height / tileSize)), 0);
    bounds.reset();
    Add(canvas);
}

void Damage::Add(const Rect& changed) {
    Rect area = changed.Within(canvas);
    if (area.width <= 0 || area.height <= 0) return;
    bounds = Union(bounds.value_or(area), area);
    int firstColumn = int((area.x - canvas.x) / tileSize), firstRow = int((area.y - canvas.y) / tileSize);
    int endColumn = std::min(int(std::ceil((area.Right() - canvas.x) / tileSize)), MostColumns);
    int endRow = std::min(int(std::ceil((area.Top() - canvas.y) / tileSize)), int(rows.size()));
    for (int row = firstRow; row < endRow; ++row) rows[row] |= Columns(firstColumn, endColumn - firstColumn);
}

bool Damage::IsMostlyChanged() const {
    int tiles = 0;
    for (std::uint64_t row : rows) tiles += std::popcount(row);
    return tiles * tileSize * tileSize >= SingleBoxShare * bounds->width * bounds->height;
}

// Takes the first run of changed tiles in a row, together with the same run in the rows above it.
Rect Damage::TakeTiles(size_t firstRow) {
    int first = std::countr_zero(rows[firstRow]), count = std::countr_one(rows[firstRow] >> first);
    std::uint64_t run = Columns(first, count);
    size_t row = firstRow;
    for (; row < rows.size() && (rows[row] & run) == run; ++row) rows[row] &= ~run;
    return {canvas.x + first * tileSize, canvas.y + firstRow * tileSize, count * tileSize, (row - firstRow) * tileSize};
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
