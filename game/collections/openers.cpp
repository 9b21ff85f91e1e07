#include "game/ui/openers/collection_popups.h"
#include "game/ui/openers/later.h"

namespace game {
using enum POPUP_TYPE;

Ref<ChallengePopup> CollectionPopups::ShowChallengeDetail(const ChallengeInfo&) { return Later(CHALLENGE_POPUP); }

Ref<CCosmeticDetailInfo> CollectionPopups::ShowPopupCosmeticItemInfoPress(Ref<CItem>) { return Later(COSMETIC_ITME_INFO_PRESS); }

Ref<PopupArchive> CollectionPopups::ShowPopupArchiveInfo(const ArchiveDataInfo&) { return Later(ARCHIVE_DETAIL_POPUP); }

} // namespace game
