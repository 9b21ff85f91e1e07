// The quadrilaterals of all graphics on show, twice: in their graphic's own terms, and as the graphics card reads them.
// Each graphic has a block of its own with some room to spare, so that a change writes that block and no other.
#pragma once
#include "engine/render/damage.h"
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
    // Whatever a change does to the screen is added to the damage.
    Quads(TextureAtlas& atlas, Damage& damage) : atlas(atlas), damage(damage) {}

    bool Put(Block& block, const std::vector<Quad>& drawn); // true: the block has another place, or another size
    void Stand(const Block& block, const Standing& standing, const Affine& world);
    void Give(Block& block);
    void Upload(Renderer& renderer); // the vertices that have changed since the last time

    const std::vector<Footprint>& Footprints() const { return footprints; }

  private:
    void Erase(const Block& block);
    const AtlasPage* PlaceMask(const Sprite& mask, Vertex& vertex);
    Footprint FootprintOf(unsigned quad, const Cut& cut, const AtlasPage* maskPage) const;
    TextureAtlas& atlas;
    Damage& damage;
    std::vector<Quad> quads;
    std::vector<Footprint> footprints; // one for each quad
    std::vector<Vertex> vertices;
    std::map<unsigned, std::vector<unsigned>> free; // blocks by their room

    struct Range {
        size_t from, to;
    };

    std::vector<Range> changed;
};

} // namespace engine
