// Chance. All of it comes from the stage's seed, so that the same run can be played again.
#pragma once

namespace engine {

float RandomFloat(float from = 0, float to = 1);
// Returns a number from `from` up to but excluding `below`. An empty range gives `from`.
int RandomInt(int from, int below);

} // namespace engine
