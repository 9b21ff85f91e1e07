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

    // Stops the previous sound and sets a new one.
    void SetSound(Sound sound);
    // Resumes a paused sound, or else plays it from the beginning.
    void Play();
    void Pause();
    void Stop();
    // Plays another sound beside this source's own, at a fraction of its volume.
    void PlayOnce(Sound other, float part = 1);
    // Returns whether its own sound or any other is playing.
    bool IsPlaying() const;
    bool IsPaused() const;
    // Returns the playing position in seconds.
    double Position() const;
    // Seeks. A stopped source waits there, paused.
    void SetPosition(double seconds);

    double Length() const { return sound.Length(); }

    // Sets the volume, from 0 to 1.
    void SetVolume(float volume);
    Tween VolumeTo(float volume, float seconds, Ease ease = Ease::Linear);
    // Sets the pitch: 1 is normal, and 2 is twice as fast and an octave higher.
    void SetPitch(float pitch);
    void SetLoop(bool loop);
    // This is raised when its own sound has played to its end.
    Event<Sound> Ended;

    Sound sound;
    float volume = 1, pitch = 1;
    bool loop = false;
    // Names the mixer bus whose level applies.
    std::string bus = "effects";

  private:
    using Playing = std::shared_ptr<class Voice>;
    void OnFixed() override;

    void OnDisable() override { Stop(); }

    Playing Begin(const Sound& sound, double from);

    // This is null while the source is stopped.
    Playing voice;
    std::vector<Playing> others;
};

} // namespace engine
