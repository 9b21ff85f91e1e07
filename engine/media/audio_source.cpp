#include "engine/media/audio_source.h"
#include "engine/anim/tweens.h"
#include "engine/media/mixer.h"
#include <algorithm>

namespace engine {

DESCRIBE(AudioSource, Component, FIELD(sound), FIELD(volume), FIELD(pitch), FIELD(loop), FIELD(bus));

AudioSource::Playing AudioSource::Begin(const Sound& what, double from) {
    if (!what || !IsEnabled() || !GetObject().IsActive()) return {};
    auto begun = std::make_shared<Voice>(what, from);
    begun->level = Clamp(volume, 0, 1);
    begun->pitch = pitch;
    return begun;
}

void AudioSource::SetSound(Sound next) {
    if (sound == next) return;
    Stop();
    sound = std::move(next);
}

void AudioSource::Play() {
    if (!IsPaused()) SetPosition(0);
    if (voice) voice->paused = false;
    for (auto& other : others) other->paused = false;
}

void AudioSource::PlayOnce(Sound other, float part) {
    Playing begun = Begin(other, 0);
    if (!begun) return;
    begun->level = begun->level * part;
    Mixer::Instance().Play(begun, bus);
    others.push_back(begun);
}

void AudioSource::Pause() {
    if (voice) voice->paused = true;
    for (auto& other : others) other->paused = true;
}

void AudioSource::Stop() {
    if (voice) voice->leaving = true;
    for (auto& other : others) other->leaving = true;
    voice = nullptr;
    others.clear();
}

static bool IsRunning(const std::shared_ptr<Voice>& voice) { return voice && !voice->paused && !voice->HasEnded(); }

bool AudioSource::IsPlaying() const { return IsRunning(voice) || std::any_of(others.begin(), others.end(), IsRunning); }

bool AudioSource::IsPaused() const { return voice && voice->paused; }

double AudioSource::Position() const { return voice ? voice->Position() : 0; }

// The old position fades out while the new one fades in.
void AudioSource::SetPosition(double seconds) {
    bool wasRunning = IsRunning(voice);
    if (voice) voice->leaving = true;
    voice = Begin(sound, std::clamp(seconds, 0.0, sound.Length()));
    if (!voice) return;
    voice->paused = !wasRunning;
    voice->SetLoops(loop);
    Mixer::Instance().Play(voice, bus);
}

void AudioSource::SetVolume(float to) {
    volume = Clamp(to, 0, 1);
    if (voice) voice->level = volume;
}

Tween AudioSource::VolumeTo(float to, float seconds, Ease ease) {
    return Animate(*this, &AudioSource::volume, &AudioSource::SetVolume, to, seconds, ease);
}

void AudioSource::SetPitch(float to) {
    pitch = to;
    if (voice) voice->pitch = pitch;
}

void AudioSource::SetLoop(bool on) {
    loop = on;
    if (voice) voice->SetLoops(on);
}

void AudioSource::OnFixed() {
    std::erase_if(others, [](auto& other) { return other->HasEnded(); });
    if (!voice || !voice->HasEnded()) return;
    bool comesTooLate = loop && voice->Position() > 0; // SetLoop came after the last samples had been read.
    voice = nullptr;
    if (comesTooLate) Play();
    else Ended(sound);
}

} // namespace engine
