// What the rewards of photos and of sets have in common.
#pragma once
#include "engine/core/object.h"
#include "game/collections/album/photo_album_manager.h"

namespace game {

// Returns the id under which a reward is downloaded and played. That of an unknown phone event is 0.
long PlayableRewardId(REWARD_TYPE type, long rewardId);

// Makes the reward's files present. Returns false if the player has declined, or has been told of a failure.
Async<bool> TryDownloadReward(REWARD_TYPE type, long id, std::string title);

// Plays the effect of a received reward that goes to the player's possessions. The other kinds have a presentation of their own.
void PlayReceivedGoods(REWARD_TYPE type, long id, long amount);

// Announces the reward's phone events. Without any, it goes to the phone's feed.
void PresentPhoneReward(const CPhotoAlbumManager::Alarm& alarm);

// Returns the animator state that celebrates this kind of reward, or `otherwise`.
std::string RewardAnimatorState(REWARD_TYPE type, std::string otherwise = "");

// Shows the one of the button's children "Cut", "Video" and "SNS" that stands for this kind of reward.
void ShowRewardIcon(const Object& button, REWARD_TYPE type);

// Returns the name of that child, or an empty text.
std::string RewardIconName(REWARD_TYPE type);

} // namespace game
