/*
 * Works out from the player's saved "adverts", which hold the count, day and time for each advert,
 * how long the next viewing has to wait, both for the states in answers and for the check before a
 * viewing is counted.
 */
#include "server/adverts.h"
#include <algorithm>
#include <utility>

namespace server {

constexpr long CooldownLimit = 1, CountLimit = 2;

static long WatchedToday(const Call& call, const Row& advert) {
    const Node* saved = std::as_const(call.player)["adverts"].Find("gdid", advert.Id());
    // A count from an earlier day reads as 0, so nothing has to reset it when the day changes.
    return saved && (*saved)["day"].Int() == call.Day() ? (*saved)["count"].Int() : 0;
}

static long SecondsToWait(const Call& call, const Row& advert) {
    long limit = advert.Int("Limit_Value");
    if (advert.Int("Advert_Limit_Type") == CountLimit) return WatchedToday(call, advert) < limit ? 0 : call.SecondsToNextDay();
    const Node* saved = std::as_const(call.player)["adverts"].Find("gdid", advert.Id());
    if (!saved || advert.Int("Advert_Limit_Type") != CooldownLimit) return 0;
    // With a limit of 600, an advert watched 200 seconds ago waits for 400 more.
    return std::max(0L, (*saved)["watched"].Int() + limit - call.now);
}

Json AdvertState(const Call& call, const Row& advert) {
    return Json::Object({{"gdid", advert.Id()}, {"now_value", WatchedToday(call, advert)}, {"remain_ts", SecondsToWait(call, advert)}});
}

void AnswerAdvertStates(Call& call, AdvertSpot spot) {
    Node& states = call.data["ad"]["list"] = Json::List();
    for (const Row* advert : call.Table("InAppReward").Where("Contents_Type", long(spot))) states.Append(AdvertState(call, *advert));
}

void WatchAdvert(Call& call, const Row& advert) {
    if (!advert.Int("Advert_OnOff") || SecondsToWait(call, advert) > 0) throw Refused{LEAKAGE_AD};
    // Read before "day" is overwritten, or an old count would pass for today's.
    long count = WatchedToday(call, advert) + 1;
    Node& saved = call.player["adverts"].FindOrAdd("gdid", advert.Id());
    saved["count"] = count;
    saved["day"] = call.Day();
    saved["watched"] = call.now;
    call.Did({"advert_watched", 1, advert.Id()});
}

} // namespace server
