// What a graphic draws with: quadrilaterals of sprites, in its own terms. Glyphs are small sprites too,
// and no sprite is a plain colour.
#pragma once
#include "engine/render/sprite.h"

namespace engine {

struct Corner {
    // These are the position and the texture coordinate: (0, 0) is the sprite's lower left corner, and (1, 1) its upper right.
    Vec2 at, part;
    Color color;
};

class Painter {
  public:
    // Returns the graphic's own rectangle.
    Rect Space() const;
    // Returns the scale of the output, so that glyphs can be rasterised in their true size.
    float PixelsPerUnit() const;
    void Draw(const Sprite& sprite, Rect where, Color color);
    // Draws a part of the sprite, given in texture coordinates like a corner's.
    void Draw(const Sprite& sprite, Rect part, Rect where, Color color);
    // Draws a quad, whose corners go counter-clockwise from the lower left.
    void Draw(const Sprite& sprite, const Corner (&corners)[4]);
    void FillRect(Rect where, Color color);
    // Snaps the graphic to whole pixels unless it is rotated or scaled, so that what was rasterised to size stays sharp.
    void StandOnPixels();

  private:
    friend class Screen;
    struct Sheet* sheet = nullptr;
};

} // namespace engine
