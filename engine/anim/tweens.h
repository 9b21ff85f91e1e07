// The tweens under way. For the engine's own rooms; the game holds them as Tween.
#pragma once
#include <unordered_map>
#include "engine/anim/tween.h"
#include "engine/core/stage.h"

namespace engine {

class RunningTween : public Thing {
  public:
    RunningTween(Thing* owner, double seconds, Ease ease);
    void Step(bool isNew); // one that began in this very step shows its first picture and cannot end yet
    void Finish();
    void GiveWay();
    bool IsPlaying() const { return !over && owner; }

    Ref<Thing> owner;                   // an object, a component or a manager
    double seconds, elapsed = 0, clock; // elapsed: below 0 while it is delayed
    Ease ease;
    Loop loop = Loop::Restart;
    int times = 1;
    bool isReal = false, paused = false, over = false;
    std::uintptr_t place = 0; // only one tween runs in each, but for 0
    bool returns = false;     // replaced half-way, it still goes to its end
    Handler progress, end;
    Event<bool> Ended;

  protected:
    virtual void Show(double part) = 0; // eased: a little beyond 0 and 1, too

  private:
    void Tell(double part);
};

class Tweens : public Singleton<Tweens> {
  public:
    static Tween Add(std::unique_ptr<RunningTween> tween);
    void Step();
    void StopAll(const Thing* owner);

  private:
    std::vector<std::unique_ptr<RunningTween>> all;
    std::unordered_map<std::uintptr_t, RunningTween*> places;
};

} // namespace engine
