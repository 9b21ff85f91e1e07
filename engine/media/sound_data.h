// What stands behind a sound.
#pragma once
#include "engine/media/decoder.h"
#include "engine/media/sound.h"

namespace engine {

struct Sound::Data {
    std::string name;
    double length = 0;
    std::vector<float> samples; // of a short one
    MediaSource source; // of a long one; neither: silence

    bool IsLong() const { return source.bytes || !source.address.empty(); }
};

} // namespace engine
