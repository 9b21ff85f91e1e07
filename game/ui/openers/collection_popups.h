// The popups of the photo album, the closet and the archive.
// Defined beside their classes, in album/, archive/, challenges/ and closet/.
#pragma once
#include "engine/core/ref.h"
#include <memory>

namespace game {
using namespace engine;

class CCosmeticDetailInfo;
class CItem;
class ChallengePopup;
class PopupAlbumBigScreen;
class PopupAlbumLock;
class PopupAlbumNeedCard;
class PopupArchive;
class PopupPhotoAlbum;
struct ArchiveInfo;
struct ChallengeInfo;

struct CollectionPopups {
    static Ref<PopupAlbumNeedCard> AlbumNeedCard(long setGdid, long photoId);
    static Ref<PopupAlbumBigScreen> AlbumBigScreen(long setGdid, long photoId, bool bShot);
    static Ref<PopupAlbumBigScreen> AlbumBigScreen(long resID);
    static Ref<PopupAlbumLock> AlbumLockCard(bool isLockIn, long albumIdx, long cardId, int cardCount);
    static Ref<PopupPhotoAlbum> ShowPopupPhotoAlbum(long lCardIdx);
    static Ref<ChallengePopup> ShowChallengeDetail(const ChallengeInfo& info);
    static Ref<CCosmeticDetailInfo> ShowPopupCosmeticItemInfoPress(Ref<CItem> cItem);
    static Ref<PopupArchive> ShowPopupArchiveInfo(std::shared_ptr<ArchiveInfo> video);
};

} // namespace game
