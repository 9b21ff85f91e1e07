// Reads one track of a sound or film file, piece by piece. Only decoder.cpp knows the library that does it.
#pragma once
#include "engine/media/media_error.h"
#include "engine/render/sprite.h"
#include <atomic>

namespace engine {

constexpr int SoundRate = 48000; // frames a second; a frame is two floats, left and right

struct MediaSource {
    std::string address; // a path, or http and https
    std::shared_ptr<const std::string> bytes; // or a file that is held in memory
};

enum class Track { Sound, Picture };

struct MediaPiece {
    double time = 0, length = 0; // in seconds; the time from the file's beginning
    std::vector<float> samples; // of a sound track
    Pixels pixels; // of a picture track
};

class Decoder {
  public:
    Decoder(const MediaSource& source, Track track, const std::atomic<bool>& abandoned); // throws MediaError
    ~Decoder();
    bool HasTrack() const;
    double Length() const; // in seconds; 0: nobody knows
    void Seek(double seconds); // what lies before it is left out
    bool Next(MediaPiece& piece); // false: the end

  private:
    struct Library;
    std::unique_ptr<Library> library;
};

} // namespace engine
