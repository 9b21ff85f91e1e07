/*
 * Reads a player's deed counts for goals to compare with their targets, and turns a goal's
 * progress into the record the client gets.
 */
#include "server/goals.h"
#include "server/account.h"
#include <algorithm>
#include <utility>

namespace server {

long DeedsEver(const Call& call, std::string_view name) {
    const Node& player = call.player;
    return name == "level" ? player["uinfo"]["lv"].Int() : player["deeds"][name].Int();
}

// The counts are stored with their day. Those of another day read as 0, even if nothing has
// cleared them yet.
long DeedsToday(const Call& call, std::string_view name) {
    const Node& today = std::as_const(call.player)["deeds_today"];
    return today["day"].Int() == call.Day() ? today["counts"][name].Int() : 0;
}

bool IsPossible(const Call& call, std::string_view name) {
    bool needsFriends = name == "friend_made" || name == "feathers_sent";
    return !needsFriends || IsAdult(call);
}

// For the client, a count above the target is not complete.
Json GoalProgress::Record() const {
    // A count of 12 for a target of 10 is told as 10.
    return Json::Object(
        {{"idx", id}, {"gdid", id}, {"cate", category}, {"cur", std::min(count, target)}, {"tar", target}, {"rewarded", int(isRewarded)}});
}

} // namespace server
