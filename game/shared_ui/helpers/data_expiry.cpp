#include "game/shared_ui/helpers/data_expiry.h"
#include "engine/core/time.h"
#include "engine/ui/list_view.h"
#include "game/app/core/application_pause.h"
#include "game/common/time_units.h"
#include "game/shared_ui/helpers/daily_reset.h"
#include "game/ui/canvas/static_canvas.h"
#include <utility>

namespace game {

DataExpiry::DataExpiry() {
    if (Ref<CStaticCanvas> canvas = CStaticCanvas::Instance())
        OnApplicationPauseAsObservable(canvas->ObjectRef())->Paused.Bind(this, [this](bool paused) { isPaused = paused; });
    RunWhileAlive(Watch());
}

// After a sleep, the clock catches up a frame or two later than the game resumes. That is why the time is compared, and not the pauses.
Async<> DataExpiry::Watch() {
    constexpr double CheckSeconds = 1;
    long day = GameDay();
    double lastSeen = Time::Real();
    for (;;) {
        co_await RealSeconds(CheckSeconds);
        if (isPaused) continue;
        bool wasAway = Time::Real() - std::exchange(lastSeen, Time::Real()) >= SecondsPerMinute;
        bool hasDayChanged = std::exchange(day, GameDay()) != day;
        if (wasAway || hasDayChanged) count += 1;
    }
}

Async<> ReloadInPlace(Ref<ListView> list, Async<> reload) {
    int row = list ? list->FirstShown() : -1;
    float position = row >= 0 ? list->PositionOf(row) : 0;
    co_await reload;
    if (row >= 0 && list) list->MoveTo(row, position);
}

} // namespace game
