// The agency's countdowns on the global timer, which slots start and popups follow, and the price of skipping one.
#pragma once
#include "game/agency/records.h"

namespace game {

// These two return the names of a line's countdowns: to the end of its run, and to the time limit of an urgent schedule.
std::string RunCountdownName(AgencyScheduleType line);
std::string UrgentCountdownName(AgencyScheduleType line);

// Returns the whole seconds that a countdown still shows, or 0 if it is not running.
long SecondsLeftOn(const std::string& countdown);

// Returns the gems that it costs to skip this wait, or null if the configuration gives no price.
std::optional<long> GemPriceOfSkipping(long seconds);

// Returns whether the agency's tutorial is under way. Running schedules stand still meanwhile.
bool IsAgencyTutorialStep();

} // namespace game
