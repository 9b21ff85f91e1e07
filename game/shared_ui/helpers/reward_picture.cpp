/*
 * Shows a reward in one of two ways, chosen by ItemTypeOf. Items, costumes and member cards are
 * looked up by id and show their own thumbnail, while all other types show one icon for the type.
 */
#include "game/shared_ui/helpers/reward_picture.h"
#include "engine/ui/image.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/sys_defines.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/tips/event_tool_tip.h"

namespace game {

static ITEM_TYPE ItemTypeOf(REWARD_TYPE type) {
    switch (type) {
        case REWARD_TYPE::ITEM: return ITEM_TYPE::NORMAL_ITEM;
        case REWARD_TYPE::COSTUME: return ITEM_TYPE::COSMETIC;
        case REWARD_TYPE::MEMBER_CARD: return ITEM_TYPE::MEMBER_CARD;
        // NULL_ marks a reward without an item. A new reward type lands here and shows its type
        // icon until it gets a case of its own.
        default: return ITEM_TYPE::NULL_;
    }
}

void ShowRewardTypeIcon(Ref<Image> image, REWARD_TYPE type) {
    ResourceLookups::GetSprite(CSysDefines::GetRewardTypeIconID(type), image, false);
}

void ShowRewardPicture(Ref<Image> image, Ref<EventToolTip> tooltip, REWARD_TYPE type, long id) {
    ITEM_TYPE itemType = ItemTypeOf(type);
    // The id plays no part on this path.
    if (itemType == ITEM_TYPE::NULL_) {
        ShowRewardTypeIcon(image, type);
        if (tooltip) tooltip->SetItemInfo(type);
    } else if (auto item = CItemManager::GetItemInfo(itemType, id)) {
        ResourceLookups::GetSprite(item->ThumbnailID, image, false);
        if (tooltip) tooltip->SetItemInfo(item->Index, itemType);
    }
}

bool IsCouponReward(REWARD_TYPE type, long id) {
    constexpr int CouponType = 1;
    // An id is looked up as a normal item only if the type says so, because a costume's id means
    // something else.
    auto item = type == REWARD_TYPE::ITEM ? CItemManager::GetNormalItemData(id) : nullptr;
    return item && item->Type == CouponType;
}

} // namespace game
