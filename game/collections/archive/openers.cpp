/*
 * Opens the detail popup of an archive entry; the lambda passes the entry to the popup's SetData.
 */
#include "game/collections/archive/popup_archive.h"
#include "game/ui/openers/collection_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Ref<PopupArchive> CollectionPopups::ShowPopupArchiveInfo(ArchiveEntry video) {
    return CPopupManager::SetPopupUI<PopupArchive>([&](PopupArchive& popup) { popup.SetData(video); });
}

} // namespace game
