// A stretch of time, in the parts that texts show. Those of a negative one are negative.
#pragma once

namespace game {

struct TimeSpan {
    long Milliseconds = 0;
    // Rounds to the nearest millisecond.
    static TimeSpan FromSeconds(double seconds);

    double TotalSeconds() const { return Milliseconds / 1000.0; }

    int Days() const { return int(Milliseconds / 86400000); }

    int Hours() const { return int(Milliseconds / 3600000 % 24); }

    int Minutes() const { return int(Milliseconds / 60000 % 60); }

    int Seconds() const { return int(Milliseconds / 1000 % 60); }

    bool operator==(const TimeSpan&) const = default;
    auto operator<=>(const TimeSpan&) const = default;
};

} // namespace game
