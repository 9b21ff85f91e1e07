// Graphics draw themselves with this. They draw quads that show a sprite, in their own coordinates. Glyphs are small sprites too,
// and a null sprite draws a plain colour.
#pragma once
#include "engine/render/sprite.h"

namespace engine {

struct Corner {
    Vec2 position;
    // The texture coordinate. (0, 0) is the sprite's lower left corner, and (1, 1) its upper right.
    Vec2 uv;
    Color color;
};

// Returns the factor, at most 1, by which a nine-slice border shrinks to fit into a rectangle of this size. One factor for both axes
// keeps round corners round.
float BorderScale(const Edges& border, Vec2 size);

class Painter {
  public:
    // Returns the graphic's own rectangle.
    Rect Space() const;
    // Returns the scale of the output, so that glyphs can be rasterised in their true size.
    float PixelsPerUnit() const;
    void Draw(const Sprite& sprite, Rect target, Color color);
    // Draws a part of the sprite, which is given in texture coordinates.
    void Draw(const Sprite& sprite, Rect part, Rect target, Color color);
    // Draws a quad, whose corners go counter-clockwise from the lower left.
    void Draw(const Sprite& sprite, const Corner (&corners)[4]);
    void FillRect(Rect target, Color color);
    // Snaps the graphic to whole pixels unless it is rotated or scaled, so that glyphs stay sharp.
    void SnapToPixels();

  private:
    friend class Screen;
    struct PaintContext* context = nullptr;
};

} // namespace engine
