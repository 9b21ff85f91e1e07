// Long lists are answered a page at a time.
#pragma once
#include <algorithm>

namespace server {

// One page of a list: the entries from First up to but excluding End. A page past the list's end is empty.
struct Page {
    // Pages are numbered from 0. The number may come straight from a request: a negative one counts as 0.
    Page(long number, long pageSize, long entryCount)
        : first(std::min(std::clamp(number, 0L, entryCount) * pageSize, entryCount)),
          end(std::min(first + pageSize, entryCount)),
          hasNext(end < entryCount) {}

    long first, end;
    bool hasNext;
};

} // namespace server
