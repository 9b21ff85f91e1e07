/*
 * Runs a decoder on a detached thread and passes its pieces to the callers through a buffer under
 * one mutex. Decode puts pieces in with Add, which blocks while the buffer is full. Read takes out
 * sound and TakePicture takes out pictures, and both wake the thread when there may be room again.
 * Sound that has been read moves to a second list, which a later Add frees on the decoding thread.
 * The destructor does not join the thread, but raises a flag and wakes it.
 */
#include "engine/media/stream.h"
#include "engine/render/pixel_buffers.h"
#include <algorithm>
#include <condition_variable>
#include <list>
#include <mutex>
#include <thread>

namespace engine {

struct Stream::Shared {
    std::atomic<bool> isAbandoned = false, isLooping = false;
    std::mutex mutex; // It is locked only briefly, because the mixing thread waits for it.
    std::condition_variable piecesTaken;
    State state;
    bool isDecoded = false; // The thread has added its last piece.
    std::list<MediaPiece> pending;
    std::list<MediaPiece> consumed; // They wait for the decoding thread, which frees their memory.
    // Counts floats, of which a frame has two. It goes back to 0 when the first piece is used up.
    size_t samplesReadOfFirst = 0; // Counts in the first pending piece.
    int pendingFrames = 0;

    // Half a second of sound is enough, and so are four pictures.
    bool IsFull() const { return pendingFrames >= SoundRate / 2 || (pendingFrames == 0 && pending.size() >= 4); }

