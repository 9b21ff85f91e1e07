// Scrolls content that is larger than its viewport. In nested views, a drag goes to the innermost one that scrolls in its direction.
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
    Vec2 GetNormalizedOffset() const;
    void SetNormalizedOffset(Vec2 fraction);
    Tween ScrollTo(Vec2 offset, float seconds, Ease ease = DefaultEase);
    // Stops any movement at the current offset.
    void Stop();

    Vec2 GetVelocity() const { return velocity; }

    // Returns how far the content has been pulled past its ends: negative at the start, positive at the end.
    Vec2 Overscroll() const;
    Event<Vec2> scrolled;
    Event<int> dragBegan, dragEnded;

    // If it is null, the child "Content" is used, or else the first child.
    Ref<Object> content;
    // The axes along which the view scrolls.
    bool x = false, y = true;
    bool inertia = true;
    // A clamped view cannot be pulled past its ends.
    bool clamped = false;
    // The fraction of the speed that is left after a second.
    float deceleration = 0.135f;
    bool scrollable = true;

  protected:
    friend class Gesture;
    void OnWake() override;
    void OnFrame() override;
    void OnResize() override;
    void OnDisable() override;
    virtual Vec2 ContentSize() const;
    // Called when the offset has changed. It moves the content there.
    virtual void OnOffsetChanged();

    // Called when a drag begins.
    virtual void OnDragBegan() {}

    // Called when a drag has ended.
    virtual void OnDragEnded() {}

    // Returns whether the view scrolls in the direction of this drag.
    bool ScrollsAlong(Vec2 drag) const;
    // Moves the content with the finger. The first call begins the drag.
    void Drag(Vec2 movement);
    // Ends the drag. The content glides on at this speed, in canvas units a second.
    void EndDrag(Vec2 speed);
    // Scrolls to the offset as it is, and notifies if it is new.
    void ApplyOffset(Vec2 to);
    // Returns the largest offset.
    Vec2 MaxOffset() const;
    Vec2 offset, velocity;
    // The offset that the finger asks for, without the limits and the resistance at the ends.
    Vec2 unclampedOffset;
    Tween sliding;
    bool dragged = false;

  private:
    // Advances the movement along one axis after a drag: it slows down, and springs back from beyond an end.
    void Glide(float& position, float& speed, float end, float seconds) const;
};

// Advances a critically damped spring, which returns to 0 as fast as possible without overshooting. It is exact for any frame time.
void Spring(float& distance, float& speed, float seconds, float strength);

} // namespace engine
