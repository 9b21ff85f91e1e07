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

// The sound begins when its first frame is due within so many seconds.
static constexpr double SoundLead = 0.05;

// A picture is shown when it is due within so many seconds, which absorbs rounding.
static constexpr double PictureLead = 0.001;

void MediaPlayer::OnStart() {
    if (opensItself && !IsOpen()) Open(place, path, playsItself);
}

void MediaPlayer::Open(MediaPlace newPlace, std::string newPath, bool plays) {
    Close();
    place = newPlace;
    path = std::move(newPath);
    isPlaying = plays;
    hasStarted = hasEnded = false;
    length = 0;
    phase = Phase::Opening;
    OpenStreams(0);
    if (!isUpdating) RunWhileAlive(UpdateWhileOpen());
}

void MediaPlayer::Close() {
    if (!IsOpen()) return;
    phase = Phase::Closed;
    CloseStreams();
    Show({});
    hasStarted = isPaused = false;
    bool wasReported = std::exchange(hasEnded, true);
    if (!wasReported) happened({MediaEvent::Stopped});
}

void MediaPlayer::Fail(MediaError error) {
    hasEnded = true;
    Close();
    happened({MediaEvent::Error, error});
}

void MediaPlayer::OpenStreams(double startTime) {
    CloseStreams();
    const StageSettings& folders = Stage::Settings();
    MediaSource source{path};
    if (place != MediaPlace::Address)
        source.address = JoinSafely(place == MediaPlace::Data ? folders.data : folders.content, path).value_or("");
    pictures = std::make_shared<Stream>(source, Track::Picture, startTime);
    sound = std::make_shared<Stream>(source, Track::Sound, startTime);
    position = startTime;
    lastProgress = -1; // The first check counts as progress.
    HoldClockWhileLate();
}

bool MediaPlayer::IsLate() const {
    Stream::State film = pictures->GetState();
    bool isBuffering = !film.isFilled || !sound->GetState().isFilled;
    return isBuffering || (film.isEmpty && !film.hasEnded);
}

// A clock that runs as fast as possible must wait for the decoders. In lockstep, no frame runs during that wait, so the check repeats
// itself as a posted call.
void MediaPlayer::HoldClockWhileLate() {
    if (clockHold || !IsLate()) return;
    clockHold.emplace();
    Stage::Post([self = Ref(this)] {
        if (!self || !self->clockHold) return;
        self->clockHold.reset();
        self->HoldClockWhileLate();
    });
}

void MediaPlayer::CloseStreams() {
    if (voice) voice->isStopped = true;
    voice = nullptr;
    sound = pictures = nullptr;
    isBuffered = false;
    clockHold.reset();
}

void MediaPlayer::Play() {
    if (!IsOpen() || isPlaying) return;
    bool playsAgain = std::exchange(hasEnded, false);
    if (playsAgain) OpenStreams(0);
    isPlaying = true;
    isPaused = false;
    UpdateVoice();
}

void MediaPlayer::Pause() {
    if (!IsPlaying()) return;
    isPlaying = false;
    isPaused = true;
    UpdateVoice();
    happened({MediaEvent::Paused});
}

void MediaPlayer::Stop() {
    if (!IsOpen()) return;
    Rewind(false);
    hasEnded = true;
    happened({MediaEvent::Stopped});
}

void MediaPlayer::Rewind(bool plays) {
    if (!IsOpen()) return;
    isPlaying = plays;
    hasStarted = isPaused = false;
    Seek(0);
}

void MediaPlayer::Seek(double milliseconds) {
    if (!IsOpen()) return;
    hasEnded = false;
    OpenStreams(std::clamp(milliseconds / 1000, 0.0, length));
}

void MediaPlayer::SetVolume(float percent) {
    volume = percent;
    UpdateVoice();
}

void MediaPlayer::SetMuted(bool isMuted) {
    muted = isMuted;
    UpdateVoice();
}

bool MediaPlayer::IsRunning() const { return isPlaying && GetObject().IsActive() && IsEnabled(); }

void MediaPlayer::UpdateVoice() {
    if (!voice) return;
    voice->level = muted ? 0 : Clamp(volume / 100, 0, 1);
    voice->isPaused = !IsRunning();
}

