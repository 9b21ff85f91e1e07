#include "engine/render/quads.h"
#include <algorithm>
#include <cmath>
#include <span>

namespace engine {

// A picture needs one quad for ever, while a text may grow a little.
static unsigned RoomFor(unsigned count) { return count <= 1 ? count : (count + count / 4 + 4) / 4 * 4; }

bool Quads::Put(Block& block, const std::vector<Quad>& drawn) {
    bool moves = drawn.size() > block.room;
    if (moves) {
        Give(block);
        block.room = RoomFor(unsigned(drawn.size()));
        if (auto& same = free[block.room]; !same.empty()) {
            block.first = same.back();
            same.pop_back();
        } else {
            block.first = unsigned(quads.size());
            quads.resize(quads.size() + block.room);
            footprints.resize(quads.size());
            vertices.resize(quads.size() * 4);
        }
    }
    auto end = std::copy(drawn.begin(), drawn.end(), quads.begin() + block.first);
    std::fill(end, quads.begin() + block.first + block.room, Quad{});
    return moves;
}

void Quads::Give(Block& block) {
    if (block.room) free[block.room].push_back(block.first);
    Erase(block);
    block = {};
}

void Quads::Erase(const Block& block) {
    for (Footprint& footprint : std::span(footprints).subspan(block.first, block.room)) {
        damage.Add(footprint.visible);
        footprint = {};
    }
}

// Tells the vertex where the mask is, and returns its page.
const AtlasPage* Quads::PlaceMask(const Sprite& mask, Vertex& vertex) {
    const Picture& picture = *mask.picture;
    Region& region = *picture.region;
    const auto& [page, spot] = atlas.Find(region);
    float x = float(spot.width) / region.width, y = float(spot.height) / region.height;
    const Rect& part = picture.part;
    float place[]{spot.x + part.x * x, spot.y + (region.height - part.Top()) * y, part.width * x, part.height * y};
    for (int i = 0; i < 4; ++i) vertex.maskPlace[i] = static_cast<unsigned short>(place[i]);
    return page.get();
}

using Corners = std::span<const Vertex, 4>;

static Rect BoundsOf(Corners corners) {
    Vec2 low = corners[0].at, high = low;
    for (const Vertex& corner : corners) {
        low = {std::min(low.x, corner.at.x), std::min(low.y, corner.at.y)};
        high = {std::max(high.x, corner.at.x), std::max(high.y, corner.at.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

static bool IsUprightRectangle(Corners corners) {
    Vec2 a = corners[0].at, b = corners[1].at, c = corners[2].at, d = corners[3].at;
    return a.y == b.y && b.x == c.x && c.y == d.y && d.x == a.x;
}

Footprint Quads::FootprintOf(unsigned index, const Cut& cut, const AtlasPage* maskPage) const {
    const Quad& quad = quads[index];
    Corners corners(&vertices[index * 4], 4);
    auto allHaveAlpha = [corners](int alpha) {
        return std::ranges::all_of(corners, [alpha](const Vertex& corner) { return corner.color.a == alpha; });
    };
    if (!quad.page || allHaveAlpha(0)) return {};
    Rect bounds = BoundsOf(corners), visible = bounds.Within(cut.clip);
    bool isClipped = visible != bounds.Within(damage.Canvas());
    bool isSolid = quad.isOpaque && !maskPage && allHaveAlpha(255);
    Material material{.page = quad.page,
                      .maskPage = maskPage,
                      .maskReadsGrey = cut.maskReadsGrey,
                      .isGrey = quad.grey > 0,
                      .isClipped = isClipped,
                      .isBlended = !isSolid || isClipped};
    return {visible, material, isSolid && IsUprightRectangle(corners)};
}

void Quads::Stand(const Block& block, const Standing& standing, const Affine& world) {
    if (!block.room) return;
    Erase(block);
    constexpr float ClipUnits = 8, MaskUnits = 4096; // The units of Vertex::clip and Vertex::maskPart.
    auto toShort = [](float value) { return short(Clamp(value, -32767, 32767)); };
    const Rect& clip = standing.cut.clip; // It is rounded outward, so that it never touches a quad that lies within it.
    Vertex vertex{.clip = {toShort(std::floor(clip.x * ClipUnits)), toShort(std::floor(clip.y * ClipUnits)),
                           toShort(std::ceil(clip.Right() * ClipUnits)), toShort(std::ceil(clip.Top() * ClipUnits))}};
    const AtlasPage* maskPage = standing.cut.mask ? PlaceMask(standing.cut.mask, vertex) : nullptr;
    Vertex* out = &vertices[block.first * 4];
    for (unsigned i = block.first; i < block.first + block.room; ++i) {
        const Quad& quad = quads[i];
        vertex.grey = quad.grey / 255.f;
        for (int c = 0; c < 4; ++c) {
            vertex.at = world * quad.at[c];
            vertex.part[0] = quad.part[c][0];
            vertex.part[1] = quad.part[c][1];
            vertex.color = quad.color[c];
            vertex.color.a = static_cast<unsigned char>(quad.color[c].a * standing.alpha + 0.5f);
            if (maskPage) {
                Vec2 part = standing.cut.toMask * vertex.at * MaskUnits;
                vertex.maskPart[0] = toShort(part.x);
                vertex.maskPart[1] = toShort(part.y);
            }
            *out++ = vertex;
        }
        footprints[i] = FootprintOf(i, standing.cut, maskPage);
        damage.Add(footprints[i].visible);
    }
    size_t from = block.first * 4, to = from + block.room * 4;
    if (!changed.empty() && changed.back().to == from) changed.back().to = to;
    else changed.push_back({from, to});
}

void Quads::Upload(Renderer& renderer) {
    if (changed.size() > 32) { // One large transfer is quicker than many small ones.
        for (const Range& range : changed) changed[0] = {std::min(changed[0].from, range.from), std::max(changed[0].to, range.to)};
        changed.resize(1);
    }
    for (const Range& range : changed) renderer.Upload(vertices, range.from, range.to);
    changed.clear();
}

} // namespace engine
