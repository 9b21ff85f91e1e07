/*
 * Provides the event screens with a day change text that reveals a bad time zone, and with the
 * placing of their card rows. The text functions only check the zone and leave the arithmetic to
 * DailyResetText.
 */
#include "game/shared_ui/helpers/event_helpers.h"
#include "engine/core/object.h"
#include "engine/text/format.h"
#include "engine/ui/scroll_view.h"
#include "game/data/resources/strings.h"
#include "game/sdk/services/tcp/tcp_session.h"
#include "game/sdk/services/util.h"
#include "game/shared_ui/helpers/daily_reset.h"

namespace game {

std::string DayChangeText(std::string_view key, std::string_view timeZone) {
    constexpr size_t SignAndHours = 3;
    // DailyResetText would take an unreadable zone for UTC and show a believable but wrong time.
    bool isReadable = timeZone.size() >= SignAndHours && ToInteger(timeZone.substr(0, SignAndHours));
    return isReadable ? DailyResetText(key, timeZone) : Format(GetString(key), "DATA", "ERROR");
}

std::string DayChangeText(std::string_view key) { return DayChangeText(key, CorvaneS::Util::GetTimeZone()); }

void AlignCardRow(Ref<Object> row, bool isCentred) {
    Placement placement = row->GetPlacement();
    // Pivot and anchors share one point on the top edge, so a zero position puts the row exactly
    // there.
    placement.pivot = {isCentred ? 0.5f : 0.f, 1};
    placement.anchorMin = placement.pivot;
    placement.anchorMax = placement.pivot;
    placement.position = {};
    row->Place(placement);
    // A centred row is a short one and needs no scrolling.
    if (Ref<ScrollView> view = row->InParents<ScrollView>()) view->scrollable = !isCentred;
}

} // namespace game
