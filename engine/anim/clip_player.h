// Plays clips by name, one after another.
#pragma once
#include "engine/anim/playback.h"

namespace engine {

class ClipPlayer : public Playback {
    COMPONENT(ClipPlayer)
  public:
    void Play(std::string clip = ""); // none: the usual one; from its beginning, at its usual speed
    void Queue(std::string clip); // after all that is to play
    void Stop(); // where it stands
    void SetLoops(bool on); // of the clip that runs
    bool IsPlaying(std::string_view clip = "") const; // none: any
    Async<> End(); // until nothing plays; one that is missing or hidden plays nothing

    std::string usual; // none: the first
    bool whenShown = false; // plays the usual one then

  private:
    void OnEnable() override;
    void OnDisable() override;
    void OnClip() override;
    std::vector<std::string> queue;
};

} // namespace engine
