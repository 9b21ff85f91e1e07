// Packs rectangles onto one square page. The page is divided into shelves of different heights, which are filled from the left.
// Freed rectangles can be allocated again, and neighbouring empty shelves are merged.
#pragma once
#include <map>
#include <optional>
#include <vector>

namespace engine {

// A rectangle in pixels, counted from the page's first row.
struct AtlasRect {
    int x = 0, y = 0, width = 0, height = 0;
};

class ShelfPacker {
  public:
    explicit ShelfPacker(int size) : size(size), shelves{{0, size, {{0, size}}}} {}

    // Returns null if there is no room.
    std::optional<AtlasRect> Allocate(int width, int height);
    // Takes a rectangle that Allocate has returned.
    void Free(const AtlasRect& rect);

  private:
    // Maps the start of each gap to its width.
    using Gaps = std::map<int, int>;

    struct Shelf {
        int y, height;
        Gaps gaps;
    };

    static Gaps::iterator FindGap(Shelf& shelf, int width);
    static void AddGap(Gaps& gaps, int x, int width);
    int CostOf(const Shelf& shelf, int height) const;
    Shelf* FindCheapestShelf(int width, int height);
    Shelf* SplitShelf(Shelf* shelf, int height);

    bool IsEmpty(const Shelf& shelf) const { return shelf.gaps.size() == 1 && shelf.gaps.begin()->second == size; }

    int size;
    // Ordered by y. The shelves touch each other and fill the page.
    std::vector<Shelf> shelves;
};

} // namespace engine
