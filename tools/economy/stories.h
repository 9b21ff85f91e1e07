// The stories whose missions a player plays in their order: the group's, each member's, and the second season.
#pragma once
#include "server/tables.h"

namespace economy {

enum class StoryKind { Group = 0, Member = 1, SecondSeason = 2 };

struct Mission {
    long Id() const { return row->Id(); }

    bool HasCards() const;
    long Feathers() const;
    // Returns the plays that a day allows, or 0 if it allows any number.
    long DailyPlays() const;
    // Returns the row with the team's slots, weights, scores and rewards.
    const server::Row& Goal(server::Tables& tables) const;
    // Returns the value of one of the goal's columns, which the second season names without a prefix.
    long GoalValue(server::Tables& tables, const std::string& column) const;

    StoryKind kind;
    const server::Row* row;
};

// Returns every story as the list of its missions.
std::vector<std::vector<Mission>> AllStories(server::Tables& tables);

} // namespace economy
