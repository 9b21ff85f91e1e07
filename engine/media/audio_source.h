// Plays sounds from its object: one that it holds, and any others beside it. They end with the object, or when it is hidden.
#pragma once
#include "engine/anim/tween.h"
#include "engine/core/component.h"
#include "engine/media/sound.h"
#include <vector>

namespace engine {

class AudioSource : public Component {
    COMPONENT(AudioSource)
  public:
    const Sound& GetSound() const { return sound; }

    void SetSound(Sound sound); // stops the old one
    void Play(); // goes on from where it was paused, else begins anew
    void Pause();
    void Stop();
    void PlayOnce(Sound other, float part = 1); // beside its own, with a part of its volume
    bool IsPlaying() const; // its own or any other
    bool IsPaused() const;
    double Position() const; // in seconds
    void SetPosition(double seconds); // a stopped one waits there, paused

    double Length() const { return sound.Length(); }

    void SetVolume(float volume); // 0 to 1
    Tween VolumeTo(float volume, float seconds, Ease ease = Ease::Linear);
    void SetPitch(float pitch); // 1: as it was made; 2: twice as fast, an octave higher
    void SetLoop(bool loop);
    Event<Sound> Ended; // its own sound, by itself

    Sound sound;
    float volume = 1, pitch = 1;
    bool loop = false;
    std::string bus = "effects"; // whose level it shares

  private:
    using Playing = std::shared_ptr<class Voice>;
    void OnFixed() override;

    void OnDisable() override { Stop(); }

    Playing Begin(const Sound& sound, double from);

    Playing voice; // none: stopped
    std::vector<Playing> others;
};

} // namespace engine
