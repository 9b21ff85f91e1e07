/*
 * Steers the audio source of its own object and ends its own life from the fixed step once that
 * source is silent, so a sound must be playing before that step first runs.
 */
#include "game/media/sound_object.h"

namespace game {

DESCRIBE(CSoundObject, Component);

void CSoundObject::OnWake() { m_AudioSource = GetObject().GetOrAdd<AudioSource>(); }

void CSoundObject::SetAudioClip(long soundID, Sound clip) {
    if (soundID == SoundID) return;
    SoundID = soundID;
    m_AudioSource->SetSound(std::move(clip));
}

// A record volume of 50 and a volume of 0.8 set 50 * 0.01 * 0.8 = 0.4.
void CSoundObject::SoundVolume(float volume) { m_AudioSource->SetVolume(m_soundAttr ? m_soundAttr->Volume * 0.01f * volume : volume); }

void CSoundObject::SoundPlay(bool loop, bool isBGM) {
    isPlayingBGM = isBGM;
    m_AudioSource->SetLoop(loop);
    m_AudioSource->Play();
}

void CSoundObject::SoundPause(bool pause) {
    if (pause == isPause) return;
    isPause = pause;
    if (pause) m_AudioSource->Pause();
    else m_AudioSource->Play();
}

void CSoundObject::SoundStop() {
    m_AudioSource->Stop();
    SoundID = -1;
    isPlayingBGM = false;
    GetObject().DetachAndDestroy();
}

void CSoundObject::OnFixed() {
    if (!isPause && !isPlayingBGM && !m_AudioSource->IsPlaying()) SoundStop();
}

} // namespace game
