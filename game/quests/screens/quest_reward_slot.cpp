#include "game/quests/screens/quest_reward_slot.h"
#include "engine/anim/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/sys_defines.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/tips/event_tool_tip.h"

namespace game {

DESCRIBE(QuestRewardSlot, Component, FIELD(icon, "Item/Image"), FIELD(flyingIcon, "Fx_UpIcon/Fx_RewardItemAni02"),
         FIELD(amountText, "Count01/Text"), FIELD(flyingAmountText, "Fx_UpIcon/Text"), FIELD(toolTip, "."), FIELD(animator, "."));

void QuestRewardSlot::Show(const QuestRewardData& reward, const std::string& amount) {
    SetActive(true);
    amountText->SetText(amount);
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

void QuestRewardSlot::PlayReady() { animator->Play("Fx_Play00"); }

void QuestRewardSlot::PlayClaim() {
    flyingIcon->SetSprite(icon->GetSprite());
    animator->Play("Fx_Play01");
}

void QuestRewardSlot::PlayReceived() { animator->Play("Fx_Play03"); }

} // namespace game
