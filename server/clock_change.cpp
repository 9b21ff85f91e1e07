#include "server/clock_change.h"
#include <algorithm>

namespace server {

// The members of the saved state that hold seconds since 1970, and those that hold the number of a game day.
constexpr std::string_view TimeMembers[] = {"ends",       "ends_at",   "expires_at",  "free_at", "joined", "last_access",
                                            "refresh_at", "rested_at", "rests_until", "sent",    "until",  "watched"};
constexpr std::string_view DayMembers[] = {"day", "first_day", "last_day"};

namespace {

struct ClockChange {
    long now, secondsBack, today, daysBack;
};

} // namespace

// What lies in the past stays there.
static long MovedBack(long saved, long present, long distance) { return saved > present ? std::max(present, saved - distance) : saved; }

static Json MovedBack(const Json& saved, std::string_view name, const ClockChange& change) {
    if (saved.GetKind() == Json::Kind::List) {
        std::vector<Json> items;
        for (int i = 0; i < saved.Size(); ++i) items.push_back(MovedBack(saved[i], "", change));
        return Json::List(std::move(items));
    }
    if (saved.GetKind() == Json::Kind::Object) {
        std::vector<std::pair<std::string, Json>> members;
        for (int i = 0; i < saved.Size(); ++i) members.emplace_back(saved.Name(i), MovedBack(saved[i], saved.Name(i), change));
        return Json::Object(std::move(members));
    }
    if (std::ranges::count(TimeMembers, name)) return MovedBack(saved.Int(), change.now, change.secondsBack);
    if (std::ranges::count(DayMembers, name)) return MovedBack(saved.Int(), change.today, change.daysBack);
    return saved;
}

void FollowClockBack(Call& call) {
    constexpr long UsualCorrection = SecondsPerMinute; // Devices set their clocks by the network all the time.
    long savedDay = call.player["day"].Int();
    // States that an older server has saved can hold a day that is ahead, although the last access is not.
    long secondsBack = std::max(call.player["last_access"].Int(call.now) - call.now, call.SecondsToDay(savedDay));
    if (secondsBack < UsualCorrection) return;
    call.player = MovedBack(call.player, "", {call.now, secondsBack, call.Day(), savedDay - call.Day()});
}

} // namespace server
