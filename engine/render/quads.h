// The quadrilaterals of all graphics on show, twice: in their graphic's own terms, and as the graphics card reads them.
// Each graphic has a block of its own with some room to spare, so that a change writes that block and no other.
#pragma once
#include "engine/render/renderer.h"
#include "engine/render/sheet.h"

namespace engine {

struct Standing { // how an object stands on the screen
    Affine world;
    Rect rect;         // its own
    Rect clip, within; // shown of itself, and of what is below it; in canvas units
    float alpha = 1;
    int order = 0; // its canvas's
    bool operator==(const Standing&) const = default;
};

struct Block {
    unsigned first = 0, room = 0;
};

class Quads {
  public:
    bool Put(Block& block, const std::vector<Quad>& drawn); // true: the block has another place, or another size
    void Stand(const Block& block, const Standing& standing);
    void Give(Block& block);
    bool Upload(Renderer& renderer); // false: there was no change

  private:
    std::vector<Quad> quads;
    std::vector<Vertex> vertices;
    std::map<unsigned, std::vector<unsigned>> free; // blocks by their room
    struct Range {
        size_t from, to;
    };
    std::vector<Range> changed;
};

} // namespace engine
