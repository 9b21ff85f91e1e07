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
        bool isFilled = false; // it was as far ahead as it goes, or at its end
        bool isDry = false; // nothing waits to be taken
        bool hasEnded = false; // nor ever will
        bool hasTrack = false;
        double length = 0; // as the file says; 0: nobody knows
        double end = 0; // of what has been decoded so far
        long pieces = 0; // a sign of life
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

    std::optional<MediaPiece> Take(double time); // the newest picture that is due; older ones are dropped

  private:
    struct Shared;
    std::shared_ptr<Shared> shared;
};

} // namespace engine
