// One finger on the screen, from its first touch to its last: it becomes a tap, a hold or a drag.
#pragma once
#include "engine/input/pointer.h"
#include <deque>
#include <initializer_list>

namespace engine {

class Control;
class ScrollView;

class Gesture {
  public:
    Gesture(int finger, Vec2 position);

    int GetFinger() const { return touch.finger; }

    Vec2 GetPosition() const { return touch.position; }

    // Scrolls the view at this position. Positive notches lead toward its start.
    static void Wheel(Vec2 position, float notches);

    // Returns whether a tap here would be the second of a double tap, while the first has changed what lies under the finger.
    // Whoever taps twice must not answer the question that the first tap has opened, nor press what it has uncovered.
    static bool IsStraySecondTap(Vec2 position);

    // Notifies what lies under the finger. A finger that lands on a gliding list stops it, and taps nothing. Nor does a stray second tap.
    void Begin();
    void Move(Vec2 position);
    // Lets the pressed control follow a long press. It is called every frame.
    void Update();
    void End(bool isCancelled);

  private:
    using TouchEvent = Event<Touch> PointerEvents::*;

    // Returns the nearest listener that watches one of these events, from this object up to `last`.
    static Ref<PointerEvents> FindListener(Ref<Object> from, std::initializer_list<TouchEvent> events, Ref<Object> last = {});
    // Returns the nearest object, from this one upward, that takes taps.
    static Ref<Object> FindTapTarget(Ref<Object> from);
    void RaiseEvent(const Ref<PointerEvents>& listener, TouchEvent event);
    void BeginDrag();
    void Drag(Vec2 movement);
    void UpdateHover(Ref<Object> topmost);
    void ReleaseControl();
    void Tap(Ref<Object> topmostNow);
    Vec2 ReleaseVelocity() const;

    Touch touch;
    double startTime;

    struct Sample {
        double time;
        Vec2 position;
    };

    // Holds the recent positions. Old ones are dropped, so that a finger that rests before it lifts starts no glide.
    std::deque<Sample> trail;
    // Holds the topmost object under the first touch.
    Ref<Object> topmost;
    // Holds the nearest ancestor of that object, or the object itself, that takes the tap.
    Ref<Object> tapTarget;
    // Refers to the tap target's control, and is null if it has none.
    Ref<Control> control;
    Ref<PointerEvents> pressListener, hoverListener, dragListener;
    Ref<ScrollView> scrolledView;
    bool isDragging = false;
    // Says that the control has claimed the drag, so that nothing scrolls.
    bool isControlDragged = false;
    bool isOverTapTarget = false;
    // Says that the finger has been over the tap target since it came down. Only then does a long press count.
    bool neverLeftTapTarget = true;
    bool isTapSuppressed = false;
};

} // namespace engine
