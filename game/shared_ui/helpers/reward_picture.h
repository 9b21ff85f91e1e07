// Shows a reward that is known by its type and id.
#pragma once
#include "game/common/types/reward_type.h"

namespace engine {
class Image;
} // namespace engine

namespace game {
using namespace engine;

class EventToolTip;

// Gives the image the icon of a currency, or of another reward that is no item.
void ShowRewardTypeIcon(Ref<Image> image, REWARD_TYPE type);
// Gives the image the reward's picture, and the tooltip its description. An unknown item changes neither.
void ShowRewardPicture(Ref<Image> image, Ref<EventToolTip> tooltip, REWARD_TYPE type, long id);
// Returns whether the reward is a draw coupon, which arrives in the mailbox.
bool IsCouponReward(REWARD_TYPE type, long id);

} // namespace game
