#include "game/missions/popup_level_not_enough.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Ref<PopupLevelNotEnough> PlayerPopups::ShowPopupLevelNotEnough(int level) {
    return CPopupManager::SetPopupUI<PopupLevelNotEnough>([level](PopupLevelNotEnough& popup) { popup.Init(level); });
}

} // namespace game
