#include "engine/render/shelf_packer.h"
#include <algorithm>
#include <iterator>

namespace engine {

// A shelf that is much too high is worse than a new one.
int ShelfPacker::CostOf(const Shelf& shelf, int height) const {
    bool isWasteful = shelf.height > height + height / 4 + 4 && !IsEmpty(shelf);
    return shelf.height + (isWasteful ? size : 0);
}

ShelfPacker::Gaps::iterator ShelfPacker::FindGap(Shelf& shelf, int width) {
    return std::ranges::find_if(shelf.gaps, [width](const auto& gap) { return gap.second >= width; });
}

// Returns null if no shelf has room for the rectangle.
ShelfPacker::Shelf* ShelfPacker::FindCheapestShelf(int width, int height) {
    Shelf* best = nullptr;
    for (Shelf& shelf : shelves) {
        if (shelf.height < height) continue;
        if (best && CostOf(*best, height) <= CostOf(shelf, height)) continue;
        if (FindGap(shelf, width) != shelf.gaps.end()) best = &shelf;
    }
    return best;
}

// Cuts an empty shelf down to the height, and makes a new one of the rest. It returns the lower one, since the shelves may move.
ShelfPacker::Shelf* ShelfPacker::SplitShelf(Shelf* shelf, int height) {
    Shelf rest{shelf->y + height, shelf->height - height, {{0, size}}};
    shelf->height = height;
    auto position = shelves.begin() + (shelf - shelves.data()) + 1;
    auto inserted = shelves.insert(position, std::move(rest));
    return &*std::prev(inserted);
}

std::optional<AtlasRect> ShelfPacker::Allocate(int width, int height) {
    Shelf* shelf = FindCheapestShelf(width, height);
    if (!shelf) return {};
    if (IsEmpty(*shelf) && shelf->height > height) shelf = SplitShelf(shelf, height);
    auto gap = FindGap(*shelf, width);
    auto [x, gapWidth] = *gap;
    shelf->gaps.erase(gap);
    if (gapWidth > width) shelf->gaps[x + width] = gapWidth - width;
    return AtlasRect{x, shelf->y, width, height};
}

// Adds a gap, and joins it with those that touch it.
void ShelfPacker::AddGap(Gaps& gaps, int x, int width) {
    auto gap = gaps.emplace(x, width).first;
    auto next = std::next(gap);
    if (next != gaps.end() && next->first == x + width) {
        gap->second += next->second;
        gaps.erase(next);
    }
    if (gap == gaps.begin()) return;
    auto previous = std::prev(gap);
    if (previous->first + previous->second != x) return;
    previous->second += gap->second;
    gaps.erase(gap);
}

void ShelfPacker::Free(const AtlasRect& rect) {
    auto shelf = std::ranges::find(shelves, rect.y, &Shelf::y);
    AddGap(shelf->gaps, rect.x, rect.width);
    if (!IsEmpty(*shelf)) return;
    auto next = std::next(shelf);
    if (next != shelves.end() && IsEmpty(*next)) {
        shelf->height += next->height;
        shelves.erase(next);
    }
    if (shelf == shelves.begin()) return;
    auto previous = std::prev(shelf);
    if (!IsEmpty(*previous)) return;
    previous->height += shelf->height;
    shelves.erase(shelf);
}

} // namespace engine
