// One packet and its answer, in the protocol's own member names.
#pragma once
#include "server/players.h"
#include "server/protocol.h"
#include "server/tables.h"

namespace server {

class Cdn;

constexpr long SecondsPerMinute = 60, SecondsPerHour = 60 * SecondsPerMinute, SecondsPerDay = 24 * SecondsPerHour, DaysPerWeek = 7;

// Something that the player has done, for quests, achievements and events to count.
struct Deed {
    // The deed's name, such as "mission_cleared".
    std::string_view name;
    long count = 1;
    // The id of the card, mission or member that the deed concerns.
    long subject = 0;
};

struct Call {
    const Json& request;
    // The sender's saved state.
    Node& player;
    Players& all;
    Tables& gameTables;
    const Cdn& content;
    // Seconds since 1970, by the clock of whoever asks.
    long now;
    unsigned seed;
    // The answer's "d": the packet's own data.
    Node data = Json::Object();
    // The answer's "c". "uinfo" and "badge" are added whenever they have changed, and "rw" by Give and Pay.
    Node common = Json::Object();

    // Returns the player's record "uinfo".
    Node& Info() const { return player["uinfo"]; }

    long TutorialStep() const { return Info()["tutorial"].Int(); }

    // Returns the answer's "zqlog": what the client's game logs cannot know by themselves. Gems are filled in for every packet.
    Node& LogContext() { return common["zqlog"]; }

    const server::Table& Table(std::string_view name) const { return gameTables.Get(name); }

    const Row& Setting(std::string_view name) const { return gameTables.Setting(name); }

    // Returns the setting's "value_ID", where most settings keep their number.
    long SettingValue(std::string_view name) const { return Setting(name).Int("value_ID"); }

    // Returns a number from 0 up to but excluding `count`. The same seed and the same history give the same numbers.
    long Random(long count);
    // Picks one of these rows, each as often as its weight says. Returns null if all weights are 0.
    const Row* PickByWeight(const std::vector<const Row*>& rows, std::string_view weightColumn);

    // Tells every feature of a deed.
    void Did(const Deed& deed);

    // Returns the number of the game day, which changes at 05:00 UTC.
    long Day() const;
    // Returns the days since the account was made. Events and offers are dated by it, so that the demo never runs out.
    long AccountDay() const;
    // Returns the whole weeks since the account was made.
    long AccountWeek() const;

    // These return the seconds until a game day begins. The result is negative for a day that has begun.
    long SecondsToDay(long day) const;
    long SecondsToAccountDay(long accountDay) const;
    long SecondsToNextDay() const;
    long SecondsToNextWeek() const;
};

} // namespace server
