// Finds the next page of a list that the server gives out in pages. Entries that have gone meanwhile move the later ones forward.
#pragma once
#include <algorithm>
#include <cstddef>

namespace game {

class PagedList {
  public:
    void OnPageLoaded(int page, std::size_t entryCount) {
        if (page == 0) pageSize = std::max(1, int(entryCount));
        goneEntries = 0;
    }

    void OnEntryGone() { ++goneEntries; }

    // Returns the page to load in place of the given one, which follows the last. Each entry that has gone since has moved the later ones
    // forward, so that the next missing one may be on an earlier page.
    int PageToLoad(int followingPage) const {
        int pagesToRepeat = (goneEntries + pageSize - 1) / pageSize;
        return std::max(0, followingPage - pagesToRepeat);
    }

  private:
    int pageSize = 1, goneEntries = 0;
};

} // namespace game
