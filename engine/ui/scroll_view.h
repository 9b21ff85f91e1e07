// A content larger than its frame. In nested views a drag goes to the one whose axis fits.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/graphic.h"

namespace engine {

class ScrollView : public Widget {
    COMPONENT(ScrollView)
  public:
    // Returns how far the viewport has scrolled from the content's start, to the right and down.
    Vec2 GetOffset() const { return offset; }

    // Sets the offset, clamped to the ends.
    void SetOffset(Vec2 offset);
    // Returns the offset as a fraction from 0 to 1.
    Vec2 GetPart() const;
    void SetPart(Vec2 part);
    Tween ScrollTo(Vec2 offset, float seconds, Ease ease = DefaultEase);
    // Stops any movement at the current offset.
    void Stop();

    Vec2 GetVelocity() const { return velocity; }

    // Returns how far the content has been pulled past its ends: negative at the start, positive at the end.
    Vec2 Overscroll() const;
    Event<Vec2> Scrolled;
    Event<int> DragBegan, DragEnded;

    // If it is null, the child "Content" is used, or else the first child.
    Ref<Object> content;
    // A clamped view cannot be pulled past its ends.
    bool x = false, y = true, inertia = true, clamped = false;
    // This is the fraction of the speed that is left after a second.
    float deceleration = 0.135f;
    bool scrollable = true;

  protected:
    friend class Gesture;
    void OnWake() override;
    void OnFrame() override;
    void OnResize() override;
    void OnDisable() override;
    virtual Vec2 ContentSize() const;
    // This is called when the offset has changed.
    virtual void Moved();

    // This is called when a drag begins.
    virtual void Grabbed() {}

    // This is called when a drag has ended.
    virtual void Released() {}

    bool Takes(Vec2 drag) const;
    void Drag(Vec2 by);
    void EndDrag(Vec2 speed);
    void Go(Vec2 to);
    // Returns the largest offset.
    Vec2 Range() const;
    Vec2 offset, velocity;
    // This is the offset that the finger asks for, without the resistance at the ends.
    Vec2 finger;
    Tween sliding;
    bool dragged = false;

  private:
    void Glide(float& at, float& speed, float end, float seconds) const;
};

// Pulls what is away from its place back to it, as fast as it can without passing it; exact for a frame of any length.
void Spring(float& away, float& speed, float seconds, float strength);

} // namespace engine
