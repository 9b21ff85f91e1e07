/*
 * Supplies repeatable random numbers and the reckoning of game days, counted both from 1970 and
 * from the day the account was made.
 */
#include "server/call.h"
#include "server/feature.h"
#include <random>

namespace server {

constexpr long DayStart = 5 * SecondsPerHour;

// Second 104399 still belongs to day 0, and 104400, which is 05:00 on the next date, begins day 1.
static long DayOf(long seconds) { return (seconds - DayStart) / SecondsPerDay; }

long Call::Random(long count) {
    // Counted even if `count` is 0. The number of draws is part of the seed, so an added or
    // dropped draw changes all later results of this player.
    player["draws"] += 1;
    std::seed_seq sequence{long(seed), player["uid"].Int(), player["draws"].Int()};
    return count > 0 ? long(std::mt19937_64(sequence)() % count) : 0;
}

const Row* Call::PickByWeight(const std::vector<const Row*>& rows, std::string_view weightColumn) {
    long total = 0;
    for (const Row* row : rows) total += row->Int(weightColumn);
    long pick = Random(total);
    for (const Row* row : rows) {
        // With weights 1, 0 and 3, a pick of 0 takes the first row and 1 to 3 the last. A weight
        // of 0 never brings the pick below 0.
        pick -= row->Int(weightColumn);
        if (pick < 0) return row;
    }
    return nullptr;
}

void Call::Did(const Deed& deed) { RunHook(&Feature::onDeed, *this, deed); }

long Call::Day() const { return DayOf(now); }

// Counts changes of the game day, not spans of 24 hours: an account made at 04:00 reaches day 1 an
// hour later.
long Call::AccountDay() const { return Day() - DayOf(player["joined"].Int()); }

long Call::AccountWeek() const { return AccountDay() / DaysPerWeek; }

long Call::SecondsToDay(long day) const { return day * SecondsPerDay + DayStart - now; }

long Call::SecondsToAccountDay(long accountDay) const { return SecondsToDay(Day() - AccountDay() + accountDay); }

long Call::SecondsToNextDay() const { return SecondsToDay(Day() + 1); }

long Call::SecondsToNextWeek() const { return SecondsToAccountDay((AccountWeek() + 1) * DaysPerWeek); }

} // namespace server
