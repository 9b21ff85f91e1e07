// Tweens animate a value over time. Every tween has an owner and ends with it.
// A tween that a coroutine awaits also ends with that coroutine.
#pragma once
#include "engine/core/geometry.h"
#include "engine/core/time.h"

namespace engine {

class Object;
class RunningTween;

// The In curves start slowly, the Out curves end slowly, and the InOut curves do both.
// clang-format off
enum class Ease {
    Linear, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint,
    InSine, OutSine, InOutSine, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce, InElastic, OutElastic, InOutElastic,
    // Spring overshoots the end and returns to it. Punch leaves the start and returns to that.
    Spring, Punch
};
// clang-format on
const struct EnumName* NamesOf(Ease);
constexpr Ease DefaultEase = Ease::OutQuad;
// Maps a progress from 0 to 1 to its eased value, which may overshoot a little.
float Eased(Ease ease, float progress);
// Returns the offset of a punch. The elasticity says how much of a swing goes to the other side.
float Punched(float progress, int vibrations = 10, float elasticity = 1);

enum class Loop { Restart, ToAndFro };
const EnumName* NamesOf(Loop);

// Refers to a running tween, which goes on if the handle is dropped.
class Tween {
  public:
    Tween() = default;

    // Calls `step` with every value from `from` to `to`. The last one is exactly `to`. The owner is a component or a manager.
    template <class C, class F> static Tween Of(C* owner, double from, double to, double seconds, F step, Ease ease = DefaultEase) {
        return Begin(owner, from, to, seconds, ease, Handler::Of<double>(owner, step));
    }

    // Delays the start.
    Tween& After(double seconds);
    // Sets how often the tween plays in all; -1 repeats it for ever.
    Tween& Repeat(int times = -1, Loop loop = Loop::Restart);
    // Keeps running while the game's time is stopped.
    Tween& InRealTime();

    // Calls the function after each step, with the progress from 0 to 1.
    template <class C, class F> Tween& EachStep(C* owner, F f) { return SetHandlers(Handler::Of<float>(owner, f), Handler()); }

    // Calls the function at the end, but not if the tween is stopped.
    template <class C, class F> Tween& AtEnd(C* owner, F f) { return SetHandlers(Handler(), Handler::Of<float>(owner, f)); }

    // Stops at the current value, without reaching the end.
    void Stop() const;
    // Jumps to the end and notifies its listeners.
    void Finish() const;
    void Pause(bool paused) const;
    bool IsPlaying() const;
    // Stops the owner's tweens. For an object, these are the ones made by the functions below and those of its widgets.
    static void StopAll(Handle owner);

    // Waits for the end. If the tween is stopped or its owner destroyed, the awaiting coroutine is cancelled.
    class Wait : public Signal::Wait {
      public:
        explicit Wait(const Tween& tween);
        ~Wait();

        bool await_ready() const { return !signal; }

        void await_resume() const {
            if (signal) ValueOrCancel();
        }

      private:
        Ref<RunningTween> running;
    };

    Wait operator co_await() const { return Wait(*this); }

  private:
    friend class Tweens;
    explicit Tween(RunningTween* running);
    static Tween Begin(Host* owner, double from, double to, double seconds, Ease ease, Handler step);
    // Sets the handlers that are not empty.
    Tween& SetHandlers(Handler onProgress, Handler onEnd);
    Ref<RunningTween> running;
};

// The functions below animate an object. Their tweens end with it, and a new tween of the same property replaces the old one.
// They are defined in anim/object_tweens.cpp.

// Tweens the position that the object's placement has in its parent.
Tween MoveTo(Object& object, Vec3 position, float seconds, Ease ease = DefaultEase);
Tween MoveToWorld(Object& object, Vec2 position, float seconds, Ease ease = DefaultEase);
// Moves the object along a Bezier curve, whose points are world positions.
Tween MoveAlong(Object& object, Vec2 from, Vec2 control1, Vec2 control2, Vec2 to, float seconds, Ease ease = DefaultEase,
                bool turned = false);
Tween ScaleTo(Object& object, Vec3 scale, float seconds, Ease ease = DefaultEase);
// Rotates the shortest way.
Tween TurnTo(Object& object, Vec3 angles, float seconds, Ease ease = DefaultEase);
Tween SizeTo(Object& object, Vec2 size, float seconds, Ease ease = DefaultEase);
// Fades the object's Group, or its graphic if it has no Group.
Tween FadeTo(Object& object, float alpha, float seconds, Ease ease = DefaultEase);
Tween PunchScale(Object& object, Vec3 strength, float seconds, int vibrations = 10, float elasticity = 1);

} // namespace engine
