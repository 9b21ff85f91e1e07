// What stands behind a sound.
#pragma once
#include "engine/media/decoder.h"
#include "engine/media/sound.h"

namespace engine {

struct Sound::Data {
    std::string name;
    double length = 0;
    // Holds a short sound, decoded.
    std::vector<float> samples;
    // This is where a long sound is streamed from. A sound with neither samples nor source is silence.
    MediaSource source;

    bool IsLong() const { return source.bytes || !source.address.empty(); }
};

} // namespace engine
