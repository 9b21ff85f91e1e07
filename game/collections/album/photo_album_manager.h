// The tables of the photo album.
#pragma once
#include "engine/core/async.h"
#include <string>

namespace game {

class CPhotoAlbumManager {
  public:
    static void LoadPhotoAlbumTable();
    static void LoadPhotoAlbumSetTable();
    // Returns whether a photo of a shown set needs this base card.
    static bool IsOpenPhotoAlbumCard(long card);
    // Makes the tag's files present, asking the player first. Throws UserCancelException and the download exceptions.
    static engine::Async<> DownloadResourcesByTag(std::string tag, std::string title);
};

} // namespace game
