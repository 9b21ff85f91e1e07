// A content larger than its frame. In nested views a drag goes to the one whose axis fits.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/graphic.h"

namespace engine {

class ScrollView : public Widget {
    COMPONENT(ScrollView)
  public:
    Vec2 GetOffset() const { return offset; } // how far the frame stands from the content's start: to the right and down

    void SetOffset(Vec2 offset); // held between the ends
    Vec2 GetPart() const; // the same, 0 to 1
    void SetPart(Vec2 part);
    Tween ScrollTo(Vec2 offset, float seconds, Ease ease = UsualEase);
    void Stop(); // where it is

    Vec2 GetVelocity() const { return velocity; }

    Vec2 Overscroll() const; // how far it has been pulled past its ends: below 0 at the start, above at the end
    Event<Vec2> Scrolled;
    Event<int> DragBegan, DragEnded;

    Ref<Object> content; // none: the child "Content", else the first
    bool x = false, y = true, inertia = true, clamped = false; // clamped: cannot be pulled past its ends
    float deceleration = 0.135f; // what is left of the speed after a second
    bool scrollable = true;

  protected:
    friend class Gesture;
    void OnWake() override;
    void OnFrame() override;
    void OnResize() override;
    void OnDisable() override;
    virtual Vec2 ContentSize() const;
    virtual void Moved(); // the offset has changed

    virtual void Grabbed() {} // a drag begins

    virtual void Released() {} // it has ended

    bool Takes(Vec2 drag) const;
    void Drag(Vec2 by);
    void EndDrag(Vec2 speed);
    void Go(Vec2 to);
    Vec2 Range() const; // of the offset
    Vec2 offset, velocity;
    Vec2 finger; // the offset, if its ends were no hindrance to the finger
    Tween sliding;
    bool dragged = false;

  private:
    void Glide(float& at, float& speed, float end, float seconds) const;
};

// Pulls what is away from its place back to it, as fast as it can without passing it; exact for a frame of any length.
void Spring(float& away, float& speed, float seconds, float strength);

} // namespace engine
