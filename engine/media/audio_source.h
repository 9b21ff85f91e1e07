// Plays a sound of its own, and any number of one-shots beside it. They pause together, and stop when the object is hidden or destroyed.
#pragma once
#include "engine/core/component.h"
#include "engine/media/sound.h"
#include "engine/tween/tween.h"
#include <vector>

namespace engine {

class AudioSource : public Component {
    COMPONENT(AudioSource)
  public:
    const Sound& GetSound() const { return sound; }

    // Stops the previous sound and sets a new one.
    void SetSound(Sound newSound);
    // Resumes a paused sound, or else plays it from the beginning.
    void Play();
    void Pause();
    void Stop();
    // Plays another sound beside this source's own, at a fraction of its volume.
    void PlayOnce(Sound other, float volumeScale = 1);
    // Returns whether its own sound or a one-shot is playing.
    bool IsPlaying() const;
    bool IsPaused() const;
    // Returns the playing position in seconds.
    double Position() const;
    // Seeks. A source that was stopped is paused at the position.
    void SetPosition(double seconds);

    double Length() const { return sound.Length(); }

    // Sets the volume, from 0 to 1.
    void SetVolume(float volume);
    Tween VolumeTo(float volume, float seconds, Ease ease = Ease::Linear);
    // Sets the pitch: 1 is normal, and 2 is twice as fast and an octave higher.
    void SetPitch(float pitch);
    void SetLoop(bool loop);
    // Raised when its own sound has played to its end.
    Event<Sound> ended;

    Sound sound;
    float volume = 1, pitch = 1;
    bool loop = false;
    // Names the mixer bus whose level applies.
    std::string bus = "effects";

  private:
    using VoicePointer = std::shared_ptr<class Voice>;

    void OnFixed() override;

    void OnDisable() override { Stop(); }

    VoicePointer CreateVoice(const Sound& source, double startSeconds);

    // Null while the source is stopped.
    VoicePointer voice;
    std::vector<VoicePointer> oneShots;
};

} // namespace engine
