// Counts every deed that a feature reports, for good and for the day.
#include "server/feature.h"

namespace server {

static void CountDeed(Call& call, const Deed& deed) {
    Node& today = call.Player["deeds_today"];
    if (today["day"].Int() != call.Day()) today = Json::Object({{"day", call.Day()}});
    today["counts"][deed.Name] += deed.Count;
    call.Player["deeds"][deed.Name] += deed.Count;
}

static void CountDay(Call& call) { call.Did({"day_played"}); }

static void ReadSavedDeeds(Call& call, const Json& file) {
    if (file["deeds"]) call.Player["deeds"].Merge(file["deeds"]);
}

static const RegisteredFeature deedCounts({.OnSavedPlayer = ReadSavedDeeds, .OnNewDay = CountDay, .OnDeed = CountDeed});

} // namespace server
