// The quadrilaterals of all graphics on show, twice: in their graphic's own terms, and as the graphics card reads them.
// Each graphic has a block of its own with some room to spare, so that a change writes that block and no other.
#pragma once
#include "engine/render/damage.h"
#include "engine/render/renderer.h"
#include "engine/render/sheet.h"

namespace engine {

// Says which part of an object is visible.
struct Cut {
    // This is in canvas units.
    Rect clip;
    Sprite mask;
    // Maps canvas units to the mask's texture coordinates.
    Affine toMask;
    bool maskReadsGrey = false;
    bool operator==(const Cut&) const = default;
};

// This is an object's state on the screen.
struct Standing {
    Affine world;
    // This is the object's own rectangle.
    Rect rect;
    // `cut` applies to the object, and `within` to its descendants.
    Cut cut, within;
    float alpha = 1;
    // This is the order of its canvas.
    int order = 0;
    bool operator==(const Standing&) const = default;
};

struct Block {
    unsigned first = 0, room = 0;
};

class Quads {
  public:
    // Whatever a change does to the screen is added to the damage.
    Quads(TextureAtlas& atlas, Damage& damage) : atlas(atlas), damage(damage) {}

    // Stores the quads. Returns true if the block has moved or changed its size.
    bool Put(Block& block, const std::vector<Quad>& drawn);
    void Stand(const Block& block, const Standing& standing, const Affine& world);
    void Give(Block& block);
    // Uploads the vertices that have changed since the last call.
    void Upload(Renderer& renderer);

    const std::vector<Footprint>& Footprints() const { return footprints; }

  private:
    void Erase(const Block& block);
    const AtlasPage* PlaceMask(const Sprite& mask, Vertex& vertex);
    Footprint FootprintOf(unsigned quad, const Cut& cut, const AtlasPage* maskPage) const;
    TextureAtlas& atlas;
    Damage& damage;
    std::vector<Quad> quads;
    std::vector<Footprint> footprints; // One for each quad.
    std::vector<Vertex> vertices;
    // Maps a capacity to the free blocks that have it.
    std::map<unsigned, std::vector<unsigned>> free;

    struct Range {
        size_t from, to;
    };

    std::vector<Range> changed;
};

} // namespace engine
