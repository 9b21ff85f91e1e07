// A content larger than its frame. In nested views a drag goes to the one whose axis fits.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/graphic.h"

namespace engine {

class ScrollView : public Widget {
    COMPONENT(ScrollView)
  public:
    Vec2 GetOffset() const { return offset; } // how far the content has been moved, right and down from its start
    void SetOffset(Vec2 offset);
    Vec2 GetPart() const;                     // the same, 0 to 1
    void SetPart(Vec2 part);
    Tween ScrollTo(Vec2 offset, float seconds, Ease ease = UsualEase);
    void Stop();                              // where it is
    Vec2 GetVelocity() const { return velocity; }
    Vec2 Overscroll() const;                  // how far it has been pulled past its ends
    Event<Vec2> Scrolled;
    Event<int> DragBegan, DragEnded;

    Ref<Object> content;
    bool x = false, y = true, inertia = true, clamped = false; // clamped: cannot be pulled past its ends
    float deceleration = 0.135f; // what is left of the speed after a second
    bool scrollable = true;

  protected:
    friend class Input;
    void OnWake() override;
    void OnFrame() override;
    void OnResize() override;
    virtual Vec2 ContentSize() const;
    virtual void Moved(); // the offset has changed
    void Drag(Vec2 by);
    void EndDrag(Vec2 velocity);
    Vec2 offset, velocity;
    bool dragged = false;
};

} // namespace engine
