// A value on its way. Every tween has an owner and ends with it; awaited, it also ends with whoever waits.
#pragma once
#include "engine/core/geometry.h"
#include "engine/core/time.h"

namespace engine {

class Object;
class RunningTween;

// Each curve sets out slowly, comes in slowly, or both.
// clang-format off
enum class Ease {
    Linear, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint,
    InSine, OutSine, InOutSine, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce, InElastic, OutElastic, InOutElastic,
    Spring, Punch // the one beyond its end and back to it, the other away from its start and back to that
};
// clang-format on
const struct EnumName* NamesOf(Ease);
constexpr Ease UsualEase = Ease::OutQuad;
float Eased(Ease ease, float part); // 0 to 1 and a little beyond, for 0 to 1
float Punched(float part, int vibrations = 10, float elasticity = 1); // elasticity: how much of a swing goes to the other side

enum class Loop { Restart, ToAndFro };
const EnumName* NamesOf(Loop);

class Tween { // a handle: may be let go, then the tween runs on by itself
  public:
    Tween() = default;

    // Calls step with every value on the way, the last one exactly "to". The owner is a component or a manager.
    template <class C, class F> static Tween Of(C* owner, double from, double to, double seconds, F step, Ease ease = UsualEase) {
        return Begin(owner, from, to, seconds, ease, Handler::Of<double>(owner, step));
    }

    Tween& After(double seconds); // a delay
    Tween& Repeat(int times = -1, Loop loop = Loop::Restart); // how often it plays in all; -1: endless
    Tween& InRealTime(); // also while the game's time stands still

    template <class C, class F> Tween& EachStep(C* owner, F f) { // told the part done, 0 to 1
        return Watch(Handler::Of<float>(owner, f), Handler());
    }

    template <class C, class F> Tween& AtEnd(C* owner, F f) { // not when it is stopped
        return Watch(Handler(), Handler::Of<float>(owner, f));
    }

    void Stop() const; // where it stands, without an end
    void Finish() const; // jumps to its end, and tells so
    void Pause(bool paused) const;
    bool IsPlaying() const;
    static void StopAll(const RefTarget* owner); // of an object: the usual ones, below, and those of its widgets

    class Wait : public Signal::Wait { // stopped, or gone with its owner: whoever waits is ended too
      public:
        explicit Wait(const Tween& tween);
        ~Wait();

        bool await_ready() const { return !signal; }

        void await_resume() const {
            if (signal) Told();
        }

      private:
        Ref<RunningTween> running;
    };

    Wait operator co_await() const { return Wait(*this); }

  private:
    friend class Tweens;
    explicit Tween(RunningTween* running);
    static Tween Begin(Host* owner, double from, double to, double seconds, Ease ease, Handler step);
    Tween& Watch(Handler step, Handler end);
    Ref<RunningTween> running;
};

// The usual ones. All of an object end with it; a new one of the same kind replaces the old.
Tween MoveTo(Object& object, Vec3 position, float seconds, Ease ease = UsualEase); // as placed in its parent
Tween MoveToWorld(Object& object, Vec2 position, float seconds, Ease ease = UsualEase);
Tween MoveAlong(Object& object, Vec2 from, Vec2 control1, Vec2 control2, Vec2 to, float seconds, Ease ease = UsualEase,
                bool turned = false); // a Bezier curve, in world places
Tween ScaleTo(Object& object, Vec3 scale, float seconds, Ease ease = UsualEase);
Tween TurnTo(Object& object, Vec3 angles, float seconds, Ease ease = UsualEase); // the shortest way
Tween SizeTo(Object& object, Vec2 size, float seconds, Ease ease = UsualEase);
Tween FadeTo(Object& object, float alpha, float seconds, Ease ease = UsualEase); // its group, else its graphic
Tween PunchScale(Object& object, Vec3 strength, float seconds, int vibrations = 10, float elasticity = 1);

} // namespace engine
