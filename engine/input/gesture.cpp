/*
 * Follows one finger through Begin, Move, Rest and End, and decides on the way who gets it. Begin
 * finds the topmost object and the taker of a tap, and GoOver presses or releases the taker's
 * control as the finger slides on and off. Past the threshold, BeginDrag offers the drag to the
 * control, then to a watcher and the scroll views. End releases before it taps. The last tap
 * outlives its gesture in a singleton, by which the next touch can tell a stray second tap.
 */
#include "engine/input/gesture.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/input/wheel_watcher.h"
#include "engine/ui/control.h"
#include "engine/ui/list_view.h"
#include <algorithm>

namespace engine {

DESCRIBE(WheelWatcher, Component);

constexpr float DragThreshold = 24; // This is in canvas units. A shorter way is a trembling finger.
constexpr float GlideSpeed = 100; // This is in canvas units a second.
constexpr float WheelNotch = 180; // This is in canvas units.
constexpr double TrailSeconds = 0.1;
constexpr double DoubleTapSeconds = 0.25;
constexpr float DoubleTapReach = 60; // This is in canvas units.

namespace {

struct LastTap : Singleton<LastTap> {
    Ref<Object> top, taker;
    Vec2 place;
    // It starts a whole interval back, so that a touch at time 0 is no second tap.
    double time = -DoubleTapSeconds;
};

} // namespace

static Ref<Object> TopAt(Vec2 place) {
    std::vector<Ref<Object>> hits = Input::HitsAt(place);
    return hits.empty() ? nullptr : hits.front();
}

static Ref<Object> Above(const Object& object) { return object.IsRoot() ? nullptr : &object.Parent(); }

// Climbs to the first enabled events of which one of those given is watched. The climb includes
// the last object and ends there. If that is null, it goes on to the root.
Ref<PointerEvents> Gesture::Nearest(Ref<Object> from, std::initializer_list<Told> any, Ref<Object> last) {
    for (; from; from = Above(*from)) {
        Ref<PointerEvents> events = from->Get<PointerEvents>();
        for (Told event : any)
            if (events && events->IsEnabled() && ((*events).*event).IsWatched()) return events;
        if (from == last) break;
    }
    return {};
}

// A disabled control lets the tap through to its ancestors. One that is enabled but not usable
// still takes it, and Tap then leaves it out.
Ref<Object> Gesture::TakerOf(Ref<Object> from) {
    for (; from; from = Above(*from)) {
        Ref<Control> control = from->Get<Control>();
        Ref<TapWatcher> watcher = from->Get<TapWatcher>();
        if ((control && control->IsEnabled()) || (watcher && watcher->IsEnabled())) return from;
    }
    return {};
}

Gesture::Gesture(int finger, Vec2 place)
    : touch{.finger = finger, .place = place, .began = place}, since(Time::Real()), trail{{since, place}} {}

void Gesture::RaiseEvent(const Ref<PointerEvents>& events, Told event) {
    touch.seconds = Time::Real() - since;
    if (events) ((*events).*event)(touch);
}

// Returns whether a view around this object was still moving. One that has all but stopped does not count.
static bool StopGlidingViews(Ref<Object> from) {
    bool wasGliding = false;
    for (; from; from = Above(*from)) {
        Ref<ScrollView> view = from->Get<ScrollView>();
        if (!view || view->GetVelocity().Length() < GlideSpeed) continue;
        view->Stop();
        wasGliding = true;
    }
    return wasGliding;
}

// The wheel drags the nearest view along its axis, so that its listeners hear the same as for a finger.
// A snapping list would spring back from so short a drag, so it moves on by one row.
void Gesture::Wheel(Vec2 place, float notches) {
    const float distance = notches * WheelNotch;
    for (Ref<Object> at = TopAt(place); at; at = Above(*at)) {
        if (Ref<WheelWatcher> watcher = at->Get<WheelWatcher>()) return watcher->Rolled(notches);
        Ref<ScrollView> view = at->Get<ScrollView>();
        if (!view) continue;
        // As y grows upward, one positive notch drags a view that has y set by (0, -180), which is
        // down, and another view by (180, 0).
        Vec2 drag = view->y ? Vec2{0, -distance} : Vec2{distance, 0};
        if (!view->Takes(drag)) continue;
        Ref<ListView> list = at->Get<ListView>();
        const bool snaps = list && list->snaps;
        view->Drag(snaps ? Vec2() : drag);
        // The size of the roll does not matter: three negative notches at row 4 lead to row 5. At
        // row 0, a positive roll stays there.
        if (snaps) list->SnapTo(std::max(0, list->Nearest + (notches < 0 ? 1 : -1)));
        return view->EndDrag({});
    }
}

bool Gesture::IsStraySecondTap(Vec2 place) {
    const LastTap& last = LastTap::Instance();
    bool isDoubleTap = Time::Real() - last.time < DoubleTapSeconds && (place - last.place).Length() <= DoubleTapReach;
    if (!isDoubleTap || !last.top) return false;
    std::vector<Ref<Object>> hits = Input::HitsAt(place);
    // The first tap's object must still lie under the finger while another taker has come on top,
    // as when a button has opened a popup over itself. A second tap on the same button has the
    // same taker and counts. With no hits the count is 0, so front() is not reached.
    return std::ranges::count(hits, last.top) > 0 && !(TakerOf(hits.front()) == last.taker);
}

void Gesture::Begin() {
    top = TopAt(touch.place);
    tapsNothing = StopGlidingViews(top) || IsStraySecondTap(touch.place);
    // The taker stays null, so nothing is pressed, but the top is known and the finger can still
    // drag a view.
    if (tapsNothing) return;
    taker = TakerOf(top);
    if (taker) control = taker->Get<Control>();
    watched = Nearest(top, {&PointerEvents::Down, &PointerEvents::Up, &PointerEvents::Clicked});
    GoOver(top);
    RaiseEvent(watched, &PointerEvents::Down);
}

void Gesture::Move(Vec2 place) {
    if (place == touch.place) return;
    touch.moved = place - touch.place;
    touch.place = place;
    // This sample is as new as the clock, so the loop below stops before it empties the trail.
    trail.push_back({Time::Real(), place});
    while (trail.front().time < Time::Real() - 2 * TrailSeconds) trail.pop_front();
    Vec2 by = touch.moved, all = place - touch.began;
    // The straight distance from the start counts, so trembling does not add up. At 30 units, the
    // first drag passes on 30 * (1 - 24 / 30) = 6.
    if (!dragging && all.Length() >= DragThreshold) {
        BeginDrag();
        by = all * (1 - DragThreshold / all.Length()); // The threshold is left out, so that nothing jumps.
    }
    // Once the control has the drag, sliding off does not release it.
    if (!ownDrag && !view) GoOver(TopAt(place));
    if (!dragging) return;
    if (ownDrag && control) control->OnDrag(place);
    RaiseEvent(draggable, &PointerEvents::Dragged);
    // This is asked after the event, as a listener may have just set it. It also covers a watcher
    // outside the view, which the climb in BeginDrag does not reach.
    if (view && draggable && draggable->dragsAlone) {
        view->EndDrag({});
        view = {};
    }
    if (view) view->Drag(by);
}

// The control may want it, then whoever watches drags, then the nearest list that moves this way.
void Gesture::BeginDrag() {
    dragging = true;
    if (control && onControl && control->OnDrag(touch.place)) {
        ownDrag = true;
        return;
    }
    draggable = Nearest(top, {&PointerEvents::DragBegan, &PointerEvents::Dragged, &PointerEvents::DragEnded});
    RaiseEvent(draggable, &PointerEvents::DragBegan);
    // A watcher on the taker itself leaves the press alone, so that the taker can still be tapped
    // after a short drag.
    if (draggable && !(taker == Ref(&draggable->GetObject()))) {
        LeaveControl();
        taker = {};
    }
    for (Ref<Object> at = top; at && !view; at = Above(*at)) {
        Ref<PointerEvents> events = at->Get<PointerEvents>();
        // Such a watcher shields the views around it, and one on its own object.
        if (events && events->dragsAlone) return;
        Ref<ScrollView> found = at->Get<ScrollView>();
        if (found && found->Takes(touch.place - touch.began)) view = found;
    }
    if (view) {
        LeaveControl();
        taker = {};
    }
}

void Gesture::GoOver(Ref<Object> now) {
    Ref<PointerEvents> next = Nearest(now, {&PointerEvents::Entered, &PointerEvents::Left});
    if (!(next == over)) {
        RaiseEvent(over, &PointerEvents::Left);
        over = next;
        RaiseEvent(over, &PointerEvents::Entered);
    }
    // Only the first taker can be pressed. Sliding onto another button does nothing, and sliding
    // back presses the first again.
    bool on = taker && TakerOf(now) == taker;
    if (on == onControl) return;
    if (!on) return LeaveControl();
    onControl = true;
    if (control) control->OnPress(touch.place);
}

void Gesture::LeaveControl() {
    if (onControl && control) control->OnRelease();
    // Nothing sets isSteady again, so a finger that returns presses the control but no longer
    // holds it.
    onControl = isSteady = false;
}

void Gesture::Rest() {
    // Move returns early for a finger that stays, so the last step would otherwise be reported
    // again.
    touch.moved = {};
    if (control && onControl && !control->IsUsable()) LeaveControl();
    if (control && onControl && isSteady) control->OnRest(Time::Real() - since);
}

void Gesture::End(bool cancelled) {
    Ref<Object> now = TopAt(touch.place);
    bool isTap = !cancelled && !tapsNothing && !ownDrag && !view && TakerOf(now) == taker;
    if (view) view->EndDrag(cancelled ? Vec2() : Speed());
    RaiseEvent(watched, &PointerEvents::Up);
    LeaveControl();
    if (isTap) Tap(now);
    if (dragging) RaiseEvent(draggable, &PointerEvents::DragEnded);
    RaiseEvent(over, &PointerEvents::Left);
}

void Gesture::Tap(Ref<Object> now) {
    LastTap& last = LastTap::Instance();
    // This is noted before any listener runs, so it holds even if one throws.
    last.top = top;
    last.taker = taker;
    last.place = touch.place;
    last.time = Time::Real();
    Ref<PointerEvents> clicked = Nearest(top, {&PointerEvents::Clicked}, taker); // Objects above the taker get no tap.
    // A finger that slides from one watcher to another within the same taker clicks neither.
    if (!(Nearest(now, {&PointerEvents::Clicked}, taker) == clicked)) clicked = {};
    if (control && !control->IsUsable()) control = {};
    // A tap on anything but a usable control passes null here, which takes the focus away.
    Input::Focus(control);
    if (control) control->OnTap();
    if (Ref<TapWatcher> watcher = taker ? taker->Get<TapWatcher>() : nullptr) watcher->Tapped(touch.finger);
    RaiseEvent(clicked, &PointerEvents::Clicked);
}

// Measures at least the last TrailSeconds, so that a long frame within a flick does not count as a rest.
Vec2 Gesture::Speed() const {
    const double now = Time::Real();
    auto isBeforeThat = [now](const Sample& sample) { return sample.time <= now - TrailSeconds + 1e-6; };
    // Finds the newest sample that is at least 0.1 seconds old. With samples at 0, 0.05 and 0.12
    // and the time at 0.2, it is the one at 0.05, so 30 units since then make 30 / 0.15 = 200 a
    // second. A shorter touch is measured from its first sample.
    const auto last = std::find_if(trail.rbegin(), trail.rend(), isBeforeThat);
    const Sample& from = last == trail.rend() ? trail.front() : *last;
    // A finger that comes and goes at the same time has no speed, which avoids a division by zero.
    return now > from.time ? (touch.place - from.place) * float(1 / (now - from.time)) : Vec2();
}

} // namespace engine
