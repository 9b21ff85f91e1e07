// Reads one track of a sound or film file, piece by piece. Only decoder.cpp knows the library that does it.
#pragma once
#include "engine/media/media_error.h"
#include "engine/render/sprite.h"
#include <atomic>

namespace engine {

// This is the sample rate in frames a second. A frame is two floats, left and right.
constexpr int SoundRate = 48000;

struct MediaSource {
    // This is a path, or an http or https address.
    std::string address;
    // Holds the file's bytes if it is read from memory instead.
    std::shared_ptr<const std::string> bytes;
};

enum class Track { Sound, Picture };

struct MediaPiece {
    // Both are in seconds; the time counts from the file's beginning.
    double time = 0, length = 0;
    // Holds the samples if the track is audio.
    std::vector<float> samples;
    // Holds the picture if the track is video.
    Pixels pixels;
};

class Decoder {
  public:
    // Throws MediaError.
    Decoder(const MediaSource& source, Track track, const std::atomic<bool>& abandoned);
    ~Decoder();
    bool HasTrack() const;
    // Returns the length in seconds, or 0 if it is unknown.
    double Length() const;
    // Skips everything before this time.
    void Seek(double seconds);
    // Decodes the next piece. Returns false at the end.
    bool Next(MediaPiece& piece);

  private:
    struct Library;
    std::unique_ptr<Library> library;
};

} // namespace engine
