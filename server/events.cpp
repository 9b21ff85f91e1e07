/*
 * Decides whether the daily events run for a player, and raises rewards by the hot times of the
 * day.
 */
#include "server/events.h"
#include <algorithm>

namespace server {

bool HasDailyEvents(const Call& call) {
    const Node& player = call.player;
    return !player["without_events"].Exists() && player["uinfo"]["tutorial"].Int() >= call.SettingValue("MAX_TUTORIAL_STEP");
}

std::vector<const Row*> HotTimesOfToday(const Call& call) {
    std::vector<const Row*> running;
    if (!HasDailyEvents(call)) return running;
    // With Every 7 and First_Day 2, a row runs on account days 2, 9 and 16.
    for (const Row& row : call.Table("HotTime").Rows())
        if (call.AccountDay() % row.Int("Every") == row.Int("First_Day")) running.push_back(&row);
    return running;
}

std::vector<Goods> RaisedByHotTimes(const Call& call, std::vector<Goods> goods) {
    constexpr long FullPercent = 100;
    // Raises compound: two of 50 percent turn 100 into 150 and then 225.
    for (const Row* hotTime : HotTimesOfToday(call))
        for (Goods& reward : goods)
            if (reward.type == GoodsType(hotTime->Int("Raises"))) reward.count += reward.count * hotTime->Int("Percent") / FullPercent;
    return goods;
}

} // namespace server
