/*
 * Keeps the list of running tweens and advances them in each step. Tween is a thin handle: its
 * methods change the RunningTween's fields or mark it as over, and the list drops it when a step
 * next ends. A step adds the time since the last one to `elapsed`, PartOf turns that into a part
 * from 0 to 1, and Show applies it. The last step goes through Finish, which also runs the end
 * handler and raises Ended.
 */
#include "engine/anim/tween.h"
#include "engine/anim/tweens.h"
#include "engine/core/world.h"
#include "engine/ui/widget.h"
#include <cmath>

namespace engine {

NAMES(Loop, Restart, ToAndFro);

static bool IsOver(double elapsed, double seconds, int times) {
    // Finish passes infinity, which ends even an endless tween. A length of 0 counts as over,
    // which also keeps PartOf from dividing by it.
    return std::isinf(elapsed) || seconds <= 0 || (times >= 0 && elapsed >= times * seconds - 1e-6);
}

double PartOf(double elapsed, double seconds, int times, Loop loop) {
    if (IsOver(elapsed, seconds, times)) return loop == Loop::ToAndFro && times > 0 && times % 2 == 0 ? 0 : 1;
    double plays = elapsed / seconds, part = plays - std::floor(plays);
    // With plays of 2 seconds to and fro, 2.5 seconds are 1.25 plays. The second play runs back,
    // so the part is 1 - 0.25 = 0.75.
    return loop == Loop::ToAndFro && std::fmod(plays, 2) >= 1 ? 1 - part : part;
}

RunningTween::RunningTween(RefTarget* owner, double seconds, Ease ease) : owner(owner), seconds(seconds), clock(Time::Game()), ease(ease) {}

void RunningTween::Step(bool isNew) {
    if (over) return;
    double now = isReal ? Time::Real() : Time::Game();
    if (!paused) elapsed += now - clock;
    // This moves on during a pause too, so that the paused time is not added afterwards.
    clock = now;
    if (!owner) over = true;
    if (over || paused || elapsed < 0) return;
    if (!isNew && IsOver(elapsed, seconds, times)) return Finish();
    ApplyProgress(PartOf(elapsed, seconds, times, loop));
}

void RunningTween::ApplyProgress(double part) {
    try {
        Show(ease == Ease::Linear ? part : Eased(ease, float(part))); // A long way needs the precision of a double.
        float told = float(part);
        if (!over) progress.Run(&told);
    } catch (...) { // Without this, it would fail again in every frame.
        LogFailure(dynamic_cast<Host*>(owner.Get()));
        over = true;
    }
}

void RunningTween::Finish() {
    if (!IsPlaying()) return;
    float part = float(PartOf(INFINITY, seconds, times, loop));
    ApplyProgress(part);
    // Show or the progress handler may have stopped the tween or failed; then no end is told.
    if (over) return;
    // Set before the end handler runs, so that calling Finish from there does nothing.
    over = true;
    end.Run(&part);
    Ended(true);
}

void RunningTween::GiveWay() {
    if (returns && IsPlaying() && elapsed > 0) Show(Eased(ease, 1));
    over = true;
}

// The list. Tweens that a step begins join at its end.
Tween Tweens::Add(std::unique_ptr<RunningTween> tween) {
    RunningTween* added = Instance().all.emplace_back(std::move(tween)).get();
    if (added->place) {
        RunningTween*& there = Instance().places[added->place];
        if (there) there->GiveWay();
        there = added;
    }
    return Tween(added);
}

void Tweens::Step() {
    size_t old = all.size();
    // The size is read anew each time, since a step may add tweens. Removal waits until after the
    // loop, so the indices stay valid.
    for (size_t i = 0; i < all.size(); ++i) all[i]->Step(i >= old);
    std::erase_if(all, [this](auto& tween) {
        if (!tween->over) return false;
        auto place = places.find(tween->place);
        // A replaced tween has already lost its place to its successor, whose entry must stay.
        if (place != places.end() && place->second == tween.get()) places.erase(place);
        return true;
    });
}

void Tweens::StopAll(const RefTarget* owner) {
    for (auto& tween : all) {
        auto* widget = dynamic_cast<Widget*>(tween->owner.Get());
        if (tween->owner.Get() == owner || (widget && &widget->GetObject() == owner)) tween->over = true;
    }
}

// From one number to another, for a component or a manager.
namespace {
struct NumberTween : RunningTween {
    NumberTween(Host* owner, double from, double to, double seconds, Ease ease, Handler step)
        : RunningTween(owner, seconds, ease), from(from), to(to), step(step) {}

    void Show(double part) override {
        double value = part == 1 ? to : from + (to - from) * part;
        static_cast<Host&>(*owner).Run(step(&value));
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
    // A delay is a negative start, so calls add up: After(0.5) twice begins at -1.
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
        running->isReal = true;
        // Without this, the next step would add the difference between the two clocks to
        // `elapsed`.
        running->clock = Time::Real();
    }
    return *this;
}

Tween& Tween::Watch(Handler step, Handler end) {
    // An empty handler leaves the earlier one in place, so EachStep and AtEnd can be combined.
    if (running && step) running->progress = step;
    if (running && end) running->end = end;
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

void Tween::StopAll(const RefTarget* owner) { Tweens::Instance().StopAll(owner); }

Tween::Wait::Wait(const Tween& tween) {
    // For a tween that no longer plays, the signal stays unset, and the await goes on at once.
    if (tween.IsPlaying()) {
        running = tween.running;
        signal = &running->Ended;
    }
}

Tween::Wait::~Wait() {
    if (IsLinked() && running) running->over = true; // Its only waiter has gone.
}

} // namespace engine
