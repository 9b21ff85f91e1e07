// Plays day after day as a person with so much time would, and prints what that person owns and what has opened.
#pragma once
#include "server/tables.h"

namespace economy {

struct Habit {
    const char* name;
    // How often a day the game is opened, and for how long each time.
    int visits;
    long secondsPerVisit;
};

void PlayMonth(server::Tables& tables, const std::string& content, const Habit& habit, int days, unsigned seed);

} // namespace economy
