// Plays clips by name, one after another.
#pragma once
#include "engine/anim/playback.h"

namespace engine {

class ClipPlayer : public Playback {
    COMPONENT(ClipPlayer)
  public:
    // Plays the clip from its beginning at its normal speed. An empty name means the default clip.
    void Play(std::string clip = "");
    // Plays the clip after everything that is playing or queued.
    void Queue(std::string clip);
    // Stops at the current frame.
    void Stop();
    // Switches looping of the current clip on or off.
    void SetLoops(bool on);
    // Returns whether this clip is playing; with an empty name, whether any is.
    bool IsPlaying(std::string_view clip = "") const;
    // Waits until nothing plays. A missing clip or a hidden player plays nothing.
    Async<> End();

    // Names the default clip. If it is empty, the first clip is the default.
    std::string usual;
    // Plays the default clip whenever the object is shown.
    bool whenShown = false;

  private:
    void OnEnable() override;
    void OnDisable() override;
    void OnTimeAdvanced() override;
    std::vector<std::string> queue;
};

} // namespace engine
