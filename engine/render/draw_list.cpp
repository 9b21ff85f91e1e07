#include "engine/render/draw_list.h"
#include "engine/render/damage.h"
#include <algorithm>
#include <cmath>

namespace engine {

// One branch in place of six that the processor cannot predict takes half the time. An empty rectangle overlaps nothing.
static bool Overlap(const Rect& a, const Rect& b) {
    float width = std::min(a.Right(), b.Right()) - std::max(a.x, b.x);
    float height = std::min(a.Top(), b.Top()) - std::max(a.y, b.y);
    return std::min(width, height) > 0;
}

// Grows the area to whole pixels of the output.
static Rect ExpandToPixels(const Rect& area, const DrawList::Scene& scene) {
    Vec2 origin{scene.canvas.x, scene.canvas.y}, scale = scene.pixelsPerUnit;
    Vec2 lowerLeft = (Vec2{area.x, area.y} - origin) * scale, upperRight = (Vec2{area.Right(), area.Top()} - origin) * scale;
    float left = std::floor(lowerLeft.x), bottom = std::floor(lowerLeft.y);
    Rect expanded{origin.x + left / scale.x, origin.y + bottom / scale.y, (std::ceil(upperRight.x) - left) / scale.x,
                  (std::ceil(upperRight.y) - bottom) / scale.y};
    return expanded.Within(scene.canvas);
}

// A pixel is drawn if its centre is covered, so a quarter of a pixel may be missing at each edge. That absorbs rounding errors.
static bool Covers(const Rect& rect, const Rect& area, Vec2 pixelsPerUnit) {
    Vec2 tolerance{0.25f / pixelsPerUnit.x, 0.25f / pixelsPerUnit.y};
    return rect.Contains(Vec2{area.x, area.y} + tolerance) && rect.Contains(Vec2{area.Right(), area.Top()} - tolerance);
}

static bool CanShareBatch(const Material& a, const Material& b) {
    return a.page == b.page && a.maskPage == b.maskPage && a.maskReadsGrey == b.maskReadsGrey && a.isMaskPlain == b.isMaskPlain &&
           a.isTurned == b.isTurned;
}

// Where the area ends at or within the clip rectangle, nothing is left to clip.
static Material MaterialIn(const Rect& area, const Footprint& footprint, Vec2 pixelsPerUnit) {
    Material material = footprint.material;
    material.isClipped = material.isClipped && !Covers(footprint.visible, area, pixelsPerUnit);
    return material;
}

void DrawList::Build(const Scene& scene, const std::vector<Rect>& changed) {
    areas.clear();
    indices.clear();
    if (changed.empty()) return;
    for (const Rect& rect : changed) areas.push_back({.rect = ExpandToPixels(rect, scene)});
    FindVisibleQuads(scene);
    for (Area& area : areas) FillArea(scene, area);
}

// Searches from the front to the back, as far as the first quad that hides all others.
void DrawList::FindVisibleQuads(const Scene& scene) {
    Rect bounds = areas[0].rect;
    for (const Area& area : areas) bounds = Union(bounds, area.rect);
    visible.clear();
    for (size_t position = scene.order.size(); position-- > 0;) {
        const Footprint& footprint = scene.footprints[scene.order[position]];
        if (!Overlap(footprint.visible, bounds)) continue;
        visible.push_back(unsigned(position));
        if (Covers(footprint.opaque, bounds, scene.pixelsPerUnit)) break;
    }
    std::ranges::reverse(visible);
}

// Starts at the frontmost quad that hides everything behind it, and inserts each filter before the first quad that it leaves out.
void DrawList::FillArea(const Scene& scene, Area& area) {
    auto occludes = [&](unsigned position) {
        return Covers(scene.footprints[scene.order[position]].opaque, area.rect, scene.pixelsPerUnit);
    };
    auto occluder = std::find_if(visible.rbegin(), visible.rend(), occludes);
    area.needsClearing = occluder == visible.rend();
    unsigned start = area.needsClearing ? 0 : *occluder;

    auto pass = std::ranges::upper_bound(scene.passes, start, {}, &FilterPass::quadCount);
    auto addPassesBefore = [&](size_t position) {
        for (; pass != scene.passes.end() && pass->quadCount <= position; ++pass) area.batches.push_back({.filter = pass->kind});
    };
    for (auto position = std::ranges::lower_bound(visible, start); position != visible.end(); ++position) {
        unsigned quad = scene.order[*position];
        if (!Overlap(scene.footprints[quad].visible, area.rect)) continue;
        addPassesBefore(*position);
        AddQuad(area, quad, MaterialIn(area.rect, scene.footprints[quad], scene.pixelsPerUnit));
    }
    addPassesBefore(scene.order.size());
}

void DrawList::AddQuad(Area& area, unsigned quad, const Material& material) {
    if (area.batches.empty() || !CanShareBatch(area.batches.back().material, material))
        area.batches.push_back({material, unsigned(indices.size())});
    Batch& batch = area.batches.back();
    batch.material.isGrey |= material.isGrey;
    batch.material.isClipped |= material.isClipped;
    batch.material.isBlended |= material.isBlended;
    batch.material.isTinted |= material.isTinted;
    batch.material.isGradient |= material.isGradient;
    for (unsigned corner : {0, 1, 2, 0, 2, 3}) indices.push_back(quad * 4 + corner);
    batch.indexCount = unsigned(indices.size()) - batch.firstIndex;
}

} // namespace engine
