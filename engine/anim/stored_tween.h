// A tween that stands in a layout. It moves only when it is told to, or whenever its object is shown.
#pragma once
#include "engine/anim/property.h"
#include "engine/anim/tween.h"
#include "engine/core/object.h"

namespace engine {

class StoredTween : public Component {
    COMPONENT(StoredTween)
  public:
    // All of an object, also of its active children; or those that aim at it, wherever in its tree they stand.
    static std::vector<Ref<StoredTween>> On(const Object& object, std::string_view id = "", bool childrenToo = false);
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

    bool IsPlaying() const { return running.IsPlaying(); }

    // Waits until the tween no longer plays.
    Async<> End();

    std::string id;
    // If it is null, the tween animates its own object.
    Ref<Object> target;
    Property kind = Property::Scale;
    // A value that is not given is the layout's. Positions are relative to the layout's position.
    Numbers from, to;
    float duration = 0.3f, delay = 0;
    Ease ease = UsualEase;
    // Plays so many times; -1 repeats for ever.
    int times = 1;
    Loop loop = Loop::Restart;
    // Names a method of a component on the same object, which is called at the end.
    std::string endAction;
    bool whenShown = false, realTime = false;

  private:
    void OnEnable() override;
    void OnDisable() override;
    double Length() const;
    void GoTo(double second);
    void Arrived();

    Tween running;
    double time = 0;
    std::optional<Joint> joint;
    bool killed = false;
};

} // namespace engine
