/*
 * Plays a tween along a time line that covers the delay and all repetitions. An inner linear tween
 * moves only the time, and JumpTo turns each time into an eased progress and applies it through
 * the binding. The time reached is kept, so playing can stop and go on from there in either
 * direction.
 */
#include "engine/anim/stored_tween.h"
#include "engine/core/describe.h"
#include "engine/tween/tweens.h"
#include <cmath>

namespace engine {

DESCRIBE(StoredTween, Component, FIELD(id), FIELD(target), FIELD(kind), FIELD(from), FIELD(to), FIELD(duration), FIELD(delay), FIELD(ease),
         FIELD(times), FIELD(loop), FIELD(endAction), FIELD(whenShown), FIELD(realTime), METHOD(Restart), METHOD(Forwards),
         METHOD(Backwards), METHOD(Rewind), METHOD(Pause), METHOD(Complete), METHOD(Kill));

std::vector<Ref<StoredTween>> StoredTween::On(const Object& object, std::string_view id, bool childrenToo) {
    std::vector<Ref<StoredTween>> all = object.AllInChildren<StoredTween>(true);
    std::erase_if(all, [&](Ref<StoredTween> candidate) {
        // The object's own tweens count even while it is inactive; those below it must be active.
        bool isOwn = &candidate->GetObject() == &object, isShownBelow = childrenToo && candidate->GetObject().IsActive();
        bool hasId = id.empty() || candidate->id == id;
        bool isWanted = !candidate->killed && hasId && (isOwn || isShownBelow);
        return !isWanted;
    });
    return all;
}

std::vector<Ref<StoredTween>> StoredTween::AimedAt(Object& object, std::string_view id) {
    std::vector<Ref<StoredTween>> all = object.Top().AllInChildren<StoredTween>(true);
    std::erase_if(all, [&](Ref<StoredTween> candidate) {
        Object* target = candidate->target ? candidate->target.Get() : &candidate->GetObject();
        bool hasId = id.empty() || candidate->id == id;
        bool isWanted = !candidate->killed && hasId && target == &object;
        return !isWanted;
    });
    return all;
}

void StoredTween::OnEnable() {
    if (whenShown) Restart();
}

void StoredTween::OnDisable() {
    if (whenShown) tween.Stop();
}

double StoredTween::Length() const {
    constexpr double Endless = 1e9;
    return times < 0 ? Endless : delay + double(duration) * times;
}

void StoredTween::JumpTo(double second) {
    time = second;
    if (!binding) {
        binding.emplace(target ? *target : GetObject(), kind);
        binding->Capture();
    }
    // Throughout the delay the progress stays 0, so the object already shows the start of the
    // tween.
    double progress = second > delay ? ProgressAt(second - delay, duration, times, loop) : 0;
    binding->Apply(from, to, Eased(ease, float(progress)));
}

void StoredTween::PlayTo(double second) {
    tween.Stop();
    if (killed) return;
    // The duration equals the distance, so the time runs at its natural pace both ways: from 2
    // back to 0.5 takes 1.5 seconds.
    tween = Tween::Of(this, time, second, std::abs(second - time), &Self::JumpTo, Ease::Linear);
    if (realTime) tween.InRealTime();
}

void StoredTween::RunEndAction() {
    if (!endAction.empty()) CallMethod(GetObject(), endAction);
}

void StoredTween::Restart() {
    Rewind();
    Forwards();
}

void StoredTween::Forwards() {
    PlayTo(Length());
    tween.AtEnd(this, &Self::RunEndAction);
}

// Unlike Forwards, this sets no end action.
void StoredTween::Backwards() { PlayTo(0); }

void StoredTween::Rewind() {
    Pause();
    // Must come before JumpTo, which applies the keys on top of the captured value and captures by
    // itself only when it creates the binding.
    if (binding) binding->Capture();
    JumpTo(0);
}

void StoredTween::Pause() { tween.Stop(); }

void StoredTween::Complete() {
    Pause();
    JumpTo(Length());
}

void StoredTween::Kill() {
    Pause();
    killed = true;
}

// Checks once a frame, so a pause ends the wait too.
Async<> StoredTween::End() {
    while (IsPlaying()) co_await NextFrame();
}

} // namespace engine
