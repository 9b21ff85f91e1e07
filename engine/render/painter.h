// What a graphic draws with: quadrilaterals of sprites, in its own terms. Glyphs are small sprites too,
// and no sprite is a plain colour.
#pragma once
#include "engine/render/sprite.h"

namespace engine {

struct Corner {
    Vec2 at, part; // where, and which part of the sprite: (0, 0) is its lower left corner, (1, 1) its upper right
    Color color;
};

class Painter {
  public:
    Rect Space() const; // the graphic's own rectangle
    float PixelsPerUnit() const; // as the picture comes out: glyphs are made in their true size
    void Draw(const Sprite& sprite, Rect where, Color color);
    void Draw(const Sprite& sprite, Rect part, Rect where, Color color); // the part in the same terms as a corner's
    void Draw(const Sprite& sprite, const Corner (&corners)[4]); // from the lower left, against the clock
    void FillRect(Rect where, Color color);
    void StandOnPixels(); // its place is rounded to whole ones, unless it is turned or scaled: what is made to measure stays sharp

  private:
    friend class Screen;
    struct Sheet* sheet = nullptr;
};

} // namespace engine
