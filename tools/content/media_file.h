// A sound or a film as a file: samples and frames in, ogg or mp4 out.
#pragma once
#include "tools/content/content_builder.h"
#include <functional>

namespace content {

constexpr int SoundRate = 44100, FilmRate = 24; // a second

struct Frames { // four bytes a pixel, blue first
    int width = 0, height = 0, count = 0;
    std::function<const unsigned char*(int frame)> draw; // none: the same as before
};

void WriteMedia(const Path& file, const std::vector<float>& sound, const Frames& frames = {}); // throws ContentError

} // namespace content
