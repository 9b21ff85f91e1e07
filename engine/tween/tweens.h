// The running tweens, for the engine's own modules. The game refers to them by Tween handles.
#pragma once
#include "engine/core/stage.h"
#include "engine/tween/tween.h"
#include <unordered_map>

namespace engine {

// Returns the progress of a tween: 0 at its first value, 1 at its last.
double ProgressAt(double elapsed, double seconds, int times, Loop loop);

class RunningTween : public RefTarget {
  public:
    RunningTween(RefTarget* owner, double seconds, Ease ease);
    // Advances the tween. One that began in this very step shows its first value and cannot end yet.
    void Step(bool isNew);
    void Finish();
    // Ends the tween because another one now animates the same target.
    void OnReplaced();

    bool IsPlaying() const { return !over && owner; }

    // The owner is an object, a component or a manager.
    Ref<RefTarget> owner;
    // `elapsed` is negative during the delay.
    double seconds, elapsed = 0, lastTime;
    Ease ease;
    Loop loop = Loop::Restart;
    int times = 1;
    bool usesRealTime = false, paused = false, over = false;
    // Identifies what is animated. A new tween replaces the one with the same key, unless that is 0.
    std::uintptr_t targetKey = 0;
    // Makes the tween jump to its end if it is replaced before that.
    bool completesIfReplaced = false;
    Handler onProgress, onEnd;
    Event<bool> ended;

  protected:
    // Sets the animated value. The eased progress may lie a little outside 0 to 1.
    virtual void Apply(double eased) = 0;

  private:
    void ApplyProgress(double progress);
};

class Tweens : public Singleton<Tweens> {
  public:
    static Tween Add(std::unique_ptr<RunningTween> tween);
    void Step();
    void StopAll(Handle owner);

  private:
    std::vector<std::unique_ptr<RunningTween>> all;
    std::unordered_map<std::uintptr_t, RunningTween*> byTarget;
};

// Animates one value of the owner, identified by its address. A new tween of the same value replaces the old one.
template <class F> Tween Animate(Host& owner, const void* target, double seconds, Ease ease, F apply) {
    struct ValueTween : RunningTween {
        ValueTween(Host& owner, double seconds, Ease ease, F apply) : RunningTween(&owner, seconds, ease), apply(apply) {}

        void Apply(double eased) override { apply(float(eased)); }

        F apply;
    };

    auto tween = std::make_unique<ValueTween>(owner, seconds, ease, apply);
    tween->targetKey = reinterpret_cast<std::uintptr_t>(target);
    return Tweens::Add(std::move(tween));
}

// Animates a field from the value that it has when the tween begins, after any delay.
template <class C> Tween Animate(C& owner, float C::* field, void (C::*set)(float), float to, double seconds, Ease ease) {
    return Animate(owner, &(owner.*field), seconds, ease, [=, &owner, from = std::optional<float>()](float progress) mutable {
        if (!from) from = owner.*field;
        (owner.*set)(Lerp(*from, to, progress));
    });
}

} // namespace engine
