/*
 * Turns the events of a writer into sound on one shared audio source: typing beeps, a sound effect
 * or a voice. Pause and resume only choose targetVolume, and OnFrame moves the source's volume
 * towards it, which gives the fades. While playingVoiceover is set, the start, pause, resume and
 * glyph events leave the source to the voice. Stop clears that flag, called by OnEnd or by the
 * timer that OnVoiceover starts.
 */
#include "game/scenario/narvo/dialog/writer_audio.h"
#include "engine/core/describe.h"
#include "engine/core/random.h"
#include "game/settings/option_parameter.h"

namespace game::Narvo {

NAMES(AudioMode, Beeps, SoundEffect);
DESCRIBE(WriterAudio, Component, FIELD(volume), FIELD(loop), FIELD(targetAudioSource), FIELD(audioMode), FIELD(beepSounds),
         FIELD(soundEffect), FIELD(inputSound), METHOD(SetAudioMode));

constexpr float VolumePerSecond = 5;

void WriterAudio::OnWake() {
    if (!targetAudioSource) targetAudioSource = GetObject().GetOrAdd<AudioSource>();
}

void WriterAudio::OnFrame() {
    if (!targetAudioSource) return;
    float now = targetAudioSource->volume, step = VolumePerSecond * Time::Frame();
    // The volume moves by at most one step a frame and never past the target. At 5 per second a
    // frame of 0.02 seconds allows 0.1, so a fade from 0 to 1 takes 0.2 seconds.
    targetAudioSource->SetVolume(Clamp(targetVolume, now - step, now + step));
}

void WriterAudio::Play(const Sound& audioClip) {
    if (!targetAudioSource) return;
    const Sound& sound = audioClip ? audioClip : soundEffect;
    bool hasSound = audioMode == AudioMode::SoundEffect ? bool(sound) : !beepSounds.empty();
    if (!hasSound) return;
    playingVoiceover = false;
    // Starting from silence lets OnFrame fade the sound in.
    targetAudioSource->SetVolume(0);
    targetVolume = volume;
    playBeeps = !audioClip && audioMode == AudioMode::Beeps;
    // In beep mode the source is left empty here, and OnGlyph gives it one beep at a time.
    targetAudioSource->SetSound(playBeeps ? Sound() : sound);
    targetAudioSource->SetLoop(loop && !playBeeps);
    if (!playBeeps) targetAudioSource->Play();
}

void WriterAudio::Stop() {
    targetVolume = 0;
    if (targetAudioSource) targetAudioSource->SetLoop(false);
    playBeeps = playingVoiceover = false;
}

// The sound has a source of its own, because the volume of this one fades.
void WriterAudio::OnInput() {
    if (!inputSound) return;
    Ref<AudioSource> source = Object::Create("InputSound")->Add<AudioSource>();
    source->ended.Bind(source.Get(), [source] { source->GetObject().Destroy(); });
    source->SetSound(inputSound);
    source->Play();
}

// A voice that was stopped is only silent, and this line's first resume would turn it up again.
void WriterAudio::OnWritingStart(const Sound& audioClip) {
    if (playingVoiceover) return;
    if (std::exchange(holdsVoice, false) && targetAudioSource) targetAudioSource->Stop();
    voiceStop = {};
    Play(audioClip);
}

void WriterAudio::OnWritingPause() {
    if (!playingVoiceover) targetVolume = 0;
}

void WriterAudio::OnResume() {
    if (!playingVoiceover) targetVolume = volume;
}

void WriterAudio::OnEnd(bool stopAudio) {
    if (stopAudio) Stop();
}

void WriterAudio::OnGlyph() {
    // playBeeps is tested before the source is used, because Play sets it only after it has found
    // one. A new beep waits until the last has ended by both the source and the clock.
    if (playingVoiceover || !playBeeps || beepSounds.empty() || targetAudioSource->IsPlaying() || Time::Real() < nextBeepTime) return;
    const Sound& beep = beepSounds[RandomInt(0, int(beepSounds.size()))];
    targetAudioSource->SetSound(beep);
    targetAudioSource->SetLoop(false);
    targetVolume = volume;
    targetAudioSource->Play();
    nextBeepTime = Time::Real() + beep.Length();
}

void WriterAudio::OnVoiceover(const Sound& voiceOverClip) {
    if (!targetAudioSource) return;
    float optionVolume = float(COptionParameter::GetSoundVolume(SOUND_TYPE::VOICE)) / 100;
    playingVoiceover = true;
    holdsVoice = true;
    targetVolume = volume * optionVolume;
    // The voice begins without a fade-in: with a volume of 1 and an option of 80, both this value
    // and the target are 0.8.
    targetAudioSource->SetVolume(optionVolume);
    targetAudioSource->SetLoop(false);
    targetAudioSource->SetSound(voiceOverClip);
    targetAudioSource->Play();
    // When the clip's length has passed, Stop clears playingVoiceover, and writing events reach
    // the source again.
    voiceStop = Invoke_StopVoice(voiceOverClip.Length());
    voiceStop.Begin();
}

Async<> WriterAudio::Invoke_StopVoice(double seconds) {
    co_await Seconds(seconds);
    Stop();
}

float WriterAudio::GetSecondsRemaining() const {
    return playingVoiceover && targetAudioSource ? float(targetAudioSource->Length() - targetAudioSource->Position()) : 0;
}

} // namespace game::Narvo
