// An object in one of several states. Each is a clip, shown from the moment the object is; the first is where it begins.
#pragma once
#include "engine/anim/playback.h"
#include <map>

namespace engine {

struct Transition {
    RECORD(Transition)
    std::string from, to; // from none: from any other
    std::string when; // "start", "!open" or "door=2 speed>0.5"; none: when the state has ended
    float after = 0; // but not before this part of the state
};

class Animator : public Playback {
    COMPONENT(Animator)
  public:
    // It is in the new state when this returns. One that is missing shows the layout, and has ended.
    void Play(std::string state, float from = 0); // a part of the state: 1 is its last picture

    const std::string& State() const { return state; }

    float Part() const; // 1 at the end of the state, and beyond it from then on
    Async<> Reach(float part = 1); // until then, or until it is in another state or hidden
    void Reset(); // all as the layout had it, and in the first state

    void Set(std::string parameter, float value); // also for bools and whole numbers
    void Trigger(std::string parameter); // on until a transition has used it

    std::vector<Transition> transitions;

  private:
    void OnEnable() override;
    void OnDisable() override;
    void OnClip() override;
    bool Holds(std::string_view condition) const;
    bool IsDue(const Transition& transition) const;

    struct Parameter {
        float value = 0;
        bool isTrigger = false;
    };

    std::string state;
    std::map<std::string, Parameter, std::less<>> parameters;
};

} // namespace engine
