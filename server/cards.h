// The record of an owned card, as the list "mcards" of a player keeps it and as answers carry it.
// Its abilities are always current: card["z"]["CurActive"], and likewise Manage, Idea and Design.
#pragma once
#include "server/call.h"

namespace server {

// The state of one reward in a card's lists "feel_rw" and "mobile_rw".
enum RewardState { RewardLocked = -1, RewardOpen = 0, RewardClaimed = 1 };

// The columns of "MemberCard" that name a card's phone events, in the order of "mobile_rw".
constexpr const char* PhoneRewardColumns[] = {"Get_Mobile", "Special_Mobile", "Levelup_Mobile"};

// Returns the stage that the player uses in place of this card: the card itself, unless it has evolved. Further copies go there.
long CardInUse(const Call& call, long cardId);
// Makes a record that has its "gdid" into that of a card at level 1.
void InitCard(const Call& call, Node& card);
// Works out all that follows from the card's level: abilities, "exp_max", "evolutable" and the rewards that are open.
void RefreshCard(const Call& call, Node& card);
// These return the card level at which each reward of "feel_rw" and of "mobile_rw" opens, or 0 where the card has none.
std::vector<long> LevelRewardLevels(const Row& cardRow);
std::vector<long> PhoneRewardLevels(const Call& call, const Row& cardRow);
// Returns the level at which the card stops until it evolves, or for good.
long LevelCap(const Row& cardRow);

} // namespace server
