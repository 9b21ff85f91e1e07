/*
 * Plays music on one audio source and single sounds on another, each paired with its fade in a
 * Channel. OnWake creates both sources, so it has to run before anything else. PlayMusic stores
 * the next clip and its settings, and StartNextMusic picks them up at once or when the old music
 * has faded.
 */
#include "game/scenario/narvo/commands/music_manager.h"
#include "game/settings/option_parameter.h"

namespace game::Narvo {

NAMES(AudioClipData::PlayType, NONE, ONESHOT, LOOP, EMIT);
FIELDS(AudioClipData, particleName, audioClip, playType, volume);
DESCRIBE(MusicManager, Component, METHOD(PlayMusic), METHOD(PlaySound), METHOD(StopMusic), METHOD(StopSound));

constexpr float ShortestFade = 1e-6f;

// The options store a percentage: 80 becomes 0.8.
static float OptionVolume(SOUND_TYPE type) { return float(COptionParameter::GetSoundVolume(type)) / 100; }

void MusicManager::OnWake() {
    music.source = GetObject().GetOrAdd<AudioSource>();
    music.source->SetLoop(true);
    sounds.source = Object::Create("Audio_PlayOneShot", ObjectRef())->Add<AudioSource>();
}

void MusicManager::PlayMusic(Sound clip, bool loop, float fadeDuration, float atTime) {
    if (music.fade.IsPlaying()) Tween::StopAll(this);
    music.CancelFade();
    nextClip = std::move(clip);
    nextLoops = loop;
    nextStart = atTime;
    if (fadeDuration < ShortestFade) return StartNextMusic();
    // The fade starts from the option volume, not from the source's present one, and CancelFade
    // would restore this value.
    music.volumeBeforeFade = OptionVolume(SOUND_TYPE::BGM);
    music.fade = Tween::Of(music.source.Get(), music.volumeBeforeFade, 0, fadeDuration, &AudioSource::SetVolume, Ease::Linear)
                     .AtEnd(this, &Self::StartNextMusic);
}

void MusicManager::StartNextMusic() {
    AudioSource& source = *music.source;
    source.Stop();
    source.SetVolume(OptionVolume(SOUND_TYPE::BGM));
    source.SetSound(nextClip);
    source.SetLoop(nextLoops);
    source.SetPosition(nextStart);
    source.Play();
}

void MusicManager::PlaySound(const Sound& clip, float) { sounds.source->PlayOnce(clip, OptionVolume(SOUND_TYPE::FX)); }

Tween MusicManager::SetAudioPitch(float pitch, float duration) {
    auto set = [this](double value) { music.source->SetPitch(float(value)); };
    if (duration >= ShortestFade) return Tween::Of(this, music.source->pitch, pitch, duration, set, Ease::Linear);
    set(pitch);
    return {};
}

Tween MusicManager::SetAudioVolume(float volume, float duration) {
    auto set = [this](double value) { music.source->SetVolume(float(value)); };
    if (duration >= ShortestFade) return Tween::Of(this, music.source->volume, volume, duration, set, Ease::Linear);
    set(volume);
    return {};
}

void MusicManager::StopMusic(float fadeDuration) { music.Stop(fadeDuration); }

void MusicManager::StopSound(float fadeDuration) { sounds.Stop(fadeDuration); }

void MusicManager::Channel::CancelFade() {
    if (!fade.IsPlaying()) return;
    fade.Stop();
    source->SetVolume(volumeBeforeFade);
}

void MusicManager::Channel::Stop(float fadeDuration) {
    // Read before CancelFade, which puts the full volume back. If a fade from 0.8 has reached 0.3,
    // the new one runs from 0.3 to 0, and 0.8 is kept for the time after it.
    float volumeNow = source->volume;
    CancelFade();
    if (fadeDuration < ShortestFade) return source->Stop();
    volumeBeforeFade = source->volume;
    source->SetVolume(volumeNow);
    fade = Tween::Of(source.Get(), volumeNow, 0, fadeDuration, &AudioSource::SetVolume, Ease::Linear).AtEnd(source.Get(), [this] {
        source->Stop();
        source->SetVolume(volumeBeforeFade);
    });
}

} // namespace game::Narvo
