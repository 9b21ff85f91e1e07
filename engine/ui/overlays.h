// Small pictures that are laid over a large one, such as closed eyes over a face. They share a picture file, whose sheet says where each
// belongs: its name, its rectangle in that file, and its lower left corner in the large picture, all in pixels from the lower left corner:
//   blink 0 0 260 91 250 388
#pragma once
#include "engine/render/sprite.h"

namespace engine {

struct Overlay {
    std::string name;
    Sprite sprite;
    // The lower left corner in the large picture.
    Vec2 position;

    // Returns where the overlay lies when the large picture, of this size, is shown in a rectangle.
    Rect PlaceOn(Vec2 pictureSize, const Rect& shown) const;
};

// Returns the overlays of a sheet in its order, or none if there is no such sheet.
std::vector<Overlay> FindOverlays(const std::string& sheet);

} // namespace engine
