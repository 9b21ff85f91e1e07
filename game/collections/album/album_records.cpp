#include "game/collections/album/album_records.h"

namespace game {

FIELDS(AlbumTopStatus, id, status);
FIELDS(AlbumTop, gdid, photo, rewarded);

} // namespace game
