/*
 * Scales its object evenly in x and y each time it is enabled, by the ratio that GetRatio works
 * out from the safe area.
 */
#include "game/ui/widgets/main_stream_bg_size_fitter.h"
#include "engine/ui/screen.h"
#include "game/app/system/sys_defines.h"
#include <algorithm>

namespace game {

DESCRIBE(MainStream_BGSizeFitter, Component);

float MainStream_BGSizeFitter::GetRatio() {
    Rect safe = Screen::SafeSpace();
    // The lower bound of 1 keeps the drawn size on screens that are wider than the reference.
    return std::max(1.f, CSysDefines::ResolutionRatio * DivideOrZero(safe.height, safe.width));
}

float MainStream_BGSizeFitter::GetFullHeightByRatio() { return GetRatio() * CSysDefines::ResolutionY; }

void MainStream_BGSizeFitter::OnEnable() {
    float ratio = GetRatio();
    // Replaces x and y instead of multiplying them, so enabling the object repeatedly does not
    // enlarge it further.
    GetObject().SetScale({ratio, ratio, GetObject().GetPlacement().scale.z});
}

} // namespace game
