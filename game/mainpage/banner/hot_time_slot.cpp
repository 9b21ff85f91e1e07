/*
 * Fills one row and keeps its countdown going in a routine. Each SetTimer replaces that routine,
 * so a row has one countdown at a time.
 */
#include "game/mainpage/banner/hot_time_slot.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/time_texts.h"
#include "game/data/resources/strings.h"

namespace game {

DESCRIBE(HotTimeSlot, Component, FIELD(_img, "Item/Img"), FIELD(_title, "Text"), FIELD(_time, "TimeCount/Time"),
         FIELD(timeCaption, "TimeCount/Title"));

void HotTimeSlot::Init() { timeCaption->SetText(GetString("Shop_Time_Remaining")); }

void HotTimeSlot::SetData(std::string_view spriteName, std::string_view text, long start, long end) {
    _title->SetText(text);
    ResourceLookups::GetSprite(spriteName, _img, false);
    SetTimer(start, end);
}

void HotTimeSlot::SetTimer(long start, long end) {
    _startTime = start;
    _endTime = end;
    countdown = TimeInvoke();
}

Async<> HotTimeSlot::TimeInvoke() {
    for (;;) {
        TimeSpan left = TimeTexts::GetRemainTime(_endTime);
        // With two seconds left, the row shows about 2, then 1, and hides at 0. An end that has
        // already passed hides it at once.
        if (left <= TimeSpan()) co_return SetActive(false);
        _time->SetText(TimeTexts::GetDDHHMMSSTime(left));
        co_await RealSeconds(1);
    }
}

} // namespace game
