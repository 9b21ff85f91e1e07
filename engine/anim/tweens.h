// The tweens under way. For the engine's own rooms; the game holds them as Tween.
#pragma once
#include "engine/anim/tween.h"
#include "engine/core/stage.h"

namespace engine {

class RunningTween : public Thing {
  public:
    explicit RunningTween(double seconds, Ease ease = UsualEase);
    void Step(bool isNew); // one that began in this very step shows its first picture and cannot end yet
    void Finish();
    bool IsPlaying() const { return !over && IsAlive(); }
    virtual const Host* Owner() const { return nullptr; }

    double seconds, elapsed = 0, clock; // elapsed: below 0 while it is delayed
    Ease ease;
    Loop loop = Loop::Restart;
    int times = 1;
    bool isReal = false, paused = false, over = false;
    Handler progress, end;
    Event<bool> Ended;

  protected:
    virtual bool IsAlive() const = 0;
    virtual void Show(double part) = 0; // eased: a little beyond 0 and 1, too

  private:
    void Tell(double part);
};

class Tweens : public Singleton<Tweens> {
  public:
    static Tween Add(std::unique_ptr<RunningTween> tween);
    void Step();
    void StopAll(const Host* owner);

  private:
    std::vector<std::unique_ptr<RunningTween>> all;
};

} // namespace engine
