/*
 * Lays the rewards of one play into a fixed row of slots, either at once through SetData or one by
 * one through SetDataAnimation. Both go through FillSlots, which packs the slots from the left and
 * returns how many it used, so that later loops touch only those.
 */
#include "game/story/missions/result/mission_reward_preview_panel.h"
#include "engine/core/async.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/player/items/item.h"
#include "game/story/missions/mission_play_data.h"
#include "game/story/missions/mission_reward_item_control.h"
#include "game/ui/feedback/fade_in.h"

namespace game {

DESCRIBE(MissionRewardPreviewPanel, Component, FIELD(RewardObjectList, "Slots"), FIELD(RewardNameText, "Name", Optional));

void MissionRewardPreviewPanel::Init() {
    // Stops a running Reveal first, since it could otherwise fill the slots again after they are
    // hidden.
    StopRoutines();
    for (Ref<MissionRewardItemControl> slot : RewardObjectList) slot->SetActive(false);
}

void MissionRewardPreviewPanel::SetText(const std::string& text) {
    if (RewardNameText) RewardNameText->SetText(text);
}

// Amounts below 1 take no slot. With three slots, 500 gold, no gems and three items, gold takes
// the first slot, two items take the others, the last item is dropped and 3 is returned.
int MissionRewardPreviewPanel::FillSlots(const MissionRewardStruct& rewards, bool gemsFirst) {
    std::array currencies{std::pair(&MissionRewardItemControl::SetGold, rewards.Gold),
                          std::pair(&MissionRewardItemControl::SetGem, rewards.Gem)};
    if (gemsFirst) std::ranges::reverse(currencies);
    for (Ref<MissionRewardItemControl> slot : RewardObjectList) slot->SetActive(false);
    size_t next = 0;
    for (auto [set, amount] : currencies) {
        if (amount < 1 || next == RewardObjectList.size()) continue;
        MissionRewardItemControl& slot = *RewardObjectList[next++];
        (slot.*set)(amount);
        slot.SetBonusIcon(false);
    }
    for (const std::shared_ptr<CNormalItem>& item : rewards.Items)
        if (next < RewardObjectList.size()) RewardObjectList[next++]->SetItem(item->GetItemID(), item->ItemCount, item->isBonus);
    return int(next);
}

void MissionRewardPreviewPanel::SetData(const MissionRewardStruct& rewards) {
    int count = FillSlots(rewards, false);
    for (int i = 0; i < count; ++i) GameObjectHelperUtils::PlayAllAnimation(RewardObjectList[i]->ObjectRef());
}

void MissionRewardPreviewPanel::SetDataAnimation(const MissionRewardStruct& rewards) {
    // Reveal reads the rewards only after a wait, when the caller's reference may be gone, so it
    // works on this copy.
    revealed = rewards;
    RunWhileShown(Reveal());
}

Async<> MissionRewardPreviewPanel::Reveal() {
    constexpr float StepSeconds = 0.3f;
    co_await Seconds(StepSeconds);
    int count = FillSlots(revealed, true);
    // Prepares the used slots before the first fade, so that none stands fully visible ahead of
    // its turn.
    for (int i = 0; i < count; ++i) {
        RewardObjectList[i]->FadeInReady();
        RewardObjectList[i]->AbleClick(bClickAble);
    }
    for (int i = 0; i < count; ++i) {
        RewardObjectList[i]->FadeIn(StepSeconds);
        co_await Seconds(StepSeconds);
        GameObjectHelperUtils::PlayAllAnimation(RewardObjectList[i]->ObjectRef());
    }
}

} // namespace game
