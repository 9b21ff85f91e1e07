#include "engine/ui/scroll_view.h"
#include "engine/core/describe.h"
#include <cmath>

namespace engine {

DESCRIBE(ScrollView, Widget, FIELD(content), FIELD(x), FIELD(y), FIELD(inertia), FIELD(clamped), FIELD(deceleration), FIELD(scrollable));

constexpr float EndStrength = 20; // The stiffness of the spring that pulls the content back to its end.
constexpr float EndResistance = 0.55f;

void Spring(float& away, float& speed, float seconds, float strength) {
    float push = speed + strength * away, left = std::exp(-strength * seconds);
    away = (away + push * seconds) * left;
    speed = (speed - strength * push * seconds) * left;
}

void ScrollView::OnWake() {
    GetObject().GetOrAdd<Clip>();
    if (!content) content = GetObject().Find("Content");
    if (!content) content = GetObject().Child(0);
    if (!content) return;
    Vec2 size = content->GetSize();
    Placement p = content->GetPlacement(); // The content grows away from its start.
    if (x) {
        p.anchorMin.x = p.anchorMax.x = p.pivot.x = 0;
        p.size.x = size.x;
    }
    if (y) {
        p.anchorMin.y = p.anchorMax.y = p.pivot.y = 1;
        p.size.y = size.y;
    }
    content->Place(p);
    Moved();
}

void ScrollView::Moved() {
    if (!content) return;
    Vec3 position = content->GetPlacement().position;
    if (x) position.x = -offset.x;
    if (y) position.y = offset.y;
    content->SetPosition(position);
}

Vec2 ScrollView::ContentSize() const { return content ? content->GetSize() : Vec2(); }

Vec2 ScrollView::Range() const {
    Vec2 room = ContentSize() - GetObject().GetSize();
    return {x ? std::fmax(0.f, room.x) : 0, y ? std::fmax(0.f, room.y) : 0};
}

Vec2 ScrollView::Overscroll() const {
    Vec2 range = Range();
    return {offset.x - Clamp(offset.x, 0, range.x), offset.y - Clamp(offset.y, 0, range.y)};
}

void ScrollView::OnResize() {
    if (!dragged && IsAwake()) Go(offset - Overscroll());
}

void ScrollView::Go(Vec2 to) {
    if (to == offset) return;
    offset = to;
    Moved();
    Scrolled(offset);
}

void ScrollView::Stop() {
    sliding.Stop();
    velocity = {};
}

void ScrollView::SetOffset(Vec2 to) {
    Stop();
    Vec2 range = Range();
    finger = {Clamp(to.x, 0, range.x), Clamp(to.y, 0, range.y)};
    Go(finger);
}

Vec2 ScrollView::GetPart() const {
    Vec2 range = Range();
    return {Clamp(DivideOrZero(offset.x, range.x), 0, 1), Clamp(DivideOrZero(offset.y, range.y), 0, 1)};
}

void ScrollView::SetPart(Vec2 part) {
    for (int round = 0; round < 4; ++round) SetOffset(part * Range()); // A list measures rows on the way, which changes its range.
}

Tween ScrollView::ScrollTo(Vec2 to, float seconds, Ease ease) {
    Stop();
    sliding = Tween::Of(this, 0, 1, seconds, [this, from = offset, to](double part) { Go(from + (to - from) * float(part)); }, ease);
    return sliding.InRealTime();
}

// Fingers.
bool ScrollView::Takes(Vec2 drag) const {
    if (!scrollable || dragged || !IsEnabled()) return false;
    float across = std::fabs(drag.x), along = std::fabs(drag.y);
    return (x || across <= along) && (y || along <= across) && (x || y);
}

// Returns the offset for a finger position. The farther it is past an end, the harder the content is to pull.
static float OffsetAt(float finger, float end, float frame, bool clamped) {
    float at = Clamp(finger, 0, end), over = std::fabs(finger - at);
    if (clamped || over == 0 || frame <= 0) return at;
    return at + std::copysign(frame * (1 - 1 / (over * EndResistance / frame + 1)), finger - at);
}

// Returns the finger position for which OffsetAt gives this offset.
static float FingerAt(float offset, float end, float frame) {
    float at = Clamp(offset, 0, end), over = std::fabs(offset - at);
    if (over == 0 || over >= frame) return offset;
    return at + std::copysign(frame / EndResistance * (1 / (1 - over / frame) - 1), offset - at);
}

void ScrollView::Drag(Vec2 by) {
    Vec2 range = Range(), frame = GetObject().GetSize();
    if (!dragged) {
        Stop();
        dragged = true;
        finger = {FingerAt(offset.x, range.x, frame.x), FingerAt(offset.y, range.y, frame.y)};
        Grabbed();
        DragBegan(1);
    }
    Affine space = GetObject().ToWorld();
    space.tx = space.ty = 0;
    by = space.Inverse() * by;
    finger = finger + Vec2{x ? -by.x : 0, y ? by.y : 0};
    Go({OffsetAt(finger.x, range.x, frame.x, clamped), OffsetAt(finger.y, range.y, frame.y, clamped)});
}

void ScrollView::EndDrag(Vec2 speed) {
    if (!dragged) return;
    dragged = false;
    if (inertia) velocity = {x ? -speed.x : 0, y ? speed.y : 0};
    DragEnded(1);
    Released();
}

void ScrollView::OnDisable() { EndDrag({}); }

void ScrollView::OnFrame() {
    if (dragged || sliding.IsPlaying()) return;
    if (velocity == Vec2() && Overscroll() == Vec2()) return;
    Vec2 range = Range(), to = offset;
    Glide(to.x, velocity.x, range.x, Time::RealFrame());
    Glide(to.y, velocity.y, range.y, Time::RealFrame());
    Go(to);
}

void ScrollView::Glide(float& at, float& speed, float end, float seconds) const {
    float edge = Clamp(at, 0, end), over = at - edge;
    if (over != 0) {
        Spring(over, speed, seconds, EndStrength);
        if (std::fabs(over) < 0.5f && std::fabs(speed) < 10) over = speed = 0;
        at = edge + over;
    } else if (speed != 0) {
        float left = std::pow(deceleration, seconds);
        at += speed * (left - 1) / std::log(deceleration);
        speed *= left;
        if (std::fabs(speed) < 5) speed = 0;
    }
    if (clamped && at != Clamp(at, 0, end)) {
        at = Clamp(at, 0, end);
        speed = 0;
    }
}

} // namespace engine
