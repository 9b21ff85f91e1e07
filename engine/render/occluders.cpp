#include "engine/render/occluders.h"
#include <algorithm>
#include <array>

namespace engine {

// Smaller pictures hide too little to be worth the search.
constexpr float MinShareOfCanvas = 1 / 50.f;

static float AreaOf(const Rect& rect) { return rect.width * rect.height; }

// A pixel that the edge crosses may still show what lies behind.
static Rect WithoutEdgePixels(const Rect& rect, float pixelSize) {
    return {rect.x + pixelSize, rect.y + pixelSize, rect.width - 2 * pixelSize, rect.height - 2 * pixelSize};
}

void Occluders::Find(const std::vector<Footprint>& footprints, const std::vector<unsigned>& order, const Rect& canvas, float pixelSize) {
    minArea = AreaOf(canvas) * MinShareOfCanvas;
    occluders.clear();
    positions.assign(footprints.size(), unsigned(order.size())); // What has gone is not in the order, and nothing hides its place.
    for (unsigned position = 0; position < order.size(); ++position) {
        const Rect& opaque = footprints[order[position]].opaque;
        positions[order[position]] = position;
        if (IsOccluder(opaque)) occluders.push_back({position, WithoutEdgePixels(opaque, pixelSize)});
    }
}

void Occluders::AddVisiblePart(const Rect& changed, unsigned quad, Damage& damage) const {
    auto inFront = std::ranges::upper_bound(occluders, positions[quad], {}, &Occluder::position);
    AddRemainder(changed, size_t(inFront - occluders.begin()), damage);
}

// Returns what is left of an area around a rectangle that lies in it. Some of the parts may be empty.
static std::array<Rect, 4> PartsAround(const Rect& inner, const Rect& area) {
    return {{{area.x, area.y, area.width, inner.y - area.y},
             {area.x, inner.Top(), area.width, area.Top() - inner.Top()},
             {area.x, inner.y, inner.x - area.x, inner.height},
             {inner.Right(), inner.y, area.Right() - inner.Right(), inner.height}}};
}

void Occluders::AddRemainder(const Rect& changed, size_t firstOccluder, Damage& damage) const {
    for (size_t i = firstOccluder; i < occluders.size(); ++i) {
        Rect hidden = occluders[i].hidden.Within(changed);
        if (AreaOf(hidden) <= 0) continue;
        for (const Rect& part : PartsAround(hidden, changed))
            if (AreaOf(part) > 0) AddRemainder(part, i + 1, damage);
        return;
    }
    damage.Add(changed);
}

} // namespace engine
