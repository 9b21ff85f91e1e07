#include "game/cards/widgets/widget_helpers.h"
#include "engine/ui/slider.h"

namespace game {

void SetGauge(Slider& gauge, long value, long maximum) {
    float part = maximum > 0 ? float(value) / float(maximum) : 1;
    gauge.SetValue(part);
    if (gauge.fill) gauge.fill->SetActive(part > 0);
}

} // namespace game
