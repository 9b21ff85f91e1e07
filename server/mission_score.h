// The score of a card mission. The game shows the same sums while it plays, so both sides round in single precision.
#pragma once
#include "server/call.h"
#include <array>

namespace server {

constexpr long MaxStars = 3;
// What marks a mission that is played with cards, in every table of missions.
constexpr long CardMissionKind = 2;

// One weight for each ability, where 10000 counts once.
using PartWeights = std::array<long, 4>;

// Returns the player's cards that the request's "cards" names. Refuses the packet if one is not in use, or is named twice.
std::vector<const Node*> RequestedCards(const Call& call);

// Returns the record of today's condition (the player's "condition") if it counts for a mission that starts now, else an empty value.
// It counts once the player has looked at it, which puts out the badge "cond".
Json ConditionInForce(const Call& call);

// Returns the sum of the card's abilities, each raised by the condition and multiplied by its weight.
long CardScore(const Call& call, const Node& card, const PartWeights& weights, const Json& condition);

// Returns the sum of the agency's weighted stats, or 0 before the agency has opened. Each part goes into the log context.
long PlanScore(Call& call, const PartWeights& weights);
// Returns the plan score plus the score of each card. Each card's share goes into the log context.
long TeamScore(Call& call, const std::vector<const Node*>& team, const PartWeights& weights, const Json& condition);

// Returns the stars that the score earns. The row's columns PREFIX1 to PREFIX3 hold the score that each star needs.
long StarsReached(const Row& goals, const std::string& columnPrefix, long score);

// Returns the most stars that the player has earned in a mission of the story or the second season, or 0.
long BestStars(const Call& call, long mission);
// Writes a play's result into the player's record of the mission, and raises the best ones.
void RecordResult(Node& record, long stars, long score);

} // namespace server
