#include "game/shared_ui/player/popup_item_slot.h"
#include "engine/core/object.h"
#include "game/shared_ui/player/popup_item_slot_layout.h"

namespace game {

DESCRIBE(PopupItemSlot, BasePopup);

Ref<PopupItemSlotLayOut> PopupItemSlot::SetSlotItem(int count, int grade, std::string key, long resourceID) {
    Ref<PopupItemSlotLayOut> slots = InitPopupItemSlotLayout()->GetOrAdd<PopupItemSlotLayOut>();
    slots->SetItemSlot(count, grade, key, resourceID);
    return slots;
}

} // namespace game
