/*
 * Fills the widgets inherited from the animated slot with one reward and can reset its animation
 * to waiting.
 */
#include "game/shared_ui/widgets/reward_holder.h"
#include "engine/anim/animator.h"
#include "engine/core/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/shared_ui/helpers/reward_picture.h"

namespace game {

DESCRIBE(RewardHolder, AnimatedRewardSlot);

void RewardHolder::SetReward(REWARD_TYPE type, long id, long count) {
    SetActive(true);
    amountText->SetNumber(count);
    // The rising copy carries the same amount; its picture follows later, in PlayClaim.
    flyingAmountText->SetNumber(count);
    ShowRewardPicture(icon, toolTip, type, id);
}

void RewardHolder::ShowReady() {
    animator->Reset();
    PlayReady();
}

} // namespace game
