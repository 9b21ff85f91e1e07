#include "server/events.h"
#include <algorithm>

namespace server {

bool HasDailyEvents(const Call& call) {
    const Node& player = call.Player;
    return !player["without_events"].Exists() && player["uinfo"]["tutorial"].Int() >= call.SettingValue("MAX_TUTORIAL_STEP");
}

std::vector<const Row*> HotTimesOfToday(const Call& call) {
    std::vector<const Row*> running;
    if (!HasDailyEvents(call)) return running;
    for (const Row& row : call.Table("HotTime").Rows())
        if (call.AccountDay() % row.Int("Every") == row.Int("First_Day")) running.push_back(&row);
    return running;
}

std::vector<Goods> RaisedByHotTimes(const Call& call, std::vector<Goods> goods) {
    constexpr long Hundred = 100;
    for (const Row* hotTime : HotTimesOfToday(call))
        for (Goods& one : goods)
            if (one.Type == GoodsType(hotTime->Int("Raises"))) one.Count += one.Count * hotTime->Int("Percent") / Hundred;
    return goods;
}

} // namespace server
