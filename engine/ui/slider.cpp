/*
 * Turns a number between two limits into anchors for a fill and a handle, and turns presses and
 * drags back into such a number. SetLimits, SlideTo and the pointer methods all end in SetValue,
 * which rounds, clamps and places the pictures. It sets `now` last, so that listeners find the
 * slider already up to date.
 */
#include "engine/ui/slider.h"
#include "engine/core/describe.h"
#include "engine/ui/axis.h"
#include <cmath>

namespace engine {

DESCRIBE(Slider, Control, FIELD(value), FIELD(minimum), FIELD(maximum), FIELD(whole), FIELD(axis), FIELD(fill), FIELD(handle));

void Slider::OnWake() { SetValue(value); }

void Slider::SetLimits(float low, float high) {
    minimum = low;
    maximum = high;
    SetValue(value);
}

void Slider::SetValue(float to) {
    // Rounding comes before clamping, so a limit that is not whole can still be the result: with a
    // maximum of 2.5, 2.7 becomes 3 and then 2.5.
    if (whole) to = std::round(to);
    value = Clamp(to, minimum, maximum);
    UpdateAppearance();
    now = value;
}

void Slider::SetFillColor(Color color) {
    if (fill) fill->Get<Graphic>()->SetColor(color);
}

Tween Slider::SlideTo(float to, float seconds, Ease ease) {
    return Tween::Of(this, value, to, seconds, [this](double between) { SetValue(float(between)); }, ease);
}

void Slider::UpdateAppearance() {
    float fraction = DivideOrZero(value - minimum, maximum - minimum);
    auto anchorBetween = [this](Object& object, float from, float to) {
        Placement p = object.GetPlacement();
        Along(p.anchorMin, axis) = from;
        Along(p.anchorMax, axis) = to;
        Along(p.position, axis) = 0;
        // The fill loses its own size even at fraction 0, where its anchors meet. The handle's
        // anchors coincide at any value, so it keeps its size.
        if (from != to || &object == fill.Get()) Along(p.size, axis) = 0;
        object.Place(p);
    };
    if (fill) anchorBetween(*fill, 0, fraction);
    if (handle) anchorBetween(*handle, fraction, fraction);
}

void Slider::OnPress(Vec2 position) {
    if (!IsUsable()) return;
    Rect rect = GetObject().GetRect();
    Vec2 local = GetObject().ToLocal(position);
    float fraction = axis == Axis::X ? DivideOrZero(local.x - rect.x, rect.width) : DivideOrZero(local.y - rect.y, rect.height);
    SetValue(Lerp(minimum, maximum, fraction));
}

bool Slider::OnDrag(Vec2 position) {
    if (!IsUsable()) return false;
    if (!dragged) {
        dragged = true;
        // Raised before the value moves, so listeners get the value from before this step.
        dragBegan(value);
    }
    OnPress(position);
    return true;
}

void Slider::OnRelease() {
    if (!dragged) return;
    dragged = false;
    dragEnded(value);
}

} // namespace engine
