// The large opaque pictures of a frame. What changes behind them cannot be seen, so it need not be drawn.
#pragma once
#include "engine/render/damage.h"
#include "engine/render/draw_list.h"

namespace engine {

class Occluders {
  public:
    // Finds them among the quads, whose order goes from the back to the front.
    void Find(const std::vector<Footprint>& footprints, const std::vector<unsigned>& order, const Rect& canvas, float pixelSize);

    // Returns whether a quad that hides this rectangle is large enough to be one of them.
    bool IsOccluder(const Rect& opaque) const { return opaque.width * opaque.height >= minArea; }

    // Adds the visible part of a change to the damage. The quad has changed somewhere in this area.
    void AddVisiblePart(const Rect& changed, unsigned quad, Damage& damage) const;

  private:
    struct Occluder {
        unsigned position; // In the drawing order.
        Rect hidden;
    };

    void AddRemainder(const Rect& changed, size_t firstOccluder, Damage& damage) const;

    float minArea = 0;
    // From the back to the front.
    std::vector<Occluder> occluders;
    // Maps a quad to its position in the drawing order.
    std::vector<unsigned> positions;
};

} // namespace engine
