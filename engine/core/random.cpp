#include "engine/core/random.h"
#include "engine/core/stage.h"
#include <random>

namespace engine {

namespace {
struct Chance : Singleton<Chance> {
    std::mt19937 next{Stage::Settings().seed};
};
} // namespace

float RandomFloat(float from, float to) { return from + (to - from) * float(Chance::Instance().next() >> 8) / float((1 << 24) - 1); }

int RandomInt(int from, int below) {
    if (below <= from) return from;
    std::uint64_t range = std::uint64_t(std::int64_t(below) - from);
    return int(from + std::int64_t(Chance::Instance().next() * range >> 32));
}

} // namespace engine
