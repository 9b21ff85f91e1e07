// The two kinds of draw that random play uses everywhere.
#pragma once
#include "engine/core/random.h"
#include <iterator>

namespace host {

inline bool OneIn(int cases) { return engine::RandomInt(0, cases) == 0; }

// The range must not be empty.
template <class Range> const auto& AnyOf(const Range& choices) { return choices[engine::RandomInt(0, int(std::size(choices)))]; }

} // namespace host
