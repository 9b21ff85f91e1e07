// Runs one of its clips at a time, on its object and what is below. Players and animators differ in what comes next.
#pragma once
#include "engine/anim/clip.h"

namespace engine {

class Playback : public Component {
    COMPONENT(Playback)
  public:
    bool Has(std::string_view clip) const { return IndexOf(clip) >= 0; }

    float Length(std::string_view clip) const; // 0: no such clip
    std::vector<std::string> Names() const; // in their order

    double GetTime() const { return time; } // of the clip that runs

    void SetTime(double seconds); // to the picture of this time; the events before it are not told

    void SetSpeed(float now) { speed = now; } // of the clip that runs; 0 holds the picture

    std::vector<ClipData> clips;
    std::string library; // a layout whose clips are to be had here, too
    std::string motion; // a clip of motion.xml to have under its own name
    bool realTime = false; // also while the game's time stands still

  protected:
    void OnWake() override;
    void OnFrame() override;
    virtual void OnClip() = 0; // it has gone on
    int IndexOf(std::string_view clip) const;
    void Run(int clip, double from = 0);

    const ClipData* Current() const { return current >= 0 && current < int(clips.size()) ? &clips[current] : nullptr; }

    Puppet puppet;
    int current = -1;
    bool running = false;
    double time = 0; // goes on past the clip's end
    float speed = 1;

  private:
    void Show();
    void TellEvents();
    double told = 0; // up to here
};

} // namespace engine
