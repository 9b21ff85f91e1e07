/*
 * Turns a value into a fraction of its range and switches the bar's segments on or off to match.
 */
#include "game/agency/plan/parts_graph_control.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"

namespace game {

DESCRIBE(PartsGraphControl, Component, FIELD(Object_List));

void PartsGraphControl::SetMinxMax(long minimum, long maximum) {
    MinValue = minimum;
    MaxValue = maximum;
}

void PartsGraphControl::SetValue(long value) {
    // Both ends are settled first, so equal bounds never reach the division.
    if (value <= MinValue) ApplyGraph(0);
    else if (value >= MaxValue) ApplyGraph(1);
    else ApplyGraph(float(value - MinValue) / float(MaxValue - MinValue));
}

void PartsGraphControl::ApplyGraph(float fraction) {
    float count = float(Object_List.size());
    // With 4 segments, 0.6 lights those at 0.25 and 0.5 but not 0.75.
    for (size_t i = 0; i < Object_List.size(); ++i) Object_List[i]->SetActive(float(i + 1) / count <= fraction);
}

} // namespace game
