/*
 * Holds the state that graphics and their enclosing widgets add to drawing. Setters store a value
 * and request a redraw, most of them only if the value differs, and the tweens go through these
 * setters, so each visible step is redrawn. Group, Clip and Canvas draw nothing themselves: their
 * ApplyTo changes the DrawState passed to it, combining their own value with what is already
 * there.
 */
#include "engine/ui/graphic.h"
#include "engine/core/describe.h"
#include "engine/render/quads.h"
#include "engine/tween/tweens.h"
#include "engine/ui/screen.h"
#include <algorithm>

namespace engine {

DESCRIBE(Graphic, Widget, FIELD(color), FIELD(grey), FIELD(touchable));
DESCRIBE(Group, Widget, FIELD(alpha), FIELD(interactable), FIELD(touchable));
DESCRIBE(Clip, Widget, FIELD(inset), FIELD(mask), FIELD(readsGrey));
DESCRIBE(Canvas, Widget, FIELD(order), FIELD(touchable));
DESCRIBE(SafeArea, Widget);

void Graphic::Redraw() { GetObject().Redraw(Object::Appearance); }

void Graphic::SetColor(Color to) {
    if (color == to) return;
    color = to;
    Redraw();
}

void Graphic::SetAlpha(float alpha) { SetColor(color.WithAlpha(alpha)); }

void Graphic::SetGrey(float fraction) {
    if (grey == fraction) return;
    grey = fraction;
    Redraw();
}

Tween Graphic::FadeTo(float alpha, float seconds, Ease ease) {
    return Animate(*this, &color, seconds, ease, [this, alpha, from = std::optional<float>()](float progress) mutable {
        // The start is read at the first step, not when the tween is made, so a change in between
        // causes no jump. From 1 to 0, a progress of 0.25 gives 0.75.
        if (!from) from = color.Alpha();
        SetAlpha(Lerp(*from, alpha, progress));
    });
}

Tween Graphic::ColorTo(Color to, float seconds, Ease ease) {
    return Animate(*this, &color, seconds, ease, [this, to, from = std::optional<Color>()](float progress) mutable {
        if (!from) from = color;
        SetColor(from->Toward(to, progress));
    });
}

void Group::SetAlpha(float to) {
    if (alpha == to) return;
    alpha = to;
    GetObject().Redraw(Object::Moved);
}

Tween Group::FadeTo(float to, float seconds, Ease ease) { return Animate(*this, &Self::alpha, &Self::SetAlpha, to, seconds, ease); }

// Nested groups multiply: 0.5 inside 0.5 gives 0.25. The clamp acts only here, so the field itself
// may leave the range.
void Group::ApplyTo(DrawState& drawState) const { drawState.alpha *= Clamp(alpha, 0, 1); }

void Clip::SetMask(Sprite to) {
    mask = std::move(to);
    GetObject().Redraw(Object::Moved);
}

// Returns the smallest upright rectangle around a transformed one.
static Rect BoundsOf(const Affine& transform, Vec2 low, Vec2 high) {
    // All four corners are needed, since after a turn any of them may be the outermost. A square
    // of 100 turned by 45 degrees has bounds of about 141.
    Vec2 corners[] = {transform * low, transform * Vec2{high.x, low.y}, transform * high, transform * Vec2{low.x, high.y}};
    auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    auto [bottom, top] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    return {left, bottom, right - left, top - bottom};
}

void Clip::ApplyTo(DrawState& drawState) const {
    const Rect& r = drawState.rect;
    Vec2 low{r.x + inset.left, r.y + inset.bottom}, high{r.Right() - inset.right, r.Top() - inset.top};
    // The intersection with the enclosing clip means that a nested clip can only narrow the
    // visible area.
    drawState.childClipping.clip = BoundsOf(drawState.world, low, high).Within(drawState.childClipping.clip);
    // Without a mask of its own, the clip leaves the enclosing mask in force.
    if (!mask) return;
    Vec2 size = high - low;
    // Maps the unit square onto the inset rectangle. The inverse below therefore turns a world
    // position into mask coordinates from 0 to 1: in a rectangle from -100 to 100, an x of -50
    // becomes 0.25.
    Affine maskToObject{size.x, 0, 0, size.y, low.x, low.y};
    drawState.childClipping.mask = mask;
    drawState.childClipping.maskSize = size;
    drawState.childClipping.maskReadsGrey = readsGrey;
    drawState.childClipping.toMask = (drawState.world * maskToObject).Inverse();
}

void Canvas::SetOrder(int to) {
    if (order == to) return;
    order = to;
    GetObject().Redraw(Object::Moved);
}

// Orders add up, so a canvas of order 5 inside one of order 10 ends at 15.
void Canvas::ApplyTo(DrawState& drawState) const { drawState.order += order; }

void SafeArea::OnEnable() {
    Rect all = Screen::Space(), safe = Screen::SafeSpace();
    // Each edge is the distance between the two spaces on that side. If the whole reaches from 0
    // to 1920 and the safe part from 40 to 1840, the bottom is 40 and the top 80.
    GetObject().FillParent(
        {.top = all.Top() - safe.Top(), .right = all.Right() - safe.Right(), .bottom = safe.y - all.y, .left = safe.x - all.x});
}

} // namespace engine
