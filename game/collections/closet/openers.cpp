/*
 * Opens the popup of a styling item through the popup manager, with a callback that fills it by
 * Init.
 */
#include "game/collections/closet/menus/cosmetic_detail_info.h"
#include "game/ui/openers/collection_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Ref<CCosmeticDetailInfo> CollectionPopups::ShowPopupCosmeticItemInfoPress(Ref<CItem> item) {
    return CPopupManager::SetPopupUI<CCosmeticDetailInfo>([&](CCosmeticDetailInfo& popup) { popup.Init(item); });
}

} // namespace game
