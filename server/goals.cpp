#include "server/goals.h"
#include <algorithm>
#include <utility>

namespace server {

long DeedsEver(const Call& call, std::string_view name) {
    const Node& player = call.Player;
    return name == "level" ? player["uinfo"]["lv"].Int() : player["deeds"][name].Int();
}

long DeedsToday(const Call& call, std::string_view name) {
    const Node& today = std::as_const(call.Player)["deeds_today"];
    return today["day"].Int() == call.Day() ? today["counts"][name].Int() : 0;
}

// For the client, a count above the target is not complete.
Json GoalProgress::Record() const {
    return Json::Object(
        {{"idx", Id}, {"gdid", Id}, {"cate", Category}, {"cur", std::min(Count, Target)}, {"tar", Target}, {"rewarded", int(IsRewarded)}});
}

} // namespace server
