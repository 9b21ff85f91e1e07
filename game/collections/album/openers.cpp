/*
 * Opens the album's popups through CPopupManager, each with a function that prepares the popup.
 * Where a popup has an Init or InitUI, that runs before the call that hands over its data or opens
 * it. The functions that take arguments hold them by reference, so they must run before the opener
 * returns and must not be stored for later.
 */
#include "game/collections/album/popup_album_big_screen.h"
#include "game/collections/album/popup_album_lock.h"
#include "game/collections/album/popup_album_need_card.h"
#include "game/collections/album/popup_photo_album.h"
#include "game/collections/album/popup_photo_album_tutorial.h"
#include "game/ui/openers/collection_popups.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Ref<PopupAlbumNeedCard> CollectionPopups::AlbumNeedCard(long setGdid, long photoId) {
    return CPopupManager::SetPopupUI<PopupAlbumNeedCard>([&](auto& popup) { popup.OpenUI(setGdid, photoId); });
}

Ref<PopupAlbumBigScreen> CollectionPopups::AlbumBigScreen(long setGdid, long photoId, bool bShot) {
    return CPopupManager::SetPopupUI<PopupAlbumBigScreen>([&](auto& popup) {
        popup.Init();
        popup.SetData(setGdid, photoId, bShot);
    });
}

// This overload takes a resource id alone, so there is no set or photo behind what it shows. The
// three-argument one names a photo by its set as well, since the same photo has a state in each
// set.
Ref<PopupAlbumBigScreen> CollectionPopups::AlbumBigScreen(long resID) {
    return CPopupManager::SetPopupUI<PopupAlbumBigScreen>([&](auto& popup) {
        popup.Init();
        popup.SetData(resID);
    });
}

Ref<PopupAlbumLock> CollectionPopups::AlbumLockCard(bool isLockIn, long albumIdx, long cardId, int cardCount) {
    return CPopupManager::SetPopupUI<PopupAlbumLock>([&](auto& popup) {
        popup.InitUI();
        popup.OpenUI(isLockIn, albumIdx, cardId, cardCount);
    });
}

Ref<PopupPhotoAlbum> CollectionPopups::ShowPopupPhotoAlbum(long lCardIdx) {
    return CPopupManager::SetPopupUI<PopupPhotoAlbum>([&](auto& popup) {
        popup.Init();
        popup.SetData(lCardIdx);
    });
}

Ref<PopupPhotoAlbumTutorial> TutorialPopups::ShowPhotoAlbumTutorial() {
    return CPopupManager::SetPopupUI<PopupPhotoAlbumTutorial>([](auto& popup) {
        popup.Init();
        popup.OpenUI();
    });
}

} // namespace game
