// Encodes samples as an ogg file, or samples and frames as an mp4 film.
#pragma once
#include "tools/content/content_builder.h"
#include <functional>

namespace content {

// Samples and frames a second.
constexpr int SoundRate = 44100, FilmRate = 24;

// Samples between -1 and 1. With two channels, the left and the right one alternate.
struct Audio {
    int channels = 1;
    std::vector<float> samples;

    size_t FrameCount() const { return samples.size() / size_t(channels); }
};

// The frames of a film. A pixel has four bytes, in the order blue, green, red, alpha.
struct Frames {
    int width = 0, height = 0, count = 0;
    // Returns the pixels of a frame, or null if it equals the one before.
    std::function<const unsigned char*(int frame)> draw;
};

// Encodes a sound or a film. Throws ContentError.
void WriteMedia(const Path& file, const Audio& sound, const Frames& frames = {});

} // namespace content
