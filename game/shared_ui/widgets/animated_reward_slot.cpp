/*
 * Switches one animator between states for a waiting, a claimed and a received reward, on widgets
 * that a derived class has filled.
 */
#include "game/shared_ui/widgets/animated_reward_slot.h"
#include "engine/anim/animator.h"
#include "engine/core/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/shared_ui/tips/event_tool_tip.h"

namespace game {

DESCRIBE(AnimatedRewardSlot, Component, FIELD(icon, "Item/Image"), FIELD(flyingIcon, "Fx_UpIcon/Fx_RewardItemAni02"),
         FIELD(amountText, "Count01/Text"), FIELD(flyingAmountText, "Fx_UpIcon/Text"), FIELD(toolTip, "."), FIELD(animator, "."));

void AnimatedRewardSlot::PlayReady() { animator->Play("Fx_Play00"); }

void AnimatedRewardSlot::PlayClaim() {
    // Copied at the moment of the claim, so the rising picture matches what the slot shows by
    // then.
    flyingIcon->SetSprite(icon->GetSprite());
    animator->Play("Fx_Play01");
}

void AnimatedRewardSlot::PlayReceived() { animator->Play("Fx_Play03"); }

} // namespace game
