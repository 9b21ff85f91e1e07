// The quadrilaterals of all graphics on show, twice: in their graphic's own terms, and as the graphics card reads them.
// Each graphic has a block of its own with some room to spare, so that a change writes that block and no other.
#pragma once
#include "engine/render/renderer.h"
#include "engine/render/sheet.h"

namespace engine {

struct Cut { // what of an object shows
    Rect clip; // in canvas units
    Sprite mask;
    Affine toMask; // from the canvas to parts of it
    bool maskReadsGrey = false;
    bool operator==(const Cut&) const = default;
};

struct Standing { // how an object stands on the screen
    Affine world;
    Rect rect; // its own
    Cut cut, within; // itself, and what is below it
    float alpha = 1;
    int order = 0; // its canvas's
    bool operator==(const Standing&) const = default;
};

struct Block {
    unsigned first = 0, room = 0;
};

class Quads {
  public:
    explicit Quads(TextureAtlas& atlas) : atlas(atlas) {}

    bool Put(Block& block, const std::vector<Quad>& drawn); // true: the block has another place, or another size
    void Stand(const Block& block, const Standing& standing, const Affine& world);
    void Give(Block& block);
    Rect Upload(Renderer& renderer); // where something has changed since the last time

    bool HasMasks() const { return hasMasks; }

  private:
    void Changes(const Block& block);
    void Mask(const Sprite& mask, Vertex& vertex);
    TextureAtlas& atlas;
    bool hasMasks = false;
    Vec2 low, high; // of what has changed
    std::vector<Quad> quads;
    std::vector<Vertex> vertices;
    std::map<unsigned, std::vector<unsigned>> free; // blocks by their room

    struct Range {
        size_t from, to;
    };

    std::vector<Range> changed;
};

} // namespace engine
