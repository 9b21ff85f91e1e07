// Counts every deed that a feature reports, for good and for the day.
#include "server/feature.h"

namespace server {

static void CountDeed(Call& call, const Deed& deed) {
    Node& today = call.player["deeds_today"];
    if (today["day"].Int() != call.Day()) today = Json::Object({{"day", call.Day()}});
    today["counts"][deed.name] += deed.count;
    call.player["deeds"][deed.name] += deed.count;
}

static void CountDay(Call& call) { call.Did({"day_played"}); }

static void ReadSavedDeeds(Call& call, const Json& file) {
    if (file["deeds"]) call.player["deeds"].Merge(file["deeds"]);
}

static const RegisteredFeature deedCounts({.onSavedPlayer = ReadSavedDeeds, .onNewDay = CountDay, .onDeed = CountDeed});

} // namespace server
