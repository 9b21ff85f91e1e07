// What the rewards of photos and of sets have in common.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"
#include "game/collections/album/photo_album_manager.h"

namespace game {

// Stands for the set's own reward, rather than a photo's.
inline constexpr long RewardOfSet = 0;

// Presents the reward of a photo or of its set: claims it if the player sees it for the first time, plays its effect, makes its files
// present, and announces its phone events. Returns the film that is to be played now, or 0.
Async<long> PresentReward(long setId, long photoId, bool isFirstTime, Callback onClaimed = {});

// Returns the animator state that celebrates this kind of reward, or `otherwise`.
std::string RewardAnimatorState(REWARD_TYPE type, std::string otherwise = "");

// Shows the one of the button's children "Cut", "Video" and "SNS" that stands for this kind of reward.
void ShowRewardIcon(const Object& button, REWARD_TYPE type);

// Returns the name of that child, or an empty text.
std::string RewardIconName(REWARD_TYPE type);

} // namespace game
