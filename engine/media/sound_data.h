// The data that the copies of a sound share.
#pragma once
#include "engine/media/decoder.h"
#include "engine/media/sound.h"

namespace engine {

struct Sound::Data {
    std::string name;
    double length = 0;
    // The decoded frames of a short sound.
    std::vector<float> samples;
    // The file that a long sound is streamed from. A sound with neither samples nor source is silence.
    MediaSource source;

    bool IsLong() const { return source.bytes || !source.address.empty(); }
};

} // namespace engine
