#include "engine/render/quads.h"
#include <algorithm>

namespace engine {

static unsigned RoomFor(unsigned count) { // a picture stays one; a text may grow a little
    return count <= 1 ? count : (count + count / 4 + 4) / 4 * 4;
}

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
            vertices.resize(quads.size() * 4);
        }
    }
    auto end = std::copy(drawn.begin(), drawn.end(), quads.begin() + block.first);
    std::fill(end, quads.begin() + block.first + block.room, Quad{});
    return moves;
}

void Quads::Give(Block& block) {
    if (block.room) free[block.room].push_back(block.first);
    Changes(block);
    block = {};
}

void Quads::Changes(const Block& block) {
    if (low == high && block.room) low = high = vertices[block.first * 4].at;
    for (unsigned i = block.first * 4, end = i + block.room * 4; i < end; ++i) {
        Vec2 at = vertices[i].at;
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
}

void Quads::Mask(const Sprite& mask, Vertex& vertex) {
    const Picture& picture = *mask.picture;
    Region& region = *picture.region;
    const auto& [page, spot, array, layer] = atlas.Find(region);
    if (array > 6 || layer > 31) return; // beyond some gigabytes of pictures
    vertex.mask = static_cast<unsigned char>(array << 5 | layer);
    hasMasks = true;
    float x = float(spot.width) / region.width, y = float(spot.height) / region.height;
    const Rect& part = picture.part;
    float place[]{spot.x + part.x * x, spot.y + (region.height - part.Top()) * y, part.width * x, part.height * y};
    for (int i = 0; i < 4; ++i) vertex.maskPlace[i] = static_cast<unsigned short>(place[i]);
}

void Quads::Stand(const Block& block, const Standing& standing, const Affine& world) {
    if (!block.room) return;
    Changes(block);
    auto toShort = [](float value) { return short(Clamp(value, -32767, 32767)); };
    const Rect& clip = standing.cut.clip;
    Vertex vertex{.mask = NoMask, .clip = {toShort(clip.x * 8), toShort(clip.y * 8), toShort(clip.Right() * 8), toShort(clip.Top() * 8)}};
    if (standing.cut.mask) Mask(standing.cut.mask, vertex);
    if (standing.cut.maskReadsGrey) vertex.maskPlace[0] |= GreyMask;
    Vertex* out = &vertices[block.first * 4];
    for (unsigned i = block.first; i < block.first + block.room; ++i) {
        const Quad& quad = quads[i];
        vertex.array = quad.array;
        vertex.layer = quad.layer;
        vertex.grey = quad.grey;
        for (int c = 0; c < 4; ++c) {
            vertex.at = world * quad.at[c];
            vertex.part[0] = quad.part[c][0];
            vertex.part[1] = quad.part[c][1];
            vertex.color = quad.color[c];
            vertex.color.a = static_cast<unsigned char>(quad.color[c].a * standing.alpha + 0.5f);
            if (vertex.mask != NoMask) {
                Vec2 part = standing.cut.toMask * vertex.at * 4096;
                vertex.maskPart[0] = toShort(part.x);
                vertex.maskPart[1] = toShort(part.y);
            }
            *out++ = vertex;
        }
    }
    Changes(block);
    size_t from = block.first * 4, to = from + block.room * 4;
    if (!changed.empty() && changed.back().to == from) changed.back().to = to;
    else changed.push_back({from, to});
}

Rect Quads::Upload(Renderer& renderer) {
    if (changed.size() > 32) { // one large transfer is quicker than many small ones
        for (const Range& range : changed) changed[0] = {std::min(changed[0].from, range.from), std::max(changed[0].to, range.to)};
        changed.resize(1);
    }
    for (const Range& range : changed) renderer.Upload(vertices, range.from, range.to);
    changed.clear();
    Rect area{low.x, low.y, high.x - low.x, high.y - low.y};
    low = high = {};
    return area;
}

} // namespace engine
