#include "engine/anim/stored_tween.h"
#include "engine/anim/tweens.h"
#include "engine/core/describe.h"
#include <cmath>

namespace engine {

DESCRIBE(StoredTween, Component, FIELD(id), FIELD(target), FIELD(kind), FIELD(from), FIELD(to), FIELD(duration), FIELD(delay), FIELD(ease),
         FIELD(times), FIELD(loop), FIELD(endAction), FIELD(whenShown), FIELD(realTime), METHOD(Restart), METHOD(Forwards),
         METHOD(Backwards), METHOD(Rewind), METHOD(Pause), METHOD(Complete), METHOD(Kill));

std::vector<Ref<StoredTween>> StoredTween::On(const Object& object, std::string_view id, bool childrenToo) {
    std::vector<Ref<StoredTween>> all = object.AllInChildren<StoredTween>(true);
    std::erase_if(all, [&](Ref<StoredTween> tween) {
        const bool isOwn = &tween->GetObject() == &object, isShownBelow = childrenToo && tween->GetObject().IsActive();
        const bool hasId = id.empty() || tween->id == id;
        const bool isWanted = !tween->killed && hasId && (isOwn || isShownBelow);
        return !isWanted;
    });
    return all;
}

std::vector<Ref<StoredTween>> StoredTween::AimedAt(Object& object, std::string_view id) {
    std::vector<Ref<StoredTween>> all = object.Top().AllInChildren<StoredTween>(true);
    std::erase_if(all, [&](Ref<StoredTween> tween) {
        Object* target = tween->target ? tween->target.Get() : &tween->GetObject();
        const bool hasId = id.empty() || tween->id == id;
        const bool isWanted = !tween->killed && hasId && target == &object;
        return !isWanted;
    });
    return all;
}

void StoredTween::OnEnable() {
    if (whenShown) Restart();
}

void StoredTween::OnDisable() {
    if (whenShown) running.Stop();
}

double StoredTween::Length() const {
    constexpr double endless = 1e9;
    return times < 0 ? endless : delay + double(duration) * times;
}

void StoredTween::JumpTo(double second) {
    time = second;
    if (!joint) {
        joint.emplace(target ? *target : GetObject(), kind);
        joint->Take();
    }
    double part = second > delay ? PartOf(second - delay, duration, times, loop) : 0;
    joint->Show(from, to, Eased(ease, float(part)));
}

void StoredTween::GoTo(double second) {
    running.Stop();
    if (killed) return;
    running = Tween::Of(this, time, second, std::abs(second - time), &StoredTween::JumpTo, Ease::Linear);
    if (realTime) running.InRealTime();
}

void StoredTween::Arrived() {
    if (!endAction.empty()) CallMethod(GetObject(), endAction);
}

void StoredTween::Restart() {
    Rewind();
    Forwards();
}

void StoredTween::Forwards() {
    GoTo(Length());
    running.AtEnd(this, &StoredTween::Arrived);
}

void StoredTween::Backwards() { GoTo(0); }

void StoredTween::Rewind() {
    Pause();
    if (joint) joint->Take();
    JumpTo(0);
}

void StoredTween::Pause() { running.Stop(); }

void StoredTween::Complete() {
    Pause();
    JumpTo(Length());
}

void StoredTween::Kill() {
    Pause();
    killed = true;
}

Async<> StoredTween::End() {
    while (IsPlaying()) co_await NextFrame();
}

} // namespace engine
