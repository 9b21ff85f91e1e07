// Plays one of its clips at a time on its object and the descendants. Clip players and animators decide which clip follows.
#pragma once
#include "engine/anim/clip.h"

namespace engine {

class Playback : public Component {
    COMPONENT(Playback)
  public:
    bool Has(std::string_view clip) const { return IndexOf(clip) >= 0; }

    // Returns the clip's length in seconds, or 0 if there is no such clip.
    float Length(std::string_view clip) const;
    // Returns the clips' names in their order.
    std::vector<std::string> Names() const;

    // Returns the time of the current clip.
    double GetTime() const { return time; }

    // Jumps to this time, without raising the events before it.
    void SetTime(double seconds);

    // Sets the speed of the current clip; 0 freezes it.
    void SetSpeed(float factor) { speed = factor; }

    std::vector<ClipData> clips;
    // Names a layout whose clips can be played here too.
    std::string library;
    // Names a clip of motion.xml that can be played here under its own name.
    std::string motion;
    // Keeps running while the game's time is stopped.
    bool realTime = false;

  protected:
    void OnWake() override;
    void OnFrame() override;
    // Called in every frame of a running clip, after its time has advanced and its events have been raised.
    virtual void OnTimeAdvanced() = 0;
    // Returns the clip's index, or -1.
    int IndexOf(std::string_view clip) const;
    // Starts the clip at this time. Without a clip (-1), only the time runs.
    void Run(int clip, double from = 0);

    const ClipData* Current() const { return current >= 0 && current < int(clips.size()) ? &clips[current] : nullptr; }

    ClipBindings bindings;
    int current = -1;
    bool running = false;
    // Keeps counting past the clip's end.
    double time = 0;
    float speed = 1;

  private:
    void ApplyClip();
    void RaiseEvents();
    // Events up to this time have been raised.
    double lastEventTime = 0;
};

} // namespace engine
