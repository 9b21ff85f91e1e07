// One sound that plays. An effect or voice is destroyed once it has ended. Music, and any sound that is paused, stays until it is
// stopped.
#pragma once
#include "engine/core/component.h"
#include "engine/media/audio_source.h"
#include "game/media/sound_attr.h"

namespace game {

class CSoundObject : public Component {
    COMPONENT(CSoundObject)
  public:
    void SetSoundAttr(SoundRecord record) { m_soundAttr = std::move(record); }

    // Does nothing if the object already holds the sound of this id.
    void SetAudioClip(long soundID, Sound clip);
    // Sets the volume, from 0 to 1. The record's own volume scales it.
    void SoundVolume(float volume);
    void SoundPlay(bool loop, bool isBGM);
    void SoundPause(bool pause);
    // Stops the sound and destroys its object.
    void SoundStop();

    bool IsSoundPlaying() const { return m_AudioSource->IsPlaying(); }

    // Returns the playing position in seconds.
    double GetSoundPlayingTime() const { return m_AudioSource->Position(); }

    long GetSoundID() const { return SoundID; }

    const Sound& GetAudioClip() const { return m_AudioSource->GetSound(); }

    bool IsPause() const { return isPause; }

    bool IsPlayingBGM() const { return isPlayingBGM; }

  private:
    void OnWake() override;
    void OnFixed() override;

    SoundRecord m_soundAttr;
    Ref<AudioSource> m_AudioSource;
    bool isPause = false, isPlayingBGM = false;
    // This is -1 while the object holds no sound.
    long SoundID = -1;
};

} // namespace game
