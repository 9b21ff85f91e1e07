/*
 * Searches one set's photo list by id and by state.
 */
#include "game/collections/album/album_records.h"
#include <algorithm>

namespace game {

FIELDS(AlbumTopStatus, id, status);
FIELDS(AlbumTop, gdid, photo, rewarded);

const AlbumTopStatus* AlbumTop::Find(long photoId) const {
    auto found = std::ranges::find(photo, photoId, &AlbumTopStatus::id);
    // The pointer leads into `photo` and is valid only until that vector changes.
    return found == photo.end() ? nullptr : &*found;
}

// An empty list counts as complete.
bool AlbumTop::IsComplete() const { return std::ranges::count(photo, PhotoNotTaken, &AlbumTopStatus::status) == 0; }

} // namespace game
