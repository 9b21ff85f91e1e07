// A state machine whose states are clips. It enters the first state when its object is shown.
#pragma once
#include "engine/anim/playback.h"
#include <map>

namespace engine {

struct Transition {
    RECORD(Transition)
    // Names the two states. An empty `from` stands for any state but `to`.
    std::string from, to;
    // Holds the conditions, such as "start", "!open" or "door=2 speed>0.5". If it is empty, the transition is taken when the state ends.
    std::string when;
    // The transition is not taken before the state has reached this normalised time.
    float after = 0;
};

class Animator : public Playback {
    COMPONENT(Animator)
  public:
    // Enters the state at once and plays it from this normalised time, where 1 is its last frame.
    // A state without a clip shows the layout's values and counts as ended.
    void Play(std::string state, float from = 0);

    const std::string& State() const { return state; }

    // Returns the state's normalised time: 1 at its end, and more after that.
    float NormalizedTime() const;
    // Waits until the state reaches this normalised time, another state begins, or the object is hidden.
    Async<> Reach(float normalizedTime = 1);
    // Restores everything to the layout's values and enters the first state, on every layer.
    void Reset();

    // Returns a layer by its index, or null. Layer 0 is this animator.
    Ref<Animator> Layer(int index);
    // Returns the lowest layer that has the state, or this animator if none has.
    Ref<Animator> LayerWith(std::string_view state);

    // Sets a parameter on every layer. Bools and integers are set as floats too.
    void Set(std::string parameter, float value);
    // Sets the parameter on every layer, until a transition of that layer has used it.
    void Trigger(std::string parameter);

    std::vector<Transition> transitions;
    // Holds the layers from 1 on: animators on the same object, each in a state of its own. A higher layer overrides a lower one.
    std::vector<Ref<Animator>> layers;

  private:
    void OnEnable() override;
    void OnDisable() override;
    void OnTimeAdvanced() override;
    bool IsMet(std::string_view condition) const;
    bool CanBeTaken(const Transition& transition) const;

    struct Parameter {
        float value = 0;
        bool isTrigger = false;
    };

    std::string state;
    std::map<std::string, Parameter, std::less<>> parameters;
};

} // namespace engine
