/*
 * Moves the content of a view by an offset that starts at the upper left corner and grows to the
 * right and downwards. Drags, tweens, SetOffset and the glide of each frame all pass their result
 * to ApplyOffset, which places the content and then tells the listeners. After a drag, OnFrame
 * lets the velocity run down and pulls the content back from beyond an end, but it waits while a
 * finger or a tween has control.
 */
#include "engine/ui/scroll_view.h"
#include "engine/core/describe.h"
#include <cmath>

namespace engine {

DESCRIBE(ScrollView, Widget, FIELD(content), FIELD(x), FIELD(y), FIELD(inertia), FIELD(clamped), FIELD(deceleration), FIELD(scrollable));

constexpr float EndStrength = 20; // The stiffness of the spring that pulls the content back to its end.
constexpr float EndResistance = 0.55f; // How far the content follows a finger beyond its end, as a fraction of the way at first.
// Movements below these limits, in canvas units and units a second, count as finished.
constexpr float SpringEndDistance = 0.5f, SpringEndSpeed = 10, GlideEndSpeed = 5;

// Solves a critically damped spring exactly, so the result does not depend on the frame rate. From
// rest at distance 100 with strength 20, 0.05 seconds leave a distance of about 74 and a speed of
// about -736.
void Spring(float& distance, float& speed, float seconds, float strength) {
    float push = speed + strength * distance;
    float decay = std::exp(-strength * seconds);
    distance = (distance + push * seconds) * decay;
    speed = (speed - strength * push * seconds) * decay;
}

void ScrollView::OnWake() {
    GetObject().GetOrAdd<Clip>();
    if (!content) content = GetObject().Find("Content");
    if (!content) content = GetObject().Child(0);
    if (!content) return;
    // The size is read before the anchors change and written back with them.
    Vec2 size = content->GetSize();
    Placement p = content->GetPlacement();
    if (x) { // Content that grows keeps its left and upper edges.
        p.anchorMin.x = p.anchorMax.x = p.pivot.x = 0;
        p.size.x = size.x;
    }
    if (y) {
        p.anchorMin.y = p.anchorMax.y = p.pivot.y = 1;
        p.size.y = size.y;
    }
    content->Place(p);
    OnOffsetChanged();
}

void ScrollView::OnOffsetChanged() {
    if (!content) return;
    Vec3 position = content->GetPlacement().position;
    if (x) position.x = -offset.x;
    if (y) position.y = offset.y;
    content->SetPosition(position);
}

Vec2 ScrollView::ContentSize() const { return content ? content->GetSize() : Vec2(); }

// Content of 1500 units in a view of 1000 can scroll by 500. Shorter content and a disabled axis
// give 0.
Vec2 ScrollView::MaxOffset() const {
    Vec2 hidden = ContentSize() - GetObject().GetSize();
    return {x ? std::fmax(0.f, hidden.x) : 0, y ? std::fmax(0.f, hidden.y) : 0};
}

// The sign tells the side: with an end of 500, offset 530 gives 30 and offset -20 gives -20.
Vec2 ScrollView::Overscroll() const {
    Vec2 end = MaxOffset();
    return {offset.x - Clamp(offset.x, 0, end.x), offset.y - Clamp(offset.y, 0, end.y)};
}

void ScrollView::OnResize() {
    // Returns into the new range at once, without the spring. A drag is left alone, because each
    // Drag reads the range anew.
    if (!dragged && IsAwake()) ApplyOffset(offset - Overscroll());
}

void ScrollView::ApplyOffset(Vec2 to) {
    if (to == offset) return;
    offset = to;
    OnOffsetChanged();
    scrolled(offset);
}

void ScrollView::Stop() {
    sliding.Stop();
    velocity = {};
}

void ScrollView::SetOffset(Vec2 to) {
    Stop();
    Vec2 end = MaxOffset();
    unclampedOffset = {Clamp(to.x, 0, end.x), Clamp(to.y, 0, end.y)};
    ApplyOffset(unclampedOffset);
}

Vec2 ScrollView::GetNormalizedOffset() const {
    Vec2 end = MaxOffset();
    // If nothing can scroll, the division gives 0. The clamping hides any overscroll.
    return {Clamp(DivideOrZero(offset.x, end.x), 0, 1), Clamp(DivideOrZero(offset.y, end.y), 0, 1)};
}

void ScrollView::SetNormalizedOffset(Vec2 fraction) {
    constexpr int Rounds = 4; // A list measures rows on the way, which changes its length.
    // The end is read anew in each round. If it grows from 5000 to 5200 on the way, the second
    // round for fraction 1 goes to 5200.
    for (int round = 0; round < Rounds; ++round) SetOffset(fraction * MaxOffset());
}

Tween ScrollView::ScrollTo(Vec2 to, float seconds, Ease ease) {
    Stop();
    // The target is not clamped. If it lies beyond an end, OnFrame brings the content back once
    // the tween has finished.
    auto scroll = [this, from = offset, to](double progress) { ApplyOffset(from + (to - from) * float(progress)); };
    sliding = Tween::Of(this, 0, 1, seconds, scroll, ease);
    return sliding.InRealTime();
}

bool ScrollView::ScrollsAlong(Vec2 drag) const {
    if (!scrollable || dragged || !IsEnabled()) return false;
    if (!x && !y) return false;
    float horizontal = std::fabs(drag.x), vertical = std::fabs(drag.y);
    // A view with one axis refuses a drag that runs mainly across it. If only y scrolls, {3, 10}
    // is accepted and {10, 3} is not; an exact diagonal is accepted.
    return (x || horizontal <= vertical) && (y || vertical <= horizontal);
}

// Returns the offset to show for the one that the finger asks for. The farther it is past an end, the harder the content is to pull.
static float ApplyResistance(float unclamped, float end, float viewport, bool clamped) {
    float nearest = Clamp(unclamped, 0, end);
    float excess = std::fabs(unclamped - nearest);
    if (clamped || excess == 0 || viewport <= 0) return nearest;
    // The overscroll approaches the viewport's length but does not reach it. In a viewport of
    // 1000, an excess of 100 shows as about 52, and 1000 as about 355.
    float overscroll = viewport * (1 - 1 / (excess * EndResistance / viewport + 1));
    return nearest + std::copysign(overscroll, unclamped - nearest);
}

// Returns the value for which ApplyResistance gives this offset.
static float RemoveResistance(float offset, float end, float viewport) {
    float nearest = Clamp(offset, 0, end);
    float overscroll = std::fabs(offset - nearest);
    // The resistance curve stays below one viewport, so a larger overscroll has no counterpart and
    // is returned as it is.
    if (overscroll == 0 || overscroll >= viewport) return offset;
    float excess = viewport / EndResistance * (1 / (1 - overscroll / viewport) - 1);
    return nearest + std::copysign(excess, offset - nearest);
}

void ScrollView::Drag(Vec2 movement) {
    Vec2 end = MaxOffset(), viewport = GetObject().GetSize();
    if (!dragged) {
        Stop();
        dragged = true;
        // The content may be caught while it springs back. Starting from the offset without
        // resistance keeps it from jumping at the first movement.
        unclampedOffset = {RemoveResistance(offset.x, end.x, viewport.x), RemoveResistance(offset.y, end.y, viewport.y)};
        OnDragBegan();
        dragBegan(1);
    }
    Affine toWorld = GetObject().ToWorld();
    toWorld.tx = toWorld.ty = 0; // A movement has a direction and a length, but no position.
    // In a view that is scaled by 2, a movement of 10 units shifts the content by 5 of its own, so
    // it stays under the finger.
    Vec2 local = toWorld.Inverse() * movement;
    unclampedOffset = unclampedOffset + Vec2{x ? -local.x : 0, y ? local.y : 0};
    ApplyOffset(
        {ApplyResistance(unclampedOffset.x, end.x, viewport.x, clamped), ApplyResistance(unclampedOffset.y, end.y, viewport.y, clamped)});
}

void ScrollView::EndDrag(Vec2 speed) {
    if (!dragged) return;
    // This is cleared before the listeners run, so they already find the drag finished.
    dragged = false;
    if (inertia) velocity = {x ? -speed.x : 0, y ? speed.y : 0};
    dragEnded(1);
    OnDragEnded();
}

// A drag that is cut off still reports its end, but leaves no velocity. Without a drag, EndDrag
// does nothing.
void ScrollView::OnDisable() { EndDrag({}); }

void ScrollView::OnFrame() {
    if (dragged || sliding.IsPlaying()) return;
    // Overscroll alone is enough to go on, because content that is released at rest beyond an end
    // must still return.
    if (velocity == Vec2() && Overscroll() == Vec2()) return;
    Vec2 end = MaxOffset(), to = offset;
    Glide(to.x, velocity.x, end.x, Time::RealFrame());
    Glide(to.y, velocity.y, end.y, Time::RealFrame());
    ApplyOffset(to);
}

void ScrollView::Glide(float& position, float& speed, float end, float seconds) const {
    float nearest = Clamp(position, 0, end);
    float overscroll = position - nearest;
    // A glide that runs past an end arrives here in the next frame with its remaining speed, so
    // the spring first lets it swing out and then pulls it back.
    if (overscroll != 0) {
        Spring(overscroll, speed, seconds, EndStrength);
        bool hasSettled = std::fabs(overscroll) < SpringEndDistance && std::fabs(speed) < SpringEndSpeed;
        if (hasSettled) overscroll = speed = 0;
        position = nearest + overscroll;
    } else if (speed != 0) {
        float remaining = std::pow(deceleration, seconds);
        // This is the integral of the decaying speed, so the way does not depend on the frame
        // rate. With a deceleration of 0.1, a speed of 1000 falls to 100 in one second and covers
        // about 391 units. The deceleration has to stay below 1, where the logarithm is 0.
        position += speed * (remaining - 1) / std::log(deceleration);
        speed *= remaining;
        if (std::fabs(speed) < GlideEndSpeed) speed = 0;
    }
    bool hasLeftRange = position != Clamp(position, 0, end);
    // A clamped view stops dead at its end, so the spring has nothing to do in the next frame.
    if (clamped && hasLeftRange) {
        position = Clamp(position, 0, end);
        speed = 0;
    }
}

} // namespace engine
