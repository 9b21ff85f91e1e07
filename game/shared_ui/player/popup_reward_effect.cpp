/*
 * Copies a template slot into Icons for each reward, starts its animation, and closes after a
 * fixed wait. Release can take icons away earlier. Release and GetRewardList look at the slots
 * under Icons rather than at the reward list, so they see nothing until the opening delay has
 * passed.
 */
#include "game/shared_ui/player/popup_reward_effect.h"
#include "engine/core/object.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/shared_ui/player/reward_effect_slot.h"
#include "game/ui/popup/popup_type.h"
#include <algorithm>

namespace game {

const POPUP_TYPE PopupRewardEffect::Kind = POPUP_TYPE::FX_REWARD_EFFECT;
DESCRIBE(PopupRewardEffect, Popup, FIELD(_goClon, "Fx_Bone"), FIELD(Icons, "Icons"));

void PopupRewardEffect::OpenUI(std::vector<CIntimacyReward> granted, float fDeleyTime) {
    // Kept in the object because Show reads the list after its delay, when OpenUI has long
    // returned.
    rewards = std::move(granted);
    std::erase_if(rewards, [](const CIntimacyReward& reward) { return reward.IntimacyRewardVol < 1; });
    RunWhileShown(Show(fDeleyTime));
}

Async<> PopupRewardEffect::Show(float fDeleyTime) {
    co_await Seconds(fDeleyTime);
    CSoundManager::PlayEffect(effect_item_reward);
    RewardEffectSlot::InEvenRows(Icons, rewards.size());
    for (const CIntimacyReward& reward : rewards) {
        Ref<RewardEffectSlot> slot = _goClon->Copy(Icons)->Get<RewardEffectSlot>();
        // A reward without an icon keeps its slot hidden and plays nothing, though it was counted
        // for the rows.
        if (slot->SetData(reward)) slot->RunWhileShown(slot->Leave());
    }
    constexpr double FlightSeconds = 4, ShrinkSeconds = 2; // Currencies fly to the header, and other rewards shrink.
    // One kind above ACCOUNT_EXP is enough to keep the whole popup open for 4 seconds. An empty
    // list waits 2.
    bool hasFlight = std::ranges::any_of(rewards, [](auto& reward) { return reward.IntimacyWay > REWARD_TYPE::ACCOUNT_EXP; });
    co_await Seconds(hasFlight ? FlightSeconds : ShrinkSeconds);
    Close();
}

std::vector<Ref<RewardEffectSlot>> PopupRewardEffect::Slots() const { return Icons->AllInChildren<RewardEffectSlot>(); }

std::vector<REWARD_TYPE> PopupRewardEffect::GetRewardList() const {
    std::vector<REWARD_TYPE> types;
    for (Ref<RewardEffectSlot> slot : Slots()) types.push_back(slot->GetRewardType());
    return types;
}

void PopupRewardEffect::Release(REWARD_TYPE rwType) {
    if (rwType == REWARD_TYPE::NONE) return Close();
    std::vector<Ref<RewardEffectSlot>> slots = Slots();
    size_t released = 0;
    for (Ref<RewardEffectSlot> slot : slots)
        if (slot->GetRewardType() == rwType) {
            slot->GetObject().DetachAndDestroy();
            ++released;
        }
    // With three icons, two of them gold, releasing gold leaves one and the popup stays. The test
    // for zero matters while no slot exists yet: 0 == 0 would otherwise close the popup during its
    // delay.
    if (released && released == slots.size()) Close();
}

} // namespace game
