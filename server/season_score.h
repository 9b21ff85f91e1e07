// The rules of the second season, where a team aims at a score: too much costs stars just as too little does.
#pragma once
#include "server/call.h"

namespace server {

// Returns whether the player has unlocked the season.
bool IsSecondSeasonOpen(const Call& call);

// Returns whether the player has still to finish the guided first card mission, which costs nothing.
bool IsFirstSeasonPlayDue(const Call& call);

// Returns how many of the mission's three bands around its goal hold the score. The team's hashtag cards widen the bands.
// A score above the goal earns at least one star.
long StarsNearGoal(const Call& call, const Row& mission, const std::vector<const Node*>& team, long score);

// Returns whether the player has the chapter's intimacy level with its member, or with all seven if it names none.
bool IsCloseEnoughFor(const Call& call, const Row& chapter);

// Returns how close the score is to the goal, in whole percent from 0 to 100.
long AchievementRate(const Row& mission, long score);

} // namespace server
