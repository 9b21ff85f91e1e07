// The server's state of one set of the photo album.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

enum PhotoState { PhotoNotTaken, PhotoTaken, PhotoRewarded };

struct AlbumTopStatus {
    RECORD(AlbumTopStatus)
    // The photo's id.
    long id = 0;
    // A PhotoState.
    int status = 0;
};

struct AlbumTop {
    RECORD(AlbumTop)
    long gdid = 0;
    std::vector<AlbumTopStatus> photo;
    // With 0 the set's reward has not been received. Only a record that the server has not sent holds -1.
    int rewarded = -1;

    // Returns the state of this photo, or null if the server lists none.
    const AlbumTopStatus* Find(long photoId) const;
    // Returns whether no listed photo is still to be taken.
    bool IsComplete() const;
};

} // namespace game
