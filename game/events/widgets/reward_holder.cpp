/*
 * Shows one reward and switches its animation between ready, being received and received.
 * SetReward comes first, as it supplies the picture and amounts that the animations use.
 */
#include "game/events/widgets/reward_holder.h"
#include "engine/anim/animator.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/shared_ui/helpers/reward_picture.h"
#include "game/shared_ui/tips/event_tool_tip.h"

namespace game {

DESCRIBE(RewardHolder, Component, FIELD(picture, "Item/Image"), FIELD(risingPicture, "Fx_UpIcon/Fx_RewardItemAni02"),
         FIELD(amount, "Count01/Text"), FIELD(risingAmount, "Fx_UpIcon/Text"), FIELD(animator, "."), FIELD(tooltip, "."));

void RewardHolder::SetReward(REWARD_TYPE type, long id, long count) {
    SetActive(true);
    amount->SetNumber(count);
    risingAmount->SetNumber(count);
    ShowRewardPicture(picture, tooltip, type, id);
}

void RewardHolder::ShowReady() {
    animator->Reset();
    animator->Play("Fx_Play00");
}

void RewardHolder::ShowReceived() { animator->Play("Fx_Play03"); }

void RewardHolder::PlayReceive() {
    // SetReward fills both amounts but only the resting picture, so the rising one takes its
    // sprite here, before the animation starts.
    risingPicture->SetSprite(picture->GetSprite());
    animator->Play("Fx_Play01");
}

Async<double> RewardHolder::PlayInTurn(std::vector<Ref<RewardHolder>> holders) {
    constexpr double DelayStep = 0.1;
    double delay = 0;
    for (Ref<RewardHolder> holder : holders) {
        if (!holder->GetObject().IsActiveSelf()) continue;
        holder->PlayReceive();
        // The pause grows with each shown holder. Three of them start at about 0, 0.1 and 0.3
        // seconds, and 0.3 is returned after a last pause of that length. Hidden holders add
        // nothing, and with none shown the result is 0.
        delay += DelayStep;
        co_await Seconds(delay);
    }
    co_return delay;
}

} // namespace game
