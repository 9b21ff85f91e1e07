// One track of a file, decoded a little ahead on a thread of its own. The thread ends when the stream has gone;
// one that hangs is left behind, and touches nothing but what it shares with the stream.
#pragma once
#include "engine/media/decoder.h"
#include <optional>

namespace engine {

class Stream {
  public:
    struct State {
        bool isOpen = false;
        // Says that the buffer has been full, or the end reached.
        bool isFilled = false;
        // Says that nothing is waiting to be taken.
        bool isDry = false;
        // Says that nothing more will come.
        bool hasEnded = false;
        bool hasTrack = false;
        // This is the length that the file states, or 0 if it is unknown.
        double length = 0;
        // This is the end time of what has been decoded so far.
        double end = 0;
        // Counts the decoded pieces, as a sign of progress.
        long pieces = 0;
        MediaError error = MediaError::None;
    };

    Stream(MediaSource source, Track track, double from = 0, bool loops = false);
    Stream(const Stream&) = delete;
    ~Stream();
    State GetState() const;
    void SetLoops(bool loops);

    // Sound, in order: how many frames wait, and where in the file the next one stands.
    int Waiting() const;
    int Read(float* to, int frames);
    double Position() const;

    // Returns the newest picture that is due, and drops older ones.
    std::optional<MediaPiece> Take(double time);

  private:
    struct Shared;
    std::shared_ptr<Shared> shared;
};

} // namespace engine
