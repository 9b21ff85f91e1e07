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

    void Restart(); // from its beginning, with its delay
    void Forwards(); // from where it stands
    void Backwards(); // the same way back
    void Rewind(); // to its first picture
    void Pause(); // Forwards or Backwards goes on
    void Complete(); // to its last picture, without the end action
    void Kill(); // for good
    void JumpTo(double second); // to the picture of this time, the delay included

    bool IsPlaying() const { return running.IsPlaying(); }

    Async<> End(); // until it plays no more

    std::string id;
    Ref<Object> target; // none: its own object
    Property kind = Property::Scale;
    Numbers from, to; // not given: as the layout has it. A position counts from the one in the layout.
    float duration = 0.3f, delay = 0;
    Ease ease = UsualEase;
    int times = 1; // -1: endless
    Loop loop = Loop::Restart;
    std::string endAction; // a method of a component on its object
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
