/*
 * Writes the remaining time once and, for a day or less, starts a named stream on the global timer
 * whose ticks rewrite it. Show ends its previous stream before it asks for a new one, and
 * destruction ends the last.
 */
#include "game/shared_ui/widgets/remain_time_text.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/text/format.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/global_timer.h"
#include "game/data/resources/strings.h"
#include <algorithm>

namespace game {

DESCRIBE(RemainTimeText, Component, FIELD(label, "Text"), FIELD(streamName), FIELD(captionKey));

void RemainTimeText::Show(long seconds) {
    Remove();
    Write(double(std::max(seconds, 0L)));
    // Exactly one day left still counts down; anything longer stays at the text just written.
    if (seconds > long(TimeTexts::DAY_TO_SECONDS)) return;
    OnTimeStream = GlobalTimer::GetTimeStream(streamName);
    OnTimeStream->SetTime(double(seconds), 0, TimeStreamType::DECREASE)->OnTimeStreamObservable.Bind(this, &Self::OnTick);
}

void RemainTimeText::Remove() {
    // The member is emptied before the stream is removed, so a second call does nothing.
    if (OnTimeStream) std::exchange(OnTimeStream, {})->Remove();
}

void RemainTimeText::OnDestroy() {
    if (!Stage::IsQuitting()) Remove();
}

void RemainTimeText::OnTick(TimeStreamData time) { Write(time.IsEnd ? 0 : time.CurrentTime); }

void RemainTimeText::Write(double seconds) {
    std::string time = TimeTexts::GetDDHHMMSS(seconds);
    label->SetText(captionKey.empty() ? time : Format("{0} {1}", GetString(captionKey), time));
}

} // namespace game
