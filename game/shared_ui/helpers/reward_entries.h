// Turns a reward record into the entries of a reward effect.
#pragma once
#include "game/common/types/intimacy_reward.h"
#include <initializer_list>
#include <vector>

namespace game {

struct RewardDB;

enum class RewardOrder { AsRecorded, ByGroup };

// Returns the record's gains of these kinds, in the order of the kinds. Amounts below 1 are left out.
std::vector<CIntimacyReward> RewardEntries(const RewardDB& reward, std::initializer_list<REWARD_TYPE> kinds);
// Returns all gains, currencies first, in the order in which the shop and the adverts show them.
std::vector<CIntimacyReward> AllGainsOf(const RewardDB& reward);
// Plays the entries' effect without delay. If there are none, the HUD is refreshed instead.
void PlayRewardEntries(const std::vector<CIntimacyReward>& entries);
// Plays the effect for all of the record's gains. The HUD is refreshed at once if no currency is among them.
void PlayReward(const RewardDB& reward, RewardOrder order);
// Makes the HUD, if there is one, show the player's present currencies.
void RefreshHudCurrencies();

} // namespace game
