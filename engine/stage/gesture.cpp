#include "engine/stage/gesture.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/input/wheel_watcher.h"
#include "engine/ui/control.h"
#include "engine/ui/list_view.h"
#include <algorithm>

namespace engine {

// Distances are in canvas units. A shorter way than the drag threshold is a trembling finger.
constexpr float DragThreshold = 24;
constexpr float DoubleTapReach = 60;
constexpr float DistancePerWheelNotch = 180;
// A slower view counts as standing still. The speed is in canvas units a second.
constexpr float MinGlideSpeed = 100;
constexpr double DoubleTapSeconds = 0.25;
// The velocity of a released finger is measured over this time.
constexpr double VelocitySeconds = 0.1;

namespace {

struct LastTap : Singleton<LastTap> {
    Ref<Object> tapTarget;
    bool hadTapTarget = false;
    Vec2 position;
    double time = -DoubleTapSeconds;
};

} // namespace

static Ref<Object> TopmostObjectAt(Vec2 position) {
    std::vector<Ref<Object>> hits = Input::HitsAt(position);
    return hits.empty() ? nullptr : hits.front();
}

static Ref<Object> ParentOf(const Object& object) { return object.IsRoot() ? nullptr : &object.Parent(); }

Ref<PointerEvents> Gesture::FindListener(Ref<Object> from, std::initializer_list<TouchEvent> events, Ref<Object> last) {
    for (; from; from = ParentOf(*from)) {
        Ref<PointerEvents> listener = from->Get<PointerEvents>();
        for (TouchEvent event : events)
            if (listener && listener->IsEnabled() && ((*listener).*event).IsWatched()) return listener;
        if (from == last) break;
    }
    return {};
}

Ref<Object> Gesture::FindTapTarget(Ref<Object> from) {
    for (; from; from = ParentOf(*from)) {
        Ref<Control> control = from->Get<Control>();
        Ref<TapWatcher> watcher = from->Get<TapWatcher>();
        if ((control && control->IsEnabled()) || (watcher && watcher->IsEnabled())) return from;
    }
    return {};
}

Gesture::Gesture(int finger, Vec2 position)
    : touch{.finger = finger, .position = position, .startPosition = position}, startTime(Time::Real()), trail{{startTime, position}} {}

void Gesture::RaiseEvent(const Ref<PointerEvents>& listener, TouchEvent event) {
    touch.seconds = Time::Real() - startTime;
    if (listener) ((*listener).*event)(touch);
}

// Returns whether a view around this object was still moving. One that has all but stopped does not count.
static bool StopGlidingViews(Ref<Object> from) {
    bool wasGliding = false;
    for (; from; from = ParentOf(*from)) {
        Ref<ScrollView> view = from->Get<ScrollView>();
        if (!view || view->GetVelocity().Length() < MinGlideSpeed) continue;
        view->Stop();
        wasGliding = true;
    }
    return wasGliding;
}

// The wheel drags the nearest view along its axis, so that its listeners hear the same as for a finger.
// A snapping list would spring back from so short a drag, so it moves on by one row.
void Gesture::Wheel(Vec2 position, float notches) {
    float distance = notches * DistancePerWheelNotch;
    for (Ref<Object> at = TopmostObjectAt(position); at; at = ParentOf(*at)) {
        if (Ref<WheelWatcher> watcher = at->Get<WheelWatcher>()) return watcher->rolled(notches);
        Ref<ScrollView> view = at->Get<ScrollView>();
        if (!view) continue;
        Vec2 drag = view->y ? Vec2{0, -distance} : Vec2{distance, 0};
        if (!view->ScrollsAlong(drag)) continue;
        Ref<ListView> list = at->Get<ListView>();
        bool snaps = list && list->snaps;
        view->Drag(snaps ? Vec2() : drag);
        if (snaps) list->SnapTo(std::max(0, list->nearest + (notches < 0 ? 1 : -1)));
        return view->EndDrag({});
    }
}

bool Gesture::IsStraySecondTap(Vec2 position) {
    const LastTap& last = LastTap::Instance();
    bool isDoubleTap = Time::Real() - last.time < DoubleTapSeconds && (position - last.position).Length() <= DoubleTapReach;
    if (!isDoubleTap) return false;
    if (last.hadTapTarget && !last.tapTarget) return true; // It has been destroyed.
    auto hasOther = [&last](Vec2 at) { return !(FindTapTarget(TopmostObjectAt(at)) == last.tapTarget); };
    return hasOther(last.position) && hasOther(position);
}

void Gesture::Begin() {
    topmost = TopmostObjectAt(touch.position);
    isTapSuppressed = StopGlidingViews(topmost) || IsStraySecondTap(touch.position);
    if (isTapSuppressed) return;
    tapTarget = FindTapTarget(topmost);
    if (tapTarget) control = tapTarget->Get<Control>();
    pressListener = FindListener(topmost, {&PointerEvents::down, &PointerEvents::up, &PointerEvents::clicked});
    UpdateHover(topmost);
    RaiseEvent(pressListener, &PointerEvents::down);
}

void Gesture::Move(Vec2 position) {
    if (position == touch.position) return;
    touch.moved = position - touch.position;
    touch.position = position;
    trail.push_back({Time::Real(), position});
    while (trail.front().time < Time::Real() - 2 * VelocitySeconds) trail.pop_front();

    Vec2 movement = touch.moved;
    Vec2 sinceStart = position - touch.startPosition;
    if (!isDragging && sinceStart.Length() >= DragThreshold) {
        BeginDrag();
        movement = sinceStart * (1 - DragThreshold / sinceStart.Length()); // The threshold is left out, so that nothing jumps.
    }
    if (!isControlDragged && !scrolledView) UpdateHover(TopmostObjectAt(position));
    if (isDragging) Drag(movement);
}

// The control may claim the drag. Otherwise it goes to whoever watches drags, and to the nearest list that moves this way.
void Gesture::BeginDrag() {
    isDragging = true;
    if (control && isOverTapTarget && control->OnDrag(touch.position)) {
        isControlDragged = true;
        return;
    }
    dragListener = FindListener(topmost, {&PointerEvents::dragBegan, &PointerEvents::dragged, &PointerEvents::dragEnded});
    RaiseEvent(dragListener, &PointerEvents::dragBegan);
    if (dragListener && tapTarget != dragListener->ObjectRef()) {
        ReleaseControl();
        tapTarget = {};
    }
    for (Ref<Object> at = topmost; at && !scrolledView; at = ParentOf(*at)) {
        Ref<PointerEvents> events = at->Get<PointerEvents>();
        if (events && events->dragsAlone) return;
        Ref<ScrollView> view = at->Get<ScrollView>();
        if (view && view->ScrollsAlong(touch.position - touch.startPosition)) scrolledView = view;
    }
    if (scrolledView) {
        ReleaseControl();
        tapTarget = {};
    }
}

void Gesture::Drag(Vec2 movement) {
    if (isControlDragged && control) control->OnDrag(touch.position);
    RaiseEvent(dragListener, &PointerEvents::dragged);
    if (!scrolledView) return;
    if (dragListener && dragListener->dragsAlone) {
        scrolledView->EndDrag({});
        scrolledView = {};
        return;
    }
    scrolledView->Drag(movement);
}

// Raises Entered and Left, and presses or releases the control as the finger comes to it or leaves it.
void Gesture::UpdateHover(Ref<Object> topmostNow) {
    Ref<PointerEvents> listener = FindListener(topmostNow, {&PointerEvents::entered, &PointerEvents::left});
    if (!(listener == hoverListener)) {
        RaiseEvent(hoverListener, &PointerEvents::left);
        hoverListener = listener;
        RaiseEvent(hoverListener, &PointerEvents::entered);
    }
    bool isOver = tapTarget && FindTapTarget(topmostNow) == tapTarget;
    if (isOver == isOverTapTarget) return;
    if (!isOver) return ReleaseControl();
    isOverTapTarget = true;
    if (control) control->OnPress(touch.position);
}

void Gesture::ReleaseControl() {
    if (isOverTapTarget && control) control->OnRelease();
    isOverTapTarget = false;
    neverLeftTapTarget = false;
}

void Gesture::Update() {
    touch.moved = {};
    if (!control || !isOverTapTarget) return;
    if (!control->IsUsable()) ReleaseControl();
    else if (neverLeftTapTarget) control->UpdateHold(Time::Real() - startTime);
}

void Gesture::End(bool isCancelled) {
    Ref<Object> topmostNow = TopmostObjectAt(touch.position);
    bool isDrag = isControlDragged || scrolledView;
    bool isTap = !isCancelled && !isTapSuppressed && !isDrag && FindTapTarget(topmostNow) == tapTarget;
    if (scrolledView) scrolledView->EndDrag(isCancelled ? Vec2() : ReleaseVelocity());
    RaiseEvent(pressListener, &PointerEvents::up);
    ReleaseControl();
    if (isTap) Tap(topmostNow);
    if (isDragging) RaiseEvent(dragListener, &PointerEvents::dragEnded);
    RaiseEvent(hoverListener, &PointerEvents::left);
}

void Gesture::Tap(Ref<Object> topmostNow) {
    LastTap& last = LastTap::Instance();
    last.tapTarget = tapTarget;
    last.hadTapTarget = bool(tapTarget);
    last.position = touch.position;
    last.time = Time::Real();

    // No ancestor of the tap target gets the tap, and a listener gets it only if the finger came down and lifted on it.
    Ref<PointerEvents> clickListener = FindListener(topmost, {&PointerEvents::clicked}, tapTarget);
    if (!(FindListener(topmostNow, {&PointerEvents::clicked}, tapTarget) == clickListener)) clickListener = {};
    if (control && !control->IsUsable()) control = {};
    Input::Focus(control);
    if (control) control->OnTap();
    if (Ref<TapWatcher> watcher = tapTarget ? tapTarget->Get<TapWatcher>() : nullptr) watcher->tapped(touch.finger);
    RaiseEvent(clickListener, &PointerEvents::clicked);
}

// Measures at least the last VelocitySeconds, so that a long frame within a flick does not count as a rest.
Vec2 Gesture::ReleaseVelocity() const {
    constexpr double RoundingError = 1e-6;
    double now = Time::Real();
    auto isOldEnough = [now](const Sample& sample) { return sample.time <= now - VelocitySeconds + RoundingError; };
    auto latest = std::find_if(trail.rbegin(), trail.rend(), isOldEnough);
    const Sample& from = latest == trail.rend() ? trail.front() : *latest;
    return now > from.time ? (touch.position - from.position) * float(1 / (now - from.time)) : Vec2();
}

} // namespace engine
