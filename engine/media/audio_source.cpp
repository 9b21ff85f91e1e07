/*
 * Plays sounds through voices that are shared with the mixer and steered by their flags and
 * levels. A voice is not rewound: each start or seek makes a new one and marks the old one
 * stopped. OnFixed drops voices that have ended, and then either restarts the source's own sound
 * or raises its end event.
 */
#include "engine/media/audio_source.h"
#include "engine/media/mixer.h"
#include "engine/tween/tweens.h"
#include <algorithm>

namespace engine {

DESCRIBE(AudioSource, Component, FIELD(sound), FIELD(volume), FIELD(pitch), FIELD(loop), FIELD(bus));

// Returns null if the source is disabled or hidden.
AudioSource::VoicePointer AudioSource::CreateVoice(const Sound& source, double startSeconds) {
    if (!source || !IsEnabled() || !GetObject().IsActive()) return {};
    auto created = std::make_shared<Voice>(source, startSeconds);
    created->level = Clamp(volume, 0, 1);
    created->pitch = pitch;
    return created;
}

void AudioSource::SetSound(Sound newSound) {
    if (sound == newSound) return;
    Stop();
    sound = std::move(newSound);
}

void AudioSource::Play() {
    // A playing sound starts again from 0 here. SetPosition leaves the voice of a stopped source
    // paused, so the next line must release it.
    if (!IsPaused()) SetPosition(0);
    if (voice) voice->isPaused = false;
    for (auto& oneShot : oneShots) oneShot->isPaused = false;
}

void AudioSource::PlayOnce(Sound other, float volumeScale) {
    VoicePointer oneShot = CreateVoice(other, 0);
    if (!oneShot) return;
    // With volume 0.5 and scale 0.5 the level is 0.25. Later calls of SetVolume do not reach
    // one-shots.
    oneShot->level = oneShot->level * volumeScale;
    Mixer::Instance().Play(oneShot, bus);
    oneShots.push_back(oneShot);
}

void AudioSource::Pause() {
    if (voice) voice->isPaused = true;
    for (auto& oneShot : oneShots) oneShot->isPaused = true;
}

void AudioSource::Stop() {
    if (voice) voice->isStopped = true;
    for (auto& oneShot : oneShots) oneShot->isStopped = true;
    // With no voice left, OnFixed does not raise the end event for a sound that was stopped.
    voice = nullptr;
    oneShots.clear();
}

static bool IsRunning(const std::shared_ptr<Voice>& voice) { return voice && !voice->isPaused && !voice->HasEnded(); }

bool AudioSource::IsPlaying() const { return IsRunning(voice) || std::any_of(oneShots.begin(), oneShots.end(), IsRunning); }

bool AudioSource::IsPaused() const { return voice && voice->isPaused; }

double AudioSource::Position() const { return voice ? voice->Position() : 0; }

// A new voice starts at the position and fades in, while the old one fades out.
void AudioSource::SetPosition(double seconds) {
    // This is read before the old voice is replaced, so that seeking keeps a playing sound playing
    // and a paused one paused.
    bool wasRunning = IsRunning(voice);
    if (voice) voice->isStopped = true;
    voice = CreateVoice(sound, std::clamp(seconds, 0.0, sound.Length()));
    if (!voice) return;
    voice->isPaused = !wasRunning;
    voice->SetLoops(loop);
    Mixer::Instance().Play(voice, bus);
}

void AudioSource::SetVolume(float newVolume) {
    volume = Clamp(newVolume, 0, 1);
    if (voice) voice->level = volume;
}

Tween AudioSource::VolumeTo(float target, float seconds, Ease ease) {
    return Animate(*this, &Self::volume, &Self::SetVolume, target, seconds, ease);
}

void AudioSource::SetPitch(float newPitch) {
    pitch = newPitch;
    if (voice) voice->pitch = pitch;
}

void AudioSource::SetLoop(bool loops) {
    loop = loops;
    if (voice) voice->SetLoops(loops);
}

void AudioSource::OnFixed() {
    std::erase_if(oneShots, [](auto& oneShot) { return oneShot->HasEnded(); });
    if (!voice || !voice->HasEnded()) return;
    // SetLoop may have come after the last samples had been read.
    bool missedItsLoop = loop && voice->Position() > 0;
    // The voice is cleared before the event, so that a handler may call Play without losing its
    // new voice. A voice that ended at position 0 is not restarted, even with looping on.
    voice = nullptr;
    if (missedItsLoop) Play();
    else ended(sound);
}

} // namespace engine
