// The server's state of one set of the photo album.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct AlbumTopStatus {
    RECORD(AlbumTopStatus)
    long id = 0; // the photo
    int status = 0; // 0 not taken, 1 taken, 2 its reward received as well
};

struct AlbumTop {
    RECORD(AlbumTop)
    long gdid = 0;
    std::vector<AlbumTopStatus> photo;
    int rewarded = -1;
};

} // namespace game
