// The tables of the photo album.
#pragma once

namespace game {

class CPhotoAlbumManager {
  public:
    static void LoadPhotoAlbumTable();
    static void LoadPhotoAlbumSetTable();
};

} // namespace game
