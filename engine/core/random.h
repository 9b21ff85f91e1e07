// Random numbers. They follow from the stage's seed, so that a run can be repeated exactly.
#pragma once

namespace engine {

// Returns a number from `from` up to and including `to`.
float RandomFloat(float from = 0, float to = 1);
// Returns a number from `from` up to but excluding `below`. An empty range gives `from`.
int RandomInt(int from, int below);

} // namespace engine
