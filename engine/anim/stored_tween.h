// A tween that a layout describes. Code starts it, or it starts by itself whenever its object is shown.
#pragma once
#include "engine/anim/property.h"
#include "engine/core/object.h"
#include "engine/tween/tween.h"

namespace engine {

class StoredTween : public Component {
    COMPONENT(StoredTween)
  public:
    // Returns the tweens on this object, and on its active descendants if `childrenToo` is set. An empty id means all.
    static std::vector<Ref<StoredTween>> On(const Object& object, std::string_view id = "", bool childrenToo = false);
    // Returns the tweens that animate this object, wherever in its tree they are.
    static std::vector<Ref<StoredTween>> AimedAt(Object& object, std::string_view id = "");

    // Plays from the beginning, delay included.
    void Restart();
    // Plays forwards from the current time.
    void Forwards();
    // Plays backwards from the current time.
    void Backwards();
    // Jumps to the first frame.
    void Rewind();
    // Pauses until Forwards or Backwards is called.
    void Pause();
    // Jumps to the last frame without running the end action.
    void Complete();
    // Stops for good.
    void Kill();
    // Jumps to this time, which includes the delay.
    void JumpTo(double second);

    bool IsPlaying() const { return tween.IsPlaying(); }

    // Waits until the tween no longer plays.
    Async<> End();

    std::string id;
    // If it is null, the tween animates its own object.
    Ref<Object> target;
    Property kind = Property::Scale;
    // A missing value means the layout's. Positions are relative to the layout's position.
    Numbers from, to;
    float duration = 0.3f, delay = 0;
    Ease ease = DefaultEase;
    // The number of repetitions; -1 repeats for ever.
    int times = 1;
    Loop loop = Loop::Restart;
    // Names a method of a component on the same object, which is called at the end.
    std::string endAction;
    bool whenShown = false, realTime = false;

  private:
    void OnEnable() override;
    void OnDisable() override;
    // Returns the time of all repetitions, delay included.
    double Length() const;
    // Plays from the current time to this one, in either direction.
    void PlayTo(double second);
    void RunEndAction();

    Tween tween;
    double time = 0;
    std::optional<PropertyBinding> binding;
    bool killed = false;
};

} // namespace engine