void MediaPlayer::Show(Sprite newPicture) {
    if (display) display->SetSpriteOverride(newPicture);
    picture = std::move(newPicture);
}

Async<> MediaPlayer::UpdateWhileOpen() {
    ScopedValue guard(isUpdating, true, false);
    while (IsOpen()) {
        co_await NextFrame();
        if (IsOpen()) Update();
    }
}

// It raises at most one event, as its last act, because a listener may close the file or open another.
void MediaPlayer::Update() {
    bool isLate = IsLate();
    Stream::State pictureState = pictures->GetState(), soundState = sound->GetState();
    if (isLate) {
        long progress = pictureState.pieces + soundState.pieces + pictureState.isOpen + soundState.isOpen;
        if (HasStalled(progress)) return Fail(IsKnown() ? MediaError::DecodeFailed : MediaError::LoadFailed);
        HoldClockWhileLate();
    } else {
        stalledSeconds = 0;
    }
    for (const Stream::State& track : {pictureState, soundState})
        if (track.hasEnded && track.error != MediaError::None) return Fail(track.error);

    if (phase == Phase::Opening) {
        if (!pictureState.isOpen || !soundState.isOpen) return;
        length = std::max(pictureState.length, soundState.length);
        phase = Phase::Known;
        return happened({MediaEvent::DataKnown});
    }
    if (!isBuffered && isLate) return;
    isBuffered = true;
    if (IsSoundAhead() && sound->Position() <= position + SoundLead) StartVoice();
    UpdatePlayback();
}

// A sound track may begin late or end early. Where there is none, the stage's time leads.
bool MediaPlayer::IsSoundAhead() const { return !voice && !sound->GetState().hasEnded; }

void MediaPlayer::StartVoice() {
    if (Mixer::HasDevice()) voice = std::make_shared<Voice>(sound);
    else voice = std::make_shared<Voice>(Sound::Silence(length, ""), position);
    UpdateVoice();
    Mixer::Instance().Play(voice, bus);
}

void MediaPlayer::UpdatePlayback() {
    bool isRunning = IsRunning();
    if (isRunning && hasStarted) AdvancePosition();
    if (std::optional<MediaPiece> next = pictures->TakePicture(position + PictureLead)) Show(Sprite::Of(std::move(next->pixels), path));
    HoldClockWhileLate();
    if (phase == Phase::Known) {
        phase = Phase::Ready;
        return happened({MediaEvent::Ready});
    }
    if (!isRunning) return;
    if (!hasStarted) {
        hasStarted = true;
        return happened({MediaEvent::Started});
    }
    if (HasPlayedToEnd()) Finish();
}

bool MediaPlayer::HasPlayedToEnd() const {
    Stream::State state = pictures->GetState();
    bool isPictureShown = state.hasTrack && (!state.hasEnded || position < state.end);
    bool isSoundPlaying = voice && !voice->HasEnded();
    return !isPictureShown && !isSoundPlaying && !IsSoundAhead();
}

void MediaPlayer::Finish() {
    if (loop) return OpenStreams(0);
    isPlaying = hasStarted = false;
    hasEnded = true;
    happened({MediaEvent::Finished});
}

// The position advances by the stage's time. If there is sound, it follows the sound, and corrects a small error over several frames.
void MediaPlayer::AdvancePosition() {
    position += Time::RealFrame();
    if (!voice || voice->HasEnded()) return;
    constexpr double LargestSmoothedError = 0.1, FramesToCorrect = 10;
    double error = voice->Position() - position;
    bool isFarOff = std::abs(error) > LargestSmoothedError;
    position += isFarOff ? error : error / FramesToCorrect;
}

double MediaPlayer::Position() const { return 1000 * (length > 0 ? std::min(position, length) : position); }

// Returns whether the decoders have made no progress for longer than `patience`. It counts the machine's time, since the stage's may
// stand still meanwhile.
bool MediaPlayer::HasStalled(long progress) {
    constexpr double LongestFrame = 0.25; // More than this between two frames is a pause of the program, not of the decoders.
    double now = std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
    double passed = std::min(now - lastCheckTime, LongestFrame);
    bool hasProgressed = progress != lastProgress;
    lastCheckTime = now;
    lastProgress = progress;
    stalledSeconds = hasProgressed ? 0 : stalledSeconds + passed;
    return stalledSeconds > patience;
}

} // namespace engine
