/*
 * Shows how many of each star powder the player owns, in one row per member. Initialize first
 * groups the powders by member and then gives the list its row count. RowAt fills a row from its
 * member's group, and the row puts each powder with its count and tooltip into a slot.
 */
#include "game/shop/magic/popup_shop_magic_item_inventory.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/sys_defines.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/tips/event_tool_tip.h"
#include "game/shared_ui/widgets/item_slot.h"
#include "game/shop/magic/star_powder.h"
#include "game/ui/popup/popup_type.h"

namespace game {

DESCRIBE(InventoryScroll, Component, FIELD(title, "TextArea/Text"), FIELD(listSlot, "CardExchange_ItemSlotList"));
const POPUP_TYPE PopupShopMagicItemInventory::Kind = POPUP_TYPE::MAGIC_ITEM_INVENTORY_POPUP;
DESCRIBE(PopupShopMagicItemInventory, Popup, FIELD(list, "Box/Scroll View"));

void InventoryScroll::SetUI(MEMBER_TYPE member, const PowderList& powders) {
    title->SetText(MemberNameOf(int(member)));
    ResourceLookups::GetSprite(CSysDefines::MEMBER_ICON[0][int(member)], Find<Image>("Face"), false);
    // The layout fixes the number of slots, so powders beyond it are not shown. With 5 slots and 3
    // powders, slots 3 and 4 are hidden.
    for (size_t i = 0; i < listSlot.size(); ++i) {
        listSlot[i]->SetActive(i < powders.size());
        if (i >= powders.size()) continue;
        const CNormalItemAttr& powder = *powders[i];
        listSlot[i]->SetItem(REWARD_TYPE::ITEM, powder.Index, CInventoryManager::GetItemStackCount(ITEM_TYPE::NORMAL_ITEM, powder.Index));
        listSlot[i]->GetObject().GetOrAdd<EventToolTip>()->SetTextInfo(PowderText(powder.Script_ID, powder),
                                                                       PowderText(powder.Name_ID, powder));
    }
}

void PopupShopMagicItemInventory::Initialize() {
    SetData();
    Find<Button>("Box/CancelBtn")->Bind(this, &Self::OnBackKeyPress);
    list->Bind(this, &Self::RowAt);
    list->SetCount(MemberCount);
}

// Appends to the groups without clearing them, so a second call would list each powder twice.
void PopupShopMagicItemInventory::SetData() {
    for (const std::shared_ptr<CNormalItemAttr>& item : CItemManager::GetNormalItemDataDic()) {
        if (!item->IsStarPowder()) continue;
        // A powder without a member type takes it from Item_Value, which PowderText also reads as
        // the member. The write goes through the shared pointer, so it reaches other holders of
        // the same item.
        if (item->MemberType == MEMBER_TYPE::MEMBER_NONE) item->MemberType = MEMBER_TYPE(item->Item_Value);
        dicInvenData[item->MemberType].push_back(item);
    }
}

Component* PopupShopMagicItemInventory::RowAt(int index) {
    auto* row = list->Take<InventoryScroll>("Inventory_ScollItem");
    MEMBER_TYPE member = CMemberManager::GetMemberType(index);
    // A member without powders gets an empty list from operator[], and so a row with its slots
    // hidden.
    row->SetUI(member, dicInvenData[member]);
    return row;
}

} // namespace game
