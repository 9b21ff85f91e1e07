/*
 * Puts a row of equal slots into the standard popup, reusing the row component if the layout
 * object already has one, and returns the row so that the caller can go on changing it.
 */
#include "game/shared_ui/player/popup_item_slot.h"
#include "engine/core/object.h"
#include "game/shared_ui/player/popup_item_slot_layout.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupItemSlot::Kind = POPUP_TYPE::BASE_POPUP;
DESCRIBE(PopupItemSlot, BasePopup);

Ref<PopupItemSlotLayOut> PopupItemSlot::SetSlotItem(int count, int grade, std::string key, long resourceID) {
    Ref<PopupItemSlotLayOut> slots = InitPopupItemSlotLayout()->GetOrAdd<PopupItemSlotLayOut>();
    slots->SetItemSlot(count, grade, key, resourceID);
    return slots;
}

} // namespace game
