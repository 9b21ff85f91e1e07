/*
 * Keeps the quads of objects in blocks of shared arrays, turns them into vertices in canvas units,
 * and works out which parts of the screen a change affects. Store puts an object's quads into its
 * block, and WriteVertices must follow it, as it derives the vertices and then a footprint for
 * each quad from what is stored. Replaced footprints leave a list of changed areas, which
 * AddDamage reduces to the parts that can be seen. Upload sends the vertex ranges written since
 * its last call. Blocks are known by index, not by pointer, so the arrays may move when they grow.
 */
#include "engine/render/quads.h"
#include "engine/render/smooth_edges.h"
#include <algorithm>
#include <cmath>
#include <span>
#include <utility>

namespace engine {

constexpr float MinBorderScale = 0.001f; // Avoids a division by zero where a mask covers nothing.

// A picture always needs one quad, but a text may grow, so its block has a quarter more. Multiples of four let more blocks be reused.
static unsigned CapacityFor(unsigned quadCount) { return quadCount <= 1 ? quadCount : (quadCount + quadCount / 4 + 4) / 4 * 4; }

void Quads::Allocate(Block& block, unsigned capacity) {
    block.capacity = capacity;
    // Only a free block of exactly this capacity is reused, so a block is never split or joined
    // with another.
    std::vector<unsigned>& reusable = freeBlocks[capacity];
    if (!reusable.empty()) {
        block.first = reusable.back();
        reusable.pop_back();
        return;
    }
    block.first = unsigned(quads.size());
    // The three arrays grow together, because quad i owns footprint i and the vertices from 4 * i
    // to 4 * i + 3.
    quads.resize(quads.size() + capacity);
    footprints.resize(quads.size());
    vertices.resize(quads.size() * 4);
}

bool Quads::Store(Block& block, const std::vector<Quad>& drawn) {
    // A block never shrinks here: 3 quads in a block of 16 leave 13 empty ones, and the block
    // keeps its place.
    bool isTooSmall = drawn.size() > block.capacity;
    if (isTooSmall) {
        Free(block);
        // Ten quads, for example, get (10 + 2 + 4) / 4 * 4 = 16 places.
        Allocate(block, CapacityFor(unsigned(drawn.size())));
    }
    auto end = std::copy(drawn.begin(), drawn.end(), quads.begin() + block.first);
    // Clears what a longer drawing, or the block's former owner, left behind the new quads.
    std::fill(end, quads.begin() + block.first + block.capacity, Quad{});
    return isTooSmall;
}

void Quads::Free(Block& block) {
    // The block waits in `freed` and not in `freeBlocks`, so the Allocate that follows in Store
    // cannot hand out the same place again.
    if (block.capacity) freed.push_back(block);
    // Empty footprints record the old areas as changed, so that what lay behind the object is
    // drawn again.
    for (unsigned quad = block.first; quad < block.first + block.capacity; ++quad) ReplaceFootprint(quad, {});
    block = {};
}

void Quads::ReplaceFootprint(unsigned quad, const Footprint& footprint) {
    // Both areas count: the old one has to be uncovered and the new one drawn. They are recorded
    // even if they are equal, since the colours or the picture may differ.
    for (const Rect& area : {footprints[quad].visible, footprint.visible})
        if (area.width > 0 && area.height > 0) changes.push_back({area, quad});
    // The old footprint matters as much as the new one, as an occluder that goes away may reveal
    // quads behind it.
    if (occluders.IsOccluder(footprints[quad].opaque) || occluders.IsOccluder(footprint.opaque)) areOccludersValid = false;
    footprints[quad] = footprint;
}

void Quads::AddDamage(const std::vector<unsigned>& order) {
    // The occluders have to be current before the loop below asks which part of each change is
    // visible. The exchange marks them as valid and tells whether they were.
    if (!std::exchange(areOccludersValid, true)) occluders.Find(footprints, order, damage.Canvas(), pixelSize);
    for (const Change& change : changes) occluders.AddVisiblePart(change.area, change.quad, damage);
    changes.clear();
    // No change names these quads any more, so their places can be given to other objects.
    for (const Block& block : freed) freeBlocks[block.capacity].push_back(block.first);
    freed.clear();
}

// Describes the mask in the vertex, and returns the page that holds it.
const AtlasPage* Quads::FindMask(const Clipping& clipping, Vertex& vertex) {
    const Picture& picture = *clipping.mask.picture;
    Region& region = *picture.region;
    const auto& [page, rect] = atlas.Find(region);
    // The picture may have another size on the page than its own, so all measures in its pixels
    // are scaled.
    float scaleX = float(rect.width) / region.width, scaleY = float(rect.height) / region.height;
    const Rect& part = picture.part;
    // A part is measured from the lower edge, but the page from the upper one. In a region 100
    // high, a part from 10 to 40 starts 100 - 40 = 60 below the top.
    float maskRect[]{rect.x + part.x * scaleX, rect.y + (region.height - part.Top()) * scaleY, part.width * scaleX, part.height * scaleY};
    const Edges& border = picture.border;
    float maskBorder[]{border.left * scaleX, border.bottom * scaleY, border.right * scaleX, border.top * scaleY};
    for (int i = 0; i < 4; ++i) {
        vertex.maskRect[i] = ToUnsignedShort(maskRect[i]);
        vertex.maskBorder[i] = ToUnsignedShort(maskBorder[i]);
    }
    Vec2 size = clipping.maskSize * region.density;
    float borderScale = std::max(BorderScale(border, size), MinBorderScale);
    // The size is divided instead of scaling the border, which keeps their ratio. With a border
    // scale of 0.5, a size of 40 is stored as 80 beside the unscaled border.
    vertex.maskSize[0] = ToUnsignedShort(size.x * scaleX / borderScale);
    vertex.maskSize[1] = ToUnsignedShort(size.y * scaleY / borderScale);
    return page.get();
}

using Corners = std::span<Vertex, 4>;

static Rect BoundsOf(std::span<const Vertex, 4> corners) {
    // Starts from a corner and not from zero, so that the origin is not drawn into the bounds.
    Vec2 lowest = corners[0].position, highest = lowest;
    for (const Vertex& corner : corners) {
        lowest = {std::min(lowest.x, corner.position.x), std::min(lowest.y, corner.position.y)};
        highest = {std::max(highest.x, corner.position.x), std::max(highest.y, corner.position.y)};
    }
    return {lowest.x, lowest.y, highest.x - lowest.x, highest.y - lowest.y};
}

static bool IsUprightRectangle(std::span<const Vertex, 4> corners) {
    Vec2 a = corners[0].position, b = corners[1].position, c = corners[2].position, d = corners[3].position;
    // The comparison is exact. A quad that is off by a rounding error merely counts as hiding
    // nothing, which costs some drawing but never leaves a hole.
    return a.y == b.y && b.x == c.x && c.y == d.y && d.x == a.x;
}

// Returns the canvas rectangle in which the mask hides nothing, as far as that is known.
static Rect OpaquePartOf(const Picture& mask, const Clipping& clipping) {
    Rect whole{0, 0, float(mask.region->width), float(mask.region->height)};
    bool isPlain = mask.part == whole && mask.border == Edges() && !clipping.maskReadsGrey && !IsTurned(clipping.toMask);
    // An empty rectangle means that nothing is known to be fully visible, so a quad under this
    // mask hides nothing.
    if (!isPlain) return {};
    const AtlasRect& core = mask.region->opaqueCore;
    Affine toCanvas = clipping.toMask.Inverse();
    // The core is measured from the top and the mask's fractions from the bottom. A core from 10
    // to 50 in a height of 100 reaches from 0.5 to 0.9.
    Vec2 lowerLeft = toCanvas * Vec2{core.x / whole.width, 1 - (core.y + core.height) / whole.height};
    Vec2 upperRight = toCanvas * Vec2{(core.x + core.width) / whole.width, 1 - core.y / whole.height};
    return {lowerLeft.x, lowerLeft.y, upperRight.x - lowerLeft.x, upperRight.y - lowerLeft.y};
}

// Reads the finished vertices and not the quad's own corners, so they must have been written with
// their final positions and alpha.
Footprint Quads::FootprintOf(unsigned index, const Clipping& clipping, const AtlasPage* maskPage, bool isTurned) const {
    const Quad& quad = quads[index];
    std::span<const Vertex, 4> corners(&vertices[index * 4], 4);
    auto allHaveAlpha = [corners](int alpha) {
        return std::ranges::all_of(corners, [alpha](const Vertex& corner) { return corner.color.a == alpha; });
    };
    // Spare quads without a page and fully transparent ones get an empty footprint, and so cause
    // no damage and hide nothing.
    if (!quad.page || allHaveAlpha(0)) return {};
    bool isGradient = std::ranges::any_of(corners, [&](const Vertex& corner) { return corner.color != corners[0].color; });
    bool isTinted = isGradient || maskPage || corners[0].color != Color(); // A masked picture without a tint would be slower.
    Rect bounds = BoundsOf(corners), visible = bounds.Within(clipping.clip);
    // A clip rectangle that cuts off only what lies outside the canvas does not count as clipping.
    bool isClipped = visible != bounds.Within(damage.Canvas());
    bool isSolid = quad.isOpaque && allHaveAlpha(255);
    Material material{.page = quad.page,
                      .maskPage = maskPage,
                      .maskReadsGrey = clipping.maskReadsGrey,
                      .isMaskPlain = maskPage && clipping.mask.picture->border == Edges() && !IsTurned(clipping.toMask),
                      .isGrey = quad.grey > 0,
                      .isClipped = isClipped,
                      .isBlended = !isSolid || maskPage || isClipped || isTurned,
                      .isTinted = isTinted,
                      .isGradient = isGradient,
                      .isTurned = isTurned};
    bool hidesAll = isSolid && IsUprightRectangle(corners);
    Rect unmasked = maskPage ? OpaquePartOf(*clipping.mask.picture, clipping) : visible;
    // A masked quad is blended, yet it can still hide what lies behind the opaque core of its
    // mask.
    return {visible, material, hidesAll ? visible.Within(unmasked) : Rect()};
}

// The clip rectangle is rounded outward, so that it never cuts a quad that lies within it.
static Vertex VertexWithClip(const Rect& clip) {
    constexpr float Steps = Vertex::ClipStepsPerUnit;
    return {.clip = {ToShort(std::floor(clip.x * Steps)), ToShort(std::floor(clip.y * Steps)), ToShort(std::ceil(clip.Right() * Steps)),
                     ToShort(std::ceil(clip.Top() * Steps))}};
}

static void SetMaskUvs(Corners corners, const Affine& toMask) {
    for (Vertex& corner : corners) {
        Vec2 maskUv = toMask * corner.position * Vertex::MaskUvSteps;
        corner.maskUv[0] = ToShort(maskUv.x);
        corner.maskUv[1] = ToShort(maskUv.y);
    }
}

void Quads::WriteVertices(const Block& block, const DrawState& drawState, const Affine& world) {
    if (!block.capacity) return;
    const Clipping& clipping = drawState.clipping;
    // This vertex is a template: the clip and mask values are the same for the whole block, and
    // the loop fills in the rest for each corner.
    Vertex vertex = VertexWithClip(clipping.clip);
    const AtlasPage* maskPage = clipping.mask ? FindMask(clipping, vertex) : nullptr;
    bool isMaskTurned = maskPage && IsTurned(clipping.toMask);
    // The outline is taken over the whole block, since smoothing a turned object depends on all of
    // its quads together.
    Rect outline = IsTurned(world) ? OutlineOf(std::span(quads).subspan(block.first, block.capacity)) : Rect();
    for (unsigned i = block.first; i < block.first + block.capacity; ++i) {
        const Quad& quad = quads[i];
        Corners corners(&vertices[i * 4], 4);
        vertex.grey = quad.grey / 255.f;
        for (int corner = 0; corner < 4; ++corner) {
            vertex.position = world * quad.positions[corner];
            vertex.uv[0] = quad.uvs[corner][0];
            vertex.uv[1] = quad.uvs[corner][1];
            vertex.color = quad.colors[corner];
            // Adding a half rounds to the nearest step: 255 at an alpha of 0.5 gives 128, and at 1
            // it stays 255, which an opaque footprint requires.
            vertex.color.a = static_cast<unsigned char>(quad.colors[corner].a * drawState.alpha + 0.5f);
            corners[corner] = vertex;
        }
        bool isTurned = !quad.hasClearEdges && (IsTurned(world) || IsTurnedInItsObject(quad));
        if (isTurned) SmoothEdges(quad, outline, world, pixelSize, corners);
        // The mask coordinates and the footprint are computed from the corners' positions, so both
        // steps come after SmoothEdges, which works on these corners.
        if (maskPage) SetMaskUvs(corners, clipping.toMask);
        ReplaceFootprint(i, FootprintOf(i, clipping, maskPage, isTurned || isMaskTurned));
    }
    // The spare quads are included, so that quads which the object no longer has are overwritten
    // on the graphics card too.
    MarkChanged(block.first * 4, (block.first + block.capacity) * 4);
}

// Extends the last range if the new one follows it.
void Quads::MarkChanged(size_t firstVertex, size_t endVertex) {
    // Blocks written in the order of their places thus become one transfer: 0 to 16 and then 16 to
    // 24 give 0 to 24.
    if (!changed.empty() && changed.back().end == firstVertex) changed.back().end = endVertex;
    else changed.push_back({firstVertex, endVertex});
}

void Quads::Upload(Renderer& renderer) {
    constexpr size_t MaxTransfers = 32; // One large transfer is quicker than many small ones.
    if (changed.size() > MaxTransfers) {
        Range all = changed[0];
        // The joined range may also cover vertices that have not changed. They are sent again with
        // the values they already have.
        for (const Range& range : changed) all = {std::min(all.first, range.first), std::max(all.end, range.end)};
        changed = {all};
    }
    for (const Range& range : changed) renderer.Upload(vertices, range.first, range.end);
    changed.clear();
}

} // namespace engine
