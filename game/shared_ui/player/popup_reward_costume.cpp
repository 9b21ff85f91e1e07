/*
 * Shows a costume's thumbnail and a sentence naming the member it belongs to, both taken from the
 * item's attributes, and answers FirstButton when the button is pressed.
 */
#include "game/shared_ui/player/popup_reward_costume.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/player/items/item.h"
#include "game/player/items/item_attr.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/player/slot_item.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupRewardCostume::Kind = POPUP_TYPE::REWARD_COSTUME_POPUP;
DESCRIBE(PopupRewardCostume, Popup, FIELD(ItemDescText, "Box/Text"), FIELD(ItemSlot, "Box/Slot/SlotItem"), FIELD(OkButton, "Box/Ok"));

void PopupRewardCostume::OnWake() {
    OkButton->Bind(this, [this] { Close(FirstButton); });
}

// The item and its ItemAttr must be set, since both are read without a check.
void PopupRewardCostume::SetData(Ref<CCosmeticItem> item) {
    ItemSlot->SetItemImage(item->ItemAttr->ThumbnailID);
    ItemDescText->SetText(GetStringFormat("Common_New_Costume_Get", CMemberManager::ConvertToMemberName(item->ItemAttr->MemberType)));
}

} // namespace game
