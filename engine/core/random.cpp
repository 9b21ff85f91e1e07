#include "engine/core/random.h"
#include "engine/core/stage.h"
#include <random>

namespace engine {

namespace {
struct RandomGenerator : Singleton<RandomGenerator> {
    std::mt19937 next{Stage::Settings().seed};
};
} // namespace

// A float holds 24 bits exactly, so the lowest 8 of the 32 random bits are dropped.
float RandomFloat(float from, float to) {
    constexpr float Largest = (1 << 24) - 1;
    return from + (to - from) * float(RandomGenerator::Instance().next() >> 8) / Largest;
}

int RandomInt(int from, int below) {
    if (below <= from) return from;
    std::uint64_t range = std::uint64_t(std::int64_t(below) - from);
    return int(from + std::int64_t(RandomGenerator::Instance().next() * range >> 32));
}

} // namespace engine
