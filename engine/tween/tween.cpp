/*
 * Runs tweens from their start to their end. Tween::Begin hands a RunningTween to Tweens, which
 * owns it and steps it; each step adds the time passed, turns it into a progress, eases that and
 * applies it. Ending a tween just sets its over flag, and the next Tweens::Step destroys it, so
 * tweens can be stopped from within handlers while the list is being walked. Tween handles do
 * nothing once their tween is gone.
 */
#include "engine/tween/tween.h"
#include "engine/core/component.h"
#include "engine/core/world.h"
#include "engine/tween/tweens.h"
#include <cmath>

namespace engine {

NAMES(Loop, Restart, ToAndFro);

static bool IsOver(double elapsed, double seconds, int times) {
    // Finish passes infinity to ask for the last value, even of an endless tween. The small
    // tolerance keeps rounding in the summed frame times from costing an extra frame.
    return std::isinf(elapsed) || seconds <= 0 || (times >= 0 && elapsed >= times * seconds - 1e-6);
}

double ProgressAt(double elapsed, double seconds, int times, Loop loop) {
    if (IsOver(elapsed, seconds, times)) {
        bool endsAtStart = loop == Loop::ToAndFro && times > 0 && times % 2 == 0;
        return endsAtStart ? 0 : 1;
    }
    double plays = elapsed / seconds;
    double progress = plays - std::floor(plays);
    // Every second play runs backwards. With 2 seconds a play, 2.5 elapsed seconds are 1.25 plays,
    // so the progress is 1 - 0.25 = 0.75.
    bool isReturning = loop == Loop::ToAndFro && std::fmod(plays, 2) >= 1;
    return isReturning ? 1 - progress : progress;
}

RunningTween::RunningTween(RefTarget* owner, double seconds, Ease ease)
    : owner(owner), seconds(seconds), lastTime(Time::Game()), ease(ease) {}

void RunningTween::Step(bool isNew) {
    if (over) return;
    double now = usesRealTime ? Time::Real() : Time::Game();
    if (!paused) elapsed += now - lastTime;
    // This is updated during a pause too, or the whole pause would be added when the tween
    // resumes.
    lastTime = now;
    if (!owner) over = true;
    if (over || paused || elapsed < 0) return;
    // A new tween of zero length applies its last value in this step and ends in the next one.
    if (!isNew && IsOver(elapsed, seconds, times)) return Finish();
    ApplyProgress(ProgressAt(elapsed, seconds, times, loop));
}

void RunningTween::ApplyProgress(double progress) {
    try {
        Apply(ease == Ease::Linear ? progress : Eased(ease, float(progress))); // Long distances need the precision of a double.
        float reported = float(progress);
        if (!over) onProgress.Run(&reported);
    } catch (...) { // A tween that went on would fail again in every frame.
        LogFailure(dynamic_cast<Host*>(owner.Get()));
        over = true;
    }
}

void RunningTween::Finish() {
    if (!IsPlaying()) return;
    float progress = float(ProgressAt(INFINITY, seconds, times, loop));
    ApplyProgress(progress);
    // The handlers just run may have stopped the tween, or failed; then its end is not reported.
    // The flag is set before onEnd so that a call of Finish from there returns at once.
    if (over) return;
    over = true;
    onEnd.Run(&progress);
    ended(true);
}

void RunningTween::OnReplaced() {
    // A tween still in its delay has shown nothing yet, so it does not jump. Neither onEnd nor the
    // ended event is raised for a replaced tween.
    if (completesIfReplaced && IsPlaying() && elapsed > 0) Apply(Eased(ease, 1));
    over = true;
}

Tween Tweens::Add(std::unique_ptr<RunningTween> tween) {
    RunningTween* added = Instance().all.emplace_back(std::move(tween)).get();
    if (added->targetKey) {
        RunningTween*& current = Instance().byTarget[added->targetKey];
        if (current) current->OnReplaced();
        current = added;
    }
    return Tween(added);
}

void Tweens::Step() {
    size_t oldCount = all.size();
    for (size_t i = 0; i < all.size(); ++i) all[i]->Step(i >= oldCount); // Tweens that a step begins are appended to the list.
    std::erase_if(all, [this](auto& tween) {
        if (!tween->over) return false;
        auto current = byTarget.find(tween->targetKey);
        // After a replacement the key belongs to the newer tween, whose entry must survive the
        // removal of the old one.
        if (current != byTarget.end() && current->second == tween.get()) byTarget.erase(current);
        return true;
    });
}

void Tweens::StopAll(Handle owner) {
    for (auto& tween : all) {
        auto* component = dynamic_cast<Component*>(tween->owner.Get());
        // A widget's tweens count as its object's. Those of other components are stopped through
        // their own handle.
        bool isOfWidget = component && component->AsWidget() && component->ObjectRef() == owner;
        if (tween->owner == owner || isOfWidget) tween->over = true;
    }
}

namespace {
// Passes the numbers from one value to another to a handler of a component or a manager.
struct NumberTween : RunningTween {
    NumberTween(Host* owner, double from, double to, double seconds, Ease ease, Handler step)
        : RunningTween(owner, seconds, ease), from(from), to(to), step(step) {}

    void Apply(double eased) override {
        // The sum can miss the target by rounding: from 1e16 to 1 it would end at 0.
        double value = eased == 1 ? to : from + (to - from) * eased;
        static_cast<Host&>(*owner).RunWhileAlive(step(&value));
    }

    double from, to;
    Handler step;
};
} // namespace

Tween Tween::Begin(Host* owner, double from, double to, double seconds, Ease ease, Handler step) {
    return Tweens::Add(std::make_unique<NumberTween>(owner, from, to, seconds, ease, step));
}

Tween::Tween(RunningTween* running) : running(running) {}

Tween& Tween::After(double seconds) {
    if (running) running->elapsed -= seconds;
    return *this;
}

Tween& Tween::Repeat(int times, Loop loop) {
    if (running) {
        running->times = times;
        running->loop = loop;
    }
    return *this;
}

Tween& Tween::InRealTime() {
    if (running) {
        running->usesRealTime = true;
        // The last time was taken from the game's clock. Kept, it would add the difference between
        // the two clocks to the first step.
        running->lastTime = Time::Real();
    }
    return *this;
}

Tween& Tween::SetHandlers(Handler onProgress, Handler onEnd) {
    if (running && onProgress) running->onProgress = onProgress;
    if (running && onEnd) running->onEnd = onEnd;
    return *this;
}

void Tween::Stop() const {
    if (running) running->over = true;
}

void Tween::Finish() const {
    if (running) running->Finish();
}

void Tween::Pause(bool paused) const {
    if (running) running->paused = paused;
}

bool Tween::IsPlaying() const { return running && running->IsPlaying(); }

void Tween::StopAll(Handle owner) { Tweens::Instance().StopAll(owner); }

Tween::Wait::Wait(const Tween& tween) {
    // For a tween that has already ended no signal is set, so the coroutine goes on without
    // suspending.
    if (tween.IsPlaying()) {
        running = tween.running;
        signal = &running->ended;
    }
}

Tween::Wait::~Wait() {
    if (IsLinked() && running) running->over = true; // Its only waiter has gone.
}

} // namespace engine
