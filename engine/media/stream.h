// Decodes one track of a file a little ahead, on a thread of its own. The thread ends after the stream has been destroyed. One that
// hangs in the library does no harm, since it holds its data itself.
#pragma once
#include "engine/media/decoder.h"
#include <optional>

namespace engine {

class Stream {
  public:
    struct State {
        bool isOpen = false;
        // Whether the buffer has ever been full, or the end has been decoded.
        bool isFilled = false;
        // Whether no decoded piece is pending.
        bool isEmpty = false;
        // Whether the last piece has been taken.
        bool hasEnded = false;
        bool hasTrack = false;
        // The length that the file states in seconds, or 0 if it is unknown.
        double length = 0;
        // The end time of the last decoded piece.
        double end = 0;
        // The number of decoded pieces, as a sign of progress.
        long pieces = 0;
        MediaError error = MediaError::None;
    };

    Stream(MediaSource source, Track track, double startTime = 0, bool loops = false);
    Stream(const Stream&) = delete;
    ~Stream();
    State GetState() const;
    void SetLoops(bool loops);

    // These three are for a sound track. Position is the time of the next frame.
    int PendingFrames() const;
    double Position() const;
    // Returns the number of frames that have been read.
    int Read(float* target, int frameCount);

    // Returns the newest picture up to this time, and drops older ones.
    std::optional<MediaPiece> TakePicture(double time);

  private:
    struct Shared;
    std::shared_ptr<Shared> shared;
};

} // namespace engine
