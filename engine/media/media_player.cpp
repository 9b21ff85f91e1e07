#include "engine/media/media_player.h"
#include "engine/core/describe.h"
#include "engine/data/files.h"
#include "engine/media/mixer.h"
#include "engine/ui/image.h"
#include <algorithm>
#include <chrono>
#include <cmath>
#include <utility>

namespace engine {

NAMES(MediaPlace, Address, StreamingAssets, Data);
NAMES(MediaError, None, LoadFailed, DecodeFailed);
NAMES(MediaEvent, DataKnown, Ready, Started, Paused, Stopped, Finished, Error);
DESCRIBE(MediaPlayer, Component, FIELD(place), FIELD(path), FIELD(opensItself), FIELD(playsItself), FIELD(loop), FIELD(muted),
         FIELD(volume), FIELD(bus), FIELD(display), FIELD(patience));

// The sound begins when it is due within so many seconds.
static constexpr double SoundLead = 0.05;

// A picture is shown when it is due within so many seconds, which absorbs rounding.
static constexpr double PictureLead = 0.001;

void MediaPlayer::OnStart() {
    if (opensItself && !IsOpen()) Open(place, path, playsItself);
}

void MediaPlayer::Open(MediaPlace where, std::string what, bool startsItself) {
    Close();
    place = where;
    path = std::move(what);
    plays = startsItself;
    begun = finished = false;
    length = 0;
    phase = Phase::Opening;
    Load(0);
    if (!isWatched) Run(Watch());
}

void MediaPlayer::Close() {
    if (!IsOpen()) return;
    phase = Phase::Closed;
    Drop();
    Show({});
    begun = paused = false;
    if (!std::exchange(finished, true)) Happened({MediaEvent::Stopped});
}

void MediaPlayer::Fail(MediaError error) {
    finished = true;
    Close();
    Happened({MediaEvent::Error, error});
}

void MediaPlayer::Load(double from) {
    Drop();
    const StageSettings& folders = Stage::Settings();
    MediaSource source{path};
    if (place != MediaPlace::Address)
        source.address = JoinSafely(place == MediaPlace::Data ? folders.data : folders.content, path).value_or("");
    pictures = std::make_shared<Stream>(source, Track::Picture, from);
    sound = std::make_shared<Stream>(source, Track::Sound, from);
    position = from;
    pieces = -1; // The first look counts as progress.
    HoldClockWhileLate();
}

bool MediaPlayer::IsLate() const {
    Stream::State seen = pictures->GetState();
    return !seen.isFilled || !sound->GetState().isFilled || (seen.isDry && !seen.hasEnded);
}

// A clock that runs as fast as possible waits for the decoders. The hold ends without a frame, which a lockstep clock would not give.
void MediaPlayer::HoldClockWhileLate() {
    if (waiting || !IsLate()) return;
    waiting.emplace();
    Stage::Post([self = Ref(this)] {
        if (!self || !self->waiting) return;
        self->waiting.reset();
        self->HoldClockWhileLate();
    });
}

void MediaPlayer::Drop() {
    if (voice) voice->leaving = true;
    voice = nullptr;
    sound = pictures = nullptr;
    filled = false;
    waiting.reset();
}

void MediaPlayer::Play() {
    if (!IsOpen() || plays) return;
    if (std::exchange(finished, false)) Load(0);
    plays = true;
    paused = false;
    SetLevels();
}

void MediaPlayer::Pause() {
    if (!IsPlaying()) return;
    plays = false;
    paused = true;
    SetLevels();
    Happened({MediaEvent::Paused});
}

void MediaPlayer::Stop() {
    if (!IsOpen()) return;
    Rewind(false);
    finished = true;
    Happened({MediaEvent::Stopped});
}

void MediaPlayer::Rewind(bool andPlays) {
    if (!IsOpen()) return;
    plays = andPlays;
    begun = paused = false;
    Seek(0);
}

void MediaPlayer::Seek(double milliseconds) {
    if (!IsOpen()) return;
    finished = false;
    Load(std::clamp(milliseconds / 1000, 0.0, length));
}

void MediaPlayer::SetVolume(float percent) {
    volume = percent;
    SetLevels();
}

void MediaPlayer::SetMuted(bool on) {
    muted = on;
    SetLevels();
}

void MediaPlayer::SetLevels() {
    if (!voice) return;
    voice->level = muted ? 0 : Clamp(volume / 100, 0, 1);
    voice->paused = !plays || !GetObject().IsActive() || !IsEnabled();
}

void MediaPlayer::Show(Sprite picture) {
    if (display) display->SetInstead(picture);
    Picture = std::move(picture);
}

Async<> MediaPlayer::Watch() {
    ScopedValue guard(isWatched, true, false);
    while (IsOpen()) {
        co_await NextFrame();
        if (IsOpen()) Step();
    }
}

// One event at most, and last: whoever hears it may close or open anything.
void MediaPlayer::Step() {
    bool isLate = IsLate();
    Stream::State seen = pictures->GetState(), heard = sound->GetState();
    if (isLate && HasStalled(seen.pieces + heard.pieces + seen.isOpen + heard.isOpen))
        return Fail(IsKnown() ? MediaError::DecodeFailed : MediaError::LoadFailed);
    if (isLate) HoldClockWhileLate();
    else silence = 0;
    for (const Stream::State& track : {seen, heard})
        if (track.hasEnded && track.error != MediaError::None) return Fail(track.error);

    if (phase == Phase::Opening) {
        if (!seen.isOpen || !heard.isOpen) return;
        length = std::max(seen.length, heard.length);
        phase = Phase::Known;
        return Happened({MediaEvent::DataKnown});
    }
    if (!filled && isLate) return;
    filled = true;
    if (IsSoundAhead() && sound->Position() <= position + SoundLead) BeginSound();
    GoOn();
}

// A sound track may begin late or end early. Where there is none, the stage's time leads.
bool MediaPlayer::IsSoundAhead() const { return !voice && !sound->GetState().hasEnded; }

void MediaPlayer::BeginSound() {
    voice = Mixer::IsHeard() ? std::make_shared<Voice>(sound) : std::make_shared<Voice>(Sound::Silence(length, ""), position);
    SetLevels();
    Mixer::Instance().Play(voice, bus);
}

void MediaPlayer::GoOn() {
    bool runs = plays && GetObject().IsActive() && IsEnabled();
    if (runs && begun) Advance();
    if (auto due = pictures->Take(position + PictureLead)) Show(Sprite::Of(std::move(due->pixels), path));
    HoldClockWhileLate();
    if (phase == Phase::Known) {
        phase = Phase::Ready;
        return Happened({MediaEvent::Ready});
    }
    if (!runs) return;
    if (!std::exchange(begun, true)) return Happened({MediaEvent::Started});

    Stream::State seen = pictures->GetState();
    bool isSeen = seen.hasTrack && (!seen.hasEnded || position < seen.end), isHeard = voice && !voice->HasEnded();
    if (isSeen || isHeard || IsSoundAhead()) return;
    if (loop) return Load(0);
    plays = begun = false;
    finished = true;
    Happened({MediaEvent::Finished});
}

// The stage's time counts; where there is a sound, it leads, and what is a little off comes back without a jump.
void MediaPlayer::Advance() {
    position += Time::RealFrame();
    if (!voice || voice->HasEnded()) return;
    constexpr double LargestSmoothedError = 0.1, FramesToCorrect = 10;
    const double error = voice->Position() - position;
    const bool isFarOff = std::abs(error) > LargestSmoothedError;
    position += isFarOff ? error : error / FramesToCorrect;
}

double MediaPlayer::Position() const { return 1000 * (length > 0 ? std::min(position, length) : position); }

// Returns whether the decoders have made no progress for longer than `patience`. It counts the machine's time, since the stage's may
// stand still meanwhile.
bool MediaPlayer::HasStalled(long decodedPieces) {
    constexpr double LongestFrame = 0.25; // More than this between two frames is a pause of the program, not of the decoders.
    const double now = std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
    const double passed = std::min(now - lastLook, LongestFrame);
    const bool hasProgressed = decodedPieces != pieces;
    lastLook = now;
    pieces = decodedPieces;
    silence = hasProgressed ? 0 : silence + passed;
    return silence > patience;
}

} // namespace engine
