// Room for pictures on one square page: shelves of different heights, each filled from the left. Whatever is given back
// can be taken again, and empty shelves become one.
#pragma once
#include <map>
#include <optional>
#include <vector>

namespace engine {

// This is in pixels, counted from the page's first row.
struct AtlasRect {
    int x = 0, y = 0, width = 0, height = 0;
};

class ShelfPacker {
  public:
    explicit ShelfPacker(int size) : size(size), shelves{{0, size, {{0, size}}}} {}

    // Allocates a rectangle. Returns null if there is no room.
    std::optional<AtlasRect> Take(int width, int height);
    void Give(const AtlasRect& rect);

  private:
    struct Shelf {
        int y, height;
        // Maps the start of each gap to its width.
        std::map<int, int> gaps;
    };

    bool IsEmpty(const Shelf& shelf) const { return shelf.gaps.size() == 1 && shelf.gaps.begin()->second == size; }

    int size;
    // The shelves lie one below another, without space between them.
    std::vector<Shelf> shelves;
};

} // namespace engine
