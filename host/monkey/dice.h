// The kinds of draw that random play uses everywhere.
#pragma once
#include "engine/core/random.h"
#include <iterator>
#include <numeric>
#include <vector>

namespace host {

inline bool OneIn(int cases) { return engine::RandomInt(0, cases) == 0; }

// The range must not be empty.
template <class Range> const auto& AnyOf(const Range& choices) { return choices[engine::RandomInt(0, int(std::size(choices)))]; }

// Draws an index with a probability in proportion to its weight. There must be a weight.
inline size_t WeightedIndex(const std::vector<float>& weights) {
    float draw = engine::RandomFloat(0, std::reduce(weights.begin(), weights.end()));
    size_t index = 0;
    for (; index + 1 < weights.size() && draw >= weights[index]; ++index) draw -= weights[index];
    return index;
}

} // namespace host
