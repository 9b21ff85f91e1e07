// A standard popup, opened and closed after the first.
#include "engine/device/window.h"
#include "engine/scene/template.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "tools/bench/bench.h"

using namespace game;

// Adds up the time of the call that shows a popup, of the frame after it, of the call that closes
// it and of one more frame. Three rounds run unmeasured before the median of 50 is taken.
// FrameTime leaves out the drawing, so the figure does too.
static const Bench popup("popup", [] {
    Window window(1080, 1920, true);
    Stage stage({.content = BUILT_CONTENT "/builtin", .width = 1080, .height = 1920, .draws = true});
    Template::Load("static_canvas")->Copy({}, "static_canvas");
    auto openAndClose = [&] {
        Ref<BasePopup> shown;
        double time = Milliseconds([&shown] {
            shown = CPopupManager::ShowTwoButton("Do you want to leave the stage?", "Stay", "Leave");
            shown->SetTitle("Leave the mission");
        });
        time += FrameTime(stage);
        time += Milliseconds([&shown] { shown->Close(2); });
        return time + FrameTime(stage);
    };
    for (int i = 0; i < 3; ++i) openAndClose();
    ReportFigure("popup.ms", Median(50, openAndClose), "ms");
});
