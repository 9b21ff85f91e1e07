// Plays the voice of a line, or its typing sounds.
#pragma once
#include "engine/media/audio_source.h"
#include "game/scenario/narvo/dialog/writer.h"

namespace game::Narvo {

enum class AudioMode { Beeps, SoundEffect };

class WriterAudio : public Component, public IWriterListener {
    COMPONENT(WriterAudio)
  public:
    void OnInput() override;
    void OnWritingStart(const Sound& audioClip) override;
    void OnWritingPause() override;
    void OnResume() override;
    void OnEnd(bool stopAudio) override;
    void OnGlyph() override;
    void OnVoiceover(const Sound& voiceOverClip) override;

    bool IsPlayingVoiceOver() const { return playingVoiceover; }

    // Returns how long the voice still lasts, or 0.
    float GetSecondsRemaining() const;

    void SetAudioMode(AudioMode mode) { audioMode = mode; }

  private:
    void OnWake() override;
    void OnFrame() override;
    void Play(const Sound& audioClip);
    // The sound fades out; it is not cut off.
    void Stop();
    Async<> Invoke_StopVoice(double seconds);

    float volume = 1;
    bool loop = true;
    Ref<AudioSource> targetAudioSource;
    AudioMode audioMode = AudioMode::Beeps;
    std::vector<Sound> beepSounds;
    Sound soundEffect, inputSound;

    float targetVolume = 0;
    bool playBeeps = false, playingVoiceover = false;
    bool holdsVoice = false; // The source's sound is a voice, whether or not it can still be heard.
    double nextBeepTime = 0;
    Async<> voiceStop;
};

} // namespace game::Narvo
