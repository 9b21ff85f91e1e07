// Stands in for the drawing half of the engine until that is there: keeps what a painter was given.
#include "engine/core/describe.h"
#include "engine/render/painter.h"
#include "engine/ui/graphic.h"

namespace engine {

struct Picture {
    Pixels pixels;
};
Sprite Sprite::Of(Pixels pixels, std::string, Edges) {
    Sprite sprite;
    sprite.picture = std::make_shared<const Picture>(std::move(pixels));
    return sprite;
}
Rect Painter::Space() const { return {}; }
float Painter::PixelsPerUnit() const { return 1; }
void Painter::Draw(const Sprite&, Rect, Color) {}
void Graphic::Changed() {}
DESCRIBE(Graphic, Widget, FIELD(color));

} // namespace engine
