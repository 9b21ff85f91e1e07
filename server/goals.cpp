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

std::vector<Goods> GoalRewards(const Row& row, std::string_view typeColumn, std::string_view idColumn, std::string_view countColumn) {
    std::vector<Goods> rewards;
    for (char number : {'1', '2', '3'}) {
        auto numbered = [number](std::string_view pattern) {
            std::string column(pattern);
            std::ranges::replace(column, '#', number);
            return column;
        };
        Goods reward = GoodsOf(row, numbered(typeColumn), numbered(idColumn), numbered(countColumn));
        if (reward.Type != GoodsType::NONE) rewards.push_back(reward);
    }
    return rewards;
}

// For the client, a count above the target is not complete.
Json GoalProgress::Record() const {
    return Json::Object(
        {{"idx", Id}, {"gdid", Id}, {"cate", Category}, {"cur", std::min(Count, Target)}, {"tar", Target}, {"rewarded", int(IsRewarded)}});
}

} // namespace server
