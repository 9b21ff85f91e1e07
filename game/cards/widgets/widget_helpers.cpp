#include "game/cards/widgets/widget_helpers.h"
#include "engine/ui/slider.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

// Converts before dividing, so that 1 of 4 gives 0.25 rather than 0.
void SetGauge(Slider& gauge, long value, long maximum) { ShowShare(gauge, maximum > 0 ? float(value) / float(maximum) : 1); }

} // namespace game
