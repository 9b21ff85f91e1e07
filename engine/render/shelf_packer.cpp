#include "engine/render/shelf_packer.h"
#include <algorithm>

namespace engine {

std::optional<AtlasRect> ShelfPacker::Take(int width, int height) {
    Shelf* best = nullptr;
    std::map<int, int>::iterator place;
    // A shelf that is much too high is worse than a new one.
    auto cost = [&](const Shelf& shelf) {
        bool isWasteful = shelf.height > height + height / 4 + 4 && !IsEmpty(shelf);
        return shelf.height + (isWasteful ? size : 0);
    };
    for (Shelf& shelf : shelves) {
        if (shelf.height < height || (best && cost(*best) <= cost(shelf))) continue;
        auto gap = std::find_if(shelf.gaps.begin(), shelf.gaps.end(), [width](auto& gap) { return gap.second >= width; });
        if (gap != shelf.gaps.end()) {
            best = &shelf;
            place = gap;
        }
    }
    if (!best) return {};
    if (IsEmpty(*best) && best->height > height) { // A new shelf takes just the height that is needed.
        Shelf rest{best->y + height, best->height - height, {{0, size}}};
        best->height = height;
        auto at = shelves.insert(shelves.begin() + (best - shelves.data()) + 1, std::move(rest));
        best = &*(at - 1);
        place = best->gaps.begin();
    }
    auto [x, room] = *place;
    best->gaps.erase(place);
    if (room > width) best->gaps[x + width] = room - width;
    return AtlasRect{x, best->y, width, height};
}

void ShelfPacker::Give(const AtlasRect& rect) {
    auto shelf = std::find_if(shelves.begin(), shelves.end(), [&](const Shelf& s) { return s.y == rect.y; });
    auto gap = shelf->gaps.emplace(rect.x, rect.width).first;
    if (auto next = std::next(gap); next != shelf->gaps.end() && next->first == rect.x + rect.width) {
        gap->second += next->second;
        shelf->gaps.erase(next);
    }
    if (gap != shelf->gaps.begin())
        if (auto before = std::prev(gap); before->first + before->second == gap->first) {
            before->second += gap->second;
            shelf->gaps.erase(gap);
        }
    if (!IsEmpty(*shelf)) return;
    if (auto next = shelf + 1; next != shelves.end() && IsEmpty(*next)) {
        shelf->height += next->height;
        shelves.erase(next);
    }
    if (shelf != shelves.begin() && IsEmpty(*(shelf - 1))) {
        (shelf - 1)->height += shelf->height;
        shelves.erase(shelf);
    }
}

} // namespace engine
