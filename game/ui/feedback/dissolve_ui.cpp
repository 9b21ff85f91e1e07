/*
 * Fades a graphic by scaling its alpha with the dissolve location, and packs the effect's settings
 * into two numbers for a point.
 */
#include "game/ui/feedback/dissolve_ui.h"
#include "engine/ui/graphic.h"
#include <cmath>

namespace game {

NAMES(ColorMode, None, Set, Add, Sub);
DESCRIBE(DissolveUI, Component, FIELD(location), FIELD(width), FIELD(softness), FIELD(color), FIELD(colorMode), FIELD(graphic, "."));

void DissolveUI::OnEnable() {
    // Must be read before SetLocation dims the graphic. OnDisable puts it back, so that repeated
    // enabling does not dim it further.
    originalAlpha = graphic->GetColor().Alpha();
    SetLocation(location);
}

void DissolveUI::OnDisable() { graphic->SetAlpha(originalAlpha); }

void DissolveUI::SetLocation(float part) {
    location = Clamp(part, 0, 1);
    // An original alpha of 0.8 at location 0.25 gives 0.6. While inactive, only the location is
    // stored, and OnEnable applies it.
    if (GetObject().IsActive()) graphic->SetAlpha(originalAlpha * (1 - location));
}

// Packs four fractions into one number, with six bits each.
static float Pack(float a, float b, float c, float d) {
    constexpr float Steps = 64;
    float packed = 0;
    // The last argument goes in first and ends up highest: a alone at 0.5 gives 31, b alone at 1
    // gives 63 * 64 = 4032. The 24 bits just fit a float's precision.
    for (float fraction : {d, c, b, a}) packed = packed * Steps + std::floor(fraction * (Steps - 1));
    return packed;
}

Vec2 DissolveUI::Packed(Vec2 point) const {
    Vec2 size = GetObject().GetSize();
    // Points are measured from the centre: at a width of 100, x = -50 becomes 0 and x = 50 becomes
    // 1.
    float x = Clamp(DivideOrZero(point.x, size.x) + 0.5f, 0, 1), y = Clamp(DivideOrZero(point.y, size.y) + 0.5f, 0, 1);
    return {Pack(x, y, location, width), Pack(color.r / 255.f, color.g / 255.f, color.b / 255.f, softness)};
}

} // namespace game
