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
    block = {};
}

void Quads::Stand(const Block& block, const Standing& standing) {
    if (!block.room) return;
    auto eighths = [](float units) { return short(Clamp(units * 8, -32767, 32767)); };
    const Rect& clip = standing.clip;
    Vertex vertex{.clip = {eighths(clip.x), eighths(clip.y), eighths(clip.Right()), eighths(clip.Top())}};
    Vertex* out = &vertices[block.first * 4];
    for (unsigned i = block.first; i < block.first + block.room; ++i) {
        const Quad& quad = quads[i];
        vertex.array = quad.array, vertex.layer = quad.layer, vertex.grey = quad.grey;
        for (int c = 0; c < 4; ++c) {
            vertex.at = standing.world * quad.at[c];
            vertex.part[0] = quad.part[c][0], vertex.part[1] = quad.part[c][1];
            vertex.color = quad.color[c];
            vertex.color.a = static_cast<unsigned char>(quad.color[c].a * standing.alpha + 0.5f);
            *out++ = vertex;
        }
    }
    size_t from = block.first * 4, to = from + block.room * 4;
    if (!changed.empty() && changed.back().to == from) changed.back().to = to;
    else changed.push_back({from, to});
}

bool Quads::Upload(Renderer& renderer) {
    if (changed.empty()) return false;
    if (changed.size() > 32) { // one large transfer is quicker than many small ones
        for (const Range& range : changed) changed[0] = {std::min(changed[0].from, range.from), std::max(changed[0].to, range.to)};
        changed.resize(1);
    }
    for (const Range& range : changed) renderer.Upload(vertices, range.from, range.to);
    changed.clear();
    return true;
}

} // namespace engine
