// The tweens under way. For the engine's own modules; the game holds them as Tween.
#pragma once
#include "engine/anim/tween.h"
#include "engine/core/stage.h"
#include <unordered_map>

namespace engine {

// How far a tween is at this time: 0 at its first picture, 1 at its last.
double PartOf(double elapsed, double seconds, int times, Loop loop);

class RunningTween : public RefTarget {
  public:
    RunningTween(RefTarget* owner, double seconds, Ease ease);
    // Advances the tween. One that began in this very step shows its first value and cannot end yet.
    void Step(bool isNew);
    void Finish();
    void GiveWay();

    bool IsPlaying() const { return !over && owner; }

    // This is an object, a component or a manager.
    Ref<RefTarget> owner;
    // `elapsed` is negative during the delay.
    double seconds, elapsed = 0, clock;
    Ease ease;
    Loop loop = Loop::Restart;
    int times = 1;
    bool isReal = false, paused = false, over = false;
    // Identifies what is animated. A new tween replaces the one with the same value, unless that is 0.
    std::uintptr_t place = 0;
    // Makes the tween jump to its end if it is replaced half-way.
    bool returns = false;
    Handler progress, end;
    Event<bool> Ended;

  protected:
    // Applies the eased progress, which may lie a little outside 0 to 1.
    virtual void Show(double part) = 0;

  private:
    void ApplyProgress(double part);
};

class Tweens : public Singleton<Tweens> {
  public:
    static Tween Add(std::unique_ptr<RunningTween> tween);
    void Step();
    void StopAll(const RefTarget* owner);

  private:
    std::vector<std::unique_ptr<RunningTween>> all;
    std::unordered_map<std::uintptr_t, RunningTween*> places;
};

// Of one part of its owner, told by that part's address: a new tween of the same part replaces the old.
template <class F> Tween Animate(Host& owner, const void* part, double seconds, Ease ease, F show) {
    struct PartTween : RunningTween {
        PartTween(Host& owner, double seconds, Ease ease, F show) : RunningTween(&owner, seconds, ease), show(show) {}

        void Show(double part) override { show(float(part)); }

        F show;
    };

    auto tween = std::make_unique<PartTween>(owner, seconds, ease, show);
    tween->place = reinterpret_cast<std::uintptr_t>(part);
    return Tweens::Add(std::move(tween));
}

// A field, from what it is when the tween begins, which a delay puts off.
template <class C> Tween Animate(C& owner, float C::* field, void (C::*set)(float), float to, double seconds, Ease ease) {
    return Animate(owner, &(owner.*field), seconds, ease, [=, &owner, from = std::optional<float>()](float part) mutable {
        if (!from) from = owner.*field;
        (owner.*set)(Lerp(*from, to, part));
    });
}

} // namespace engine
