// The quads of all shown objects. They are kept in their object's own coordinates, and as vertices for the graphics card.
// Each object has a block of its own with some capacity to spare, so that a change rewrites only that block.
#pragma once
#include "engine/render/occluders.h"
#include "engine/render/paint_context.h"
#include "engine/render/renderer.h"

namespace engine {

// Says which part of an object is visible.
struct Clipping {
    // In canvas units.
    Rect clip;
    Sprite mask;
    // The size of the rectangle that the mask covers, in the units of the object that it belongs to.
    Vec2 maskSize;
    // Maps canvas units to fractions of that rectangle.
    Affine toMask;
    bool maskReadsGrey = false;
    bool operator==(const Clipping&) const = default;
};

// All that decides how an object's quads appear on the screen.
struct DrawState {
    Affine world;
    // The object's own rectangle.
    Rect rect;
    // `clipping` applies to the object, and `childClipping` to its descendants.
    Clipping clipping, childClipping;
    float alpha = 1;
    // The order of its canvas.
    int order = 0;
    bool operator==(const DrawState&) const = default;
};

// A range of quads that belongs to one object.
struct Block {
    unsigned first = 0, capacity = 0;
};

class Quads {
  public:
    Quads(TextureAtlas& atlas, Damage& damage) : atlas(atlas), damage(damage) {}

    // Stores the quads. Returns true if the block has moved or changed its size.
    bool Store(Block& block, const std::vector<Quad>& drawn);
    // Writes the block's vertices.
    void WriteVertices(const Block& block, const DrawState& drawState, const Affine& world);
    // Frees the block, so that others can use its place.
    void Free(Block& block);
    // Adds the visible part of all changes since the last call to the damage. The order goes from the back to the front.
    void AddDamage(const std::vector<unsigned>& order);

    // Has the occluders found again. Must follow every change of the order.
    void InvalidateOccluders() { areOccludersValid = false; }

    // Uploads the vertices that have changed since the last call.
    void Upload(Renderer& renderer);

    const std::vector<Footprint>& Footprints() const { return footprints; }

    // The width of a pixel in canvas units.
    float pixelSize = 1;

  private:
    void Allocate(Block& block, unsigned capacity);
    void MarkChanged(size_t firstVertex, size_t endVertex);
    const AtlasPage* FindMask(const Clipping& clipping, Vertex& vertex);
    Footprint FootprintOf(unsigned quad, const Clipping& clipping, const AtlasPage* maskPage, bool isTurned) const;
    void ReplaceFootprint(unsigned quad, const Footprint& footprint);

    TextureAtlas& atlas;
    Damage& damage;
    std::vector<Quad> quads;
    std::vector<Footprint> footprints; // One for each quad.
    std::vector<Vertex> vertices; // Four for each quad.
    // Maps a capacity to the first quads of the free blocks that have it.
    std::map<unsigned, std::vector<unsigned>> freeBlocks;

    struct Range {
        size_t first, end;
    };

    // The vertices that have not been uploaded yet.
    std::vector<Range> changed;

    struct Change {
        Rect area;
        unsigned quad;
    };

    // What has changed since the damage was last told.
    std::vector<Change> changes;
    // Blocks that can be used again in the next frame. Until then, `changes` may name their quads.
    std::vector<Block> freed;
    Occluders occluders;
    bool areOccludersValid = false;
};

} // namespace engine
