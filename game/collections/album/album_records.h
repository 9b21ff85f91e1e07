// The server's state of one set of the photo album.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

enum PhotoState { PhotoNotTaken, PhotoTaken, PhotoRewarded };

struct AlbumTopStatus {
    RECORD(AlbumTopStatus)
    long id = 0; // the photo
    int status = 0; // a PhotoState
};

struct AlbumTop {
    RECORD(AlbumTop)
    long gdid = 0;
    std::vector<AlbumTopStatus> photo;
    int rewarded = -1; // 0: the set's reward has not been received

    // Returns the state of this photo, or null if the server lists none.
    const AlbumTopStatus* Find(long photoId) const;
    // Returns whether no listed photo is still to be taken.
    bool IsComplete() const;
};

} // namespace game
