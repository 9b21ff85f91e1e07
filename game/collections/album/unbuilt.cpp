/*
 * Supplies placeholder bodies for album and pictorial book functions: loads do nothing, lookups
 * find nothing, and some calls announce themselves through NotBuilt.
 */
#include "game/collections/album/photo_album_manager.h"
#include "game/collections/album/pictorial_book_manager.h"
#include "game/collections/album/popup_album_big_screen.h"
#include "game/common/not_built.h"

namespace game {

void CPhotoAlbumManager::LoadPhotoAlbumTable() {}

void CPhotoAlbumManager::LoadPhotoAlbumSetTable() {}

void PictorialBookManager::LoadTable() {}

// Gives null for every collection, so callers have to test the result.
std::shared_ptr<const PictorialBook::CollectionData> PictorialBookManager::GetCollectionData(int, long) {
    NotBuilt("PictorialBookManager.GetCollectionData");
    return nullptr;
}

DESCRIBE(PopupAlbumBigScreen, Popup);

void PopupAlbumBigScreen::SetPaused(bool) { NotBuilt("PopupAlbumBigScreen.SetPaused"); }

// Answers no for every card, and does so without a NotBuilt call.
bool CPhotoAlbumManager::IsOpenPhotoAlbumCard(long) { return false; }

engine::Async<> CPhotoAlbumManager::DownloadResourcesByTag(std::string, std::string) {
    NotBuilt("CPhotoAlbumManager.DownloadResourcesByTag");
    return {};
}

} // namespace game
