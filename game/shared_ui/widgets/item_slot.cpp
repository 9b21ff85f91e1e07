/*
 * Fills a picture and a count label from either a reward or an owned item. Both ways end in the
 * same image and label helpers, but a reward's type first decides where its picture id comes from.
 * Only SetItemSlot stores the item that GetData returns; SetItem leaves that reference as it was.
 */
#include "game/shared_ui/widgets/item_slot.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/sys_defines.h"
#include "game/player/items/item.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/tips/event_tool_tip.h"

namespace game {

DESCRIBE(ItemSlot, Component, FIELD(m_TextArea, "Count", Optional), FIELD(m_ItemImg, "Item"), FIELD(m_CountText, "Count/Text", Optional));

// Returns 0 if the reward has no picture.
static long PictureOf(REWARD_TYPE type, long id) {
    switch (type) {
        using enum REWARD_TYPE;
        case AP:
        case GOLD:
        case GEM: return CSysDefines::GetRewardTypeIconID(type);
        case MEMBER_CARD:
        case ITEM:
        // The picture is the thumbnail of the item's own entry. An id without an entry gives 0,
        // which SetItem takes as no picture.
        case COSTUME: {
            CItemManager::Attr item = CItemManager::GetItemInfo(type, id);
            return item ? item->ThumbnailID : 0;
        }
        default: return 0;
    }
}

void ItemSlot::SetItem(REWARD_TYPE type, long id, long count) {
    long picture = PictureOf(type, id);
    m_ItemImg->SetActive(picture > 0);
    if (picture <= 0) return;
    SetItemImage(picture);
    ShowCount(count);
    // The tooltip component is optional, and only a costume fills it here.
    if (Ref<EventToolTip> toolTip = GetObject().Get<EventToolTip>(); toolTip && type == REWARD_TYPE::COSTUME)
        toolTip->SetItemInfo(id, ITEM_TYPE::COSMETIC);
}

void ItemSlot::SetItemSlot(Ref<CNormalItem> item, bool isZeroDisable) {
    ItemData = item;
    if (item->ItemAttr) SetItemImage(item->ItemAttr->ThumbnailID);
    // Without isZeroDisable the count area keeps its state, so one hidden by DisableCountText
    // stays hidden.
    if (isZeroDisable && m_TextArea) m_TextArea->SetActive(item->ItemCount > 0);
    ShowCount(item->ItemCount);
}

void ItemSlot::ShowCount(long count) {
    if (m_CountText) m_CountText->SetNumber(count);
}

void ItemSlot::SetItemImage(long resourceID) {
    m_ItemImg->SetActive(true);
    ResourceLookups::GetSprite(resourceID, m_ItemImg, false);
}

void ItemSlot::SetItemImage(const Sprite& picture) {
    m_ItemImg->SetActive(true);
    m_ItemImg->SetSprite(picture);
}

void ItemSlot::DisableCountText() {
    if (m_TextArea) m_TextArea->SetActive(false);
}

} // namespace game
