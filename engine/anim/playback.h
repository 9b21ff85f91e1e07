// Runs one of its clips at a time, on its object and what is below. Players and animators differ in what comes next.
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
    void SetSpeed(float now) { speed = now; }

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
    // This is called after the clip's time has advanced.
    virtual void OnClip() = 0;
    int IndexOf(std::string_view clip) const;
    void Run(int clip, double from = 0);

    const ClipData* Current() const { return current >= 0 && current < int(clips.size()) ? &clips[current] : nullptr; }

    Puppet puppet;
    int current = -1;
    bool running = false;
    // Keeps counting past the clip's end.
    double time = 0;
    float speed = 1;

  private:
    void Show();
    void TellEvents();
    // Events up to this time have been raised.
    double told = 0;
};

} // namespace engine
