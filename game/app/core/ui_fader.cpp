#include "game/app/core/ui_fader.h"
#include "engine/core/describe.h"
#include "engine/ui/graphic.h"

namespace game {

DESCRIBE(CUIFader, Component);

// Fading in runs alpha from 0 to 1, fading out from 1 to 0.
Async<> CUIFader::FadeCanvasGroup(Ref<Group> group, bool fadeIn) {
    auto step = [group](double alpha) {
        // The group may be destroyed during the fade.
        if (group) group->SetAlpha(float(alpha));
    };
    step(!fadeIn);
    co_await Tween::Of(this, !fadeIn, fadeIn, _DURATION, step, Ease::Linear).InRealTime();
}

} // namespace game
