/*
 * Fills one reward slot with its amount, icon and tooltip, by whether the reward is an item or
 * another type. Show goes through ShowIcon, which always clears the tooltip, so a tooltip has to
 * be set after the icon.
 */
#include "game/quests/screens/quest_reward_slot.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/sys_defines.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/tips/event_tool_tip.h"

namespace game {

DESCRIBE(QuestRewardSlot, AnimatedRewardSlot);

void QuestRewardSlot::Show(const QuestRewardData& reward, const std::string& amount) {
    SetActive(true);
    amountText->SetText(amount);
    // The amount is set on both texts, so that the flying one matches the one in the slot.
    flyingAmountText->SetText(amount);
    if (reward.Reward_Type != REWARD_TYPE::ITEM) {
        ShowIcon(CSysDefines::GetRewardTypeIconID(reward.Reward_Type));
        toolTip->SetItemInfo(reward.Reward_Type);
    } else if (auto item = CItemManager::GetNormalItemData(reward.Reward_ID)) {
        ShowIcon(item->ThumbnailID);
        toolTip->SetItemInfo(item->Index, ITEM_TYPE::NORMAL_ITEM);
    } else {
        icon->SetActive(false);
        toolTip->ClearData();
    }
}

void QuestRewardSlot::ShowIcon(long resourceId) {
    constexpr bool NativeSize = false;
    ResourceLookups::GetSprite(resourceId, icon, NativeSize);
    toolTip->ClearData();
}

} // namespace game