    void Decode(const MediaSource& source, Track track, double startTime);
    void AddSilence(double startTime, double endTime);
    // Adds a list of one piece, and waits while the buffer is full.
    void Add(std::list<MediaPiece> piece);
    void End(MediaError error);
};

Stream::Stream(MediaSource source, Track track, double startTime, bool loops) : shared(std::make_shared<Shared>()) {
    shared->isLooping = loops;
    std::thread([shared = shared, source = std::move(source), track, startTime] {
        MediaError error = MediaError::None;
        // An exception that left the thread's function would end the whole program, so these
        // become an error that GetState reports.
        try {
            shared->Decode(source, track, startTime);
        } catch (MediaError mediaError) {
            error = mediaError;
        } catch (const std::exception&) {
            error = MediaError::DecodeFailed;
        }
        shared->End(error);
    }).detach();
}

Stream::~Stream() {
    shared->isAbandoned = true;
    // Without the lock, the thread could find the flag unset and begin to wait just after the
    // notification, and would then never wake.
    std::lock_guard lock(shared->mutex);
    shared->piecesTaken.notify_all();
}

void Stream::Shared::Decode(const MediaSource& source, Track track, double startTime) {
    Decoder decoder(source, track, isAbandoned);
    {
        std::lock_guard lock(mutex);
        state.isOpen = true;
        state.hasTrack = decoder.HasTrack();
        state.length = decoder.Length();
    }
    if (startTime > 0) decoder.Seek(startTime);
    double previousEnd = 0;
    bool hasPiece = false; // Since the start or the last loop.
    while (!isAbandoned) {
        std::list<MediaPiece> next(1);
        MediaPiece& piece = next.front();
        if (decoder.Next(piece)) {
            // The gap is cut off at the stated length, so an unknown length of 0 adds no silence.
            if (hasPiece && track == Track::Sound) AddSilence(previousEnd, std::min(piece.time, decoder.Length()));
            hasPiece = true;
            previousEnd = piece.time + piece.length;
            Add(std::move(next));
        } else if (isLooping && hasPiece) {
            // Only a run that gave a piece is repeated. A file without pieces would be rewound
            // forever.
            decoder.Seek(0);
            hasPiece = false;
        } else return;
    }
}

// Fills a gap in a sound track. A film's clock follows its sound, and would jump over the gap.
void Stream::Shared::AddSilence(double startTime, double endTime) {
    constexpr double MinGap = 0.05; // Timestamps are rounded, so a shorter gap is no gap.
    constexpr double PieceLength = 0.1;
    if (endTime - startTime < MinGap) return;
    // A gap from 2 to 2.25 seconds becomes pieces of 0.1, 0.1 and 0.05 seconds.
    for (double time = startTime; time < endTime && !isAbandoned; time += PieceLength) {
        double length = std::min(PieceLength, endTime - time);
        size_t frameCount = size_t(length * SoundRate);
        if (frameCount > 0) Add({MediaPiece{time, length, std::vector<float>(2 * frameCount)}});
    }
}

void Stream::Shared::Add(std::list<MediaPiece> piece) {
    std::list<MediaPiece> old; // It is freed after the lock has been released.
    std::unique_lock lock(mutex);
    // The frames are counted before the splice, which leaves the list empty.
    int frameCount = int(piece.front().samples.size() / 2);
    state.end = piece.front().time + piece.front().length;
    ++state.pieces;
    pendingFrames += frameCount;
    pending.splice(pending.end(), piece);
    old.swap(consumed);
    state.isFilled = state.isFilled || IsFull();
    // The wait comes after the piece has been added, so even a piece above the limit gets in.
    piecesTaken.wait(lock, [this] { return !IsFull() || isAbandoned; });
}

void Stream::Shared::End(MediaError error) {
    std::lock_guard lock(mutex);
    state.error = error;
    state.isFilled = isDecoded = true;
}

Stream::State Stream::GetState() const {
    std::lock_guard lock(shared->mutex);
    State state = shared->state;
    state.isEmpty = shared->pending.empty();
    state.hasEnded = state.isEmpty && shared->isDecoded;
    return state;
}

void Stream::SetLoops(bool loops) { shared->isLooping = loops; }

int Stream::PendingFrames() const {
    std::lock_guard lock(shared->mutex);
    return shared->pendingFrames;
}

double Stream::Position() const {
    std::lock_guard lock(shared->mutex);
    // With nothing pending, the next frame is expected where the last decoded piece ended.
    if (shared->pending.empty()) return shared->state.end;
    return shared->pending.front().time + double(shared->samplesReadOfFirst / 2) / SoundRate;
}

int Stream::Read(float* target, int frameCount) {
    Shared& s = *shared;
    std::lock_guard lock(s.mutex);
    int framesRead = 0;
    while (framesRead < frameCount && !s.pending.empty()) {
        const std::vector<float>& samples = s.pending.front().samples;
        // Both sides count floats. With 40 frames still wanted and 50 floats left in the piece,
        // this is min(80, 50) = 50, or 25 frames, and the loop goes on with the next piece.
        size_t count = std::min(size_t(frameCount - framesRead) * 2, samples.size() - s.samplesReadOfFirst);
        std::copy_n(samples.begin() + s.samplesReadOfFirst, count, target + framesRead * 2);
        framesRead += int(count / 2);
        s.samplesReadOfFirst += count;
        if (s.samplesReadOfFirst < samples.size()) break;
        // Moving the node neither allocates nor frees memory, which keeps the time under the lock
        // short.
        s.consumed.splice(s.consumed.end(), s.pending, s.pending.begin());
        s.samplesReadOfFirst = 0;
    }
    s.pendingFrames -= framesRead;
    if (!s.IsFull()) s.piecesTaken.notify_one();
    return framesRead;
}

std::optional<MediaPiece> Stream::TakePicture(double time) {
    std::lock_guard lock(shared->mutex);
    std::list<MediaPiece>& pending = shared->pending;
    std::optional<MediaPiece> newest;
    // Pictures that are due replace one another until the newest is left, and the pixels of the
    // replaced ones go back for reuse. A later picture stays pending, and the result is empty if
    // none is due.
    while (!pending.empty() && pending.front().time <= time) {
        if (newest) PixelBuffers::Return(std::move(newest->pixels.rgba));
        newest = std::move(pending.front());
        pending.pop_front();
    }
    if (newest) shared->piecesTaken.notify_one();
    return newest;
}

} // namespace engine
