// One sound that plays. It leaves by itself when it has ended; music and whatever is paused stays until it is stopped.
#pragma once
#include "engine/core/component.h"
#include "engine/media/audio_source.h"
#include "game/media/sound_attr.h"

namespace game {

class CSoundObject : public Component {
    COMPONENT(CSoundObject)
  public:
    void SetSoundAttr(SoundRecord record) { m_soundAttr = std::move(record); }

    void SetAudioClip(long soundID, Sound clip); // the one that it holds already goes on
    void SoundVolume(float volume); // 0 to 1, of which its record takes a part
    void SoundPlay(bool loop, bool isBGM);
    void SoundPause(bool pause);
    void SoundStop(); // and destroys its object

    bool IsSoundPlaying() const { return m_AudioSource->IsPlaying(); }

    double GetSoundPlayingTime() const { return m_AudioSource->Position(); } // in seconds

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
    long SoundID = -1; // none
};

} // namespace game
