// Reads one track of a sound or film file, piece by piece. Only decoder.cpp includes the decoding library.
#pragma once
#include "engine/media/media_error.h"
#include "engine/render/sprite.h"
#include <atomic>

namespace engine {

// The sample rate in frames a second. A frame is two floats, left and right.
constexpr int SoundRate = 48000;

struct MediaSource {
    // A path, or an http or https address.
    std::string address;
    // The file's bytes, if it is read from memory instead.
    std::shared_ptr<const std::string> bytes;
};

enum class Track { Sound, Picture };

struct MediaPiece {
    // Both are in seconds; the time counts from the file's beginning.
    double time = 0, length = 0;
    // The frames of a sound track.
    std::vector<float> samples;
    // The picture of a video track.
    Pixels pixels;
};

class Decoder {
  public:
    // Throws MediaError. The flag makes a read end early, and must outlive the decoder.
    Decoder(const MediaSource& source, Track track, const std::atomic<bool>& isAbandoned);
    ~Decoder();
    bool HasTrack() const;
    // Returns the length in seconds, or 0 if it is unknown.
    double Length() const;
    // Skips everything before this time.
    void Seek(double seconds);
    // Decodes the next piece. Returns false at the end, and throws MediaError if the file is damaged.
    bool Next(MediaPiece& piece);

  private:
    struct Library;
    std::unique_ptr<Library> library;
};

} // namespace engine
