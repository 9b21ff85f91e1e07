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
    Gesture(int finger, Vec2 place);

    int GetFinger() const { return touch.finger; }

    Vec2 GetPlace() const { return touch.place; }

    // Scrolls the view at this place. Positive notches lead toward its start.
    static void Wheel(Vec2 place, float notches);

    // Returns whether a tap here would be the second of a double tap on something that has been covered since.
    // Whoever taps twice must not answer the question that the first tap has opened.
    static bool IsStraySecondTap(Vec2 place);

    // A finger that lands on a gliding list stops it, and taps nothing. Nor does a stray second tap.
    void Begin();
    void Move(Vec2 place);
    // This is called every frame.
    void Rest();
    void End(bool cancelled);

  private:
    using Told = Event<Touch> PointerEvents::*;
    static Ref<PointerEvents> Nearest(Ref<Object> from, std::initializer_list<Told> any, Ref<Object> last = {});
    static Ref<Object> TakerOf(Ref<Object> top);
    void RaiseEvent(const Ref<PointerEvents>& events, Told event);
    void BeginDrag();
    void GoOver(Ref<Object> top);
    void LeaveControl();
    void Tap(Ref<Object> now);
    Vec2 Speed() const;

    Touch touch;
    double since;

    struct Sample {
        double time;
        Vec2 place;
    };

    // The recent positions. Old ones are dropped, so that a finger that rests before it lifts starts no glide.
    std::deque<Sample> trail;
    // The topmost object under the first touch, and its nearest ancestor that takes the tap.
    Ref<Object> top, taker;
    // This is the taker's control, if it has one.
    Ref<Control> control;
    Ref<PointerEvents> watched, over, draggable;
    Ref<ScrollView> view; // that it scrolls
    bool onControl = false, isSteady = true, dragging = false, ownDrag = false, tapsNothing = false;
};

} // namespace engine
