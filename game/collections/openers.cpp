#include "game/ui/openers/collection_popups.h"
#include "game/ui/openers/later.h"

namespace game {
using enum POPUP_TYPE;

Ref<PopupAlbumNeedCard> CollectionPopups::AlbumNeedCard(long, long) { return Later(PHOTO_ALBUM_NEEDCARD); }

Ref<PopupAlbumBigScreen> CollectionPopups::AlbumBigScreen(long, long, bool) { return Later(PHOTO_ALBUM_BIG_SCREEN); }

Ref<PopupAlbumBigScreen> CollectionPopups::AlbumBigScreen(long) { return Later(PHOTO_ALBUM_BIG_SCREEN); }

Ref<PopupAlbumLock> CollectionPopups::AlbumLockCard(bool, long, long, int) { return Later(PHOTO_ALBUM_LOCK); }

Ref<PopupPhotoAlbum> CollectionPopups::ShowPopupPhotoAlbum(long) { return Later(PHOTO_ALBUM); }

Ref<ChallengePopup> CollectionPopups::ShowChallengeDetail(const ChallengeInfo&) { return Later(CHALLENGE_POPUP); }

Ref<CCosmeticDetailInfo> CollectionPopups::ShowPopupCosmeticItemInfoPress(Ref<CItem>) { return Later(COSMETIC_ITME_INFO_PRESS); }

Ref<PopupArchive> CollectionPopups::ShowPopupArchiveInfo(const ArchiveDataInfo&) { return Later(ARCHIVE_DETAIL_POPUP); }

} // namespace game
