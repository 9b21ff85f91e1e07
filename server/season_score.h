// The rules of the second season, where a team aims at a score: too much misses just as too little does.
#pragma once
#include "server/call.h"

namespace server {

// Returns whether the player has unlocked the season.
bool IsSecondSeasonOpen(const Call& call);

// Returns whether the player has still to finish the guided first card mission, which costs nothing.
bool IsFirstSeasonPlayDue(const Call& call);

// Returns how many of the mission's three bands around its goal hold the score. The team's hashtag cards widen the bands.
long StarsNearGoal(const Call& call, const Row& mission, const std::vector<const Node*>& team, long score);

// Returns how close the score is to the goal, in whole percent from 0 to 100.
long AchievementRate(const Row& mission, long score);

} // namespace server
