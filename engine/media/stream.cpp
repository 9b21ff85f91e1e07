#include "engine/media/stream.h"
#include <algorithm>
#include <condition_variable>
#include <list>
#include <mutex>
#include <thread>

namespace engine {

struct Stream::Shared {
    std::atomic<bool> abandoned = false, loops = false;
    std::mutex mutex; // It is locked only briefly, because the mixing thread waits for it.
    std::condition_variable taken;
    State state;
    bool isDone = false;
    std::list<MediaPiece> waiting, spent; // The decoding thread frees the spent pieces.
    size_t readOfFirst = 0; // The samples of the first piece that have been read.
    int frames = 0; // The frames that wait to be read.

    bool IsFull() const { return frames >= SoundRate / 2 || (frames == 0 && waiting.size() >= 4); }

    void Decode(const MediaSource& source, Track track, double from);
    void AddSilence(double from, double until);
    void Add(std::list<MediaPiece> piece);
    void End(MediaError error);
};

Stream::Stream(MediaSource source, Track track, double from, bool loops) : shared(std::make_shared<Shared>()) {
    shared->loops = loops;
    std::thread([shared = shared, source = std::move(source), track, from] {
        MediaError error = MediaError::None;
        try {
            shared->Decode(source, track, from);
        } catch (MediaError thrown) {
            error = thrown;
        } catch (const std::exception&) {
            error = MediaError::DecodeFailed;
        }
        shared->End(error);
    }).detach();
}

Stream::~Stream() {
    shared->abandoned = true;
    std::lock_guard lock(shared->mutex);
    shared->taken.notify_all();
}

void Stream::Shared::Decode(const MediaSource& source, Track track, double from) {
    Decoder decoder(source, track, abandoned);
    {
        std::lock_guard lock(mutex);
        state.isOpen = true;
        state.hasTrack = decoder.HasTrack();
        state.length = decoder.Length();
    }
    if (from > 0) decoder.Seek(from);
    double end = 0; // The end time of the last piece.
    for (bool any = false; !abandoned;) {
        std::list<MediaPiece> piece(1);
        if (decoder.Next(piece.front())) {
            if (any && track == Track::Sound) AddSilence(end, std::min(piece.front().time, decoder.Length()));
            any = true;
            end = piece.front().time + piece.front().length;
            Add(std::move(piece));
        } else if (loops && any) {
            decoder.Seek(0);
            any = false;
        } else return;
    }
}

// Fills a gap in a sound track, as a film's clock follows its sound and would jump over the gap.
void Stream::Shared::AddSilence(double from, double until) {
    constexpr double LeastGap = 0.05, PieceLength = 0.1; // Time stamps are rounded, so a shorter gap is none.
    if (until - from < LeastGap) return;
    for (double time = from; time < until && !abandoned; time += PieceLength) {
        double length = std::min(PieceLength, until - time);
        if (size_t count = size_t(length * SoundRate)) Add({MediaPiece{time, length, std::vector<float>(2 * count)}});
    }
}

void Stream::Shared::Add(std::list<MediaPiece> piece) {
    std::list<MediaPiece> old;
    std::unique_lock lock(mutex);
    int count = int(piece.front().samples.size() / 2);
    state.end = piece.front().time + piece.front().length;
    ++state.pieces;
    frames += count;
    waiting.splice(waiting.end(), piece);
    old.swap(spent);
    state.isFilled = state.isFilled || IsFull();
    taken.wait(lock, [this] { return !IsFull() || abandoned; });
}

void Stream::Shared::End(MediaError error) {
    std::lock_guard lock(mutex);
    state.error = error;
    state.isFilled = isDone = true;
}

Stream::State Stream::GetState() const {
    std::lock_guard lock(shared->mutex);
    State state = shared->state;
    state.isDry = shared->waiting.empty();
    state.hasEnded = state.isDry && shared->isDone;
    return state;
}

void Stream::SetLoops(bool loops) { shared->loops = loops; }

int Stream::Waiting() const {
    std::lock_guard lock(shared->mutex);
    return shared->frames;
}

double Stream::Position() const {
    std::lock_guard lock(shared->mutex);
    if (shared->waiting.empty()) return shared->state.end;
    return shared->waiting.front().time + double(shared->readOfFirst / 2) / SoundRate;
}

int Stream::Read(float* to, int frames) {
    Shared& s = *shared;
    std::lock_guard lock(s.mutex);
    int got = 0;
    while (got < frames && !s.waiting.empty()) {
        const std::vector<float>& samples = s.waiting.front().samples;
        size_t count = std::min(size_t(frames - got) * 2, samples.size() - s.readOfFirst);
        std::copy_n(samples.begin() + s.readOfFirst, count, to + got * 2);
        got += int(count / 2);
        s.readOfFirst += count;
        if (s.readOfFirst < samples.size()) break;
        s.spent.splice(s.spent.end(), s.waiting, s.waiting.begin());
        s.readOfFirst = 0;
    }
    s.frames -= got;
    if (!s.IsFull()) s.taken.notify_one();
    return got;
}

std::optional<MediaPiece> Stream::Take(double time) {
    std::lock_guard lock(shared->mutex);
    std::optional<MediaPiece> due;
    for (auto& waiting = shared->waiting; !waiting.empty() && waiting.front().time <= time; waiting.pop_front())
        due = std::move(waiting.front());
    if (due) shared->taken.notify_one();
    return due;
}

} // namespace engine
