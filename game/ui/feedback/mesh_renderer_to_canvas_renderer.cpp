// An effect's mesh in the UI. The game has no meshes, so it is a rectangle on which a sprite repeats; animations tint and scroll it.
#include "engine/core/describe.h"
#include "engine/render/painter.h"
#include "engine/ui/image.h"
#include <cmath>

namespace game {
using namespace engine;

class MeshRendererToCanvasRenderer : public Graphic {
    COMPONENT(MeshRendererToCanvasRenderer)
  private:
    void Draw(Painter& painter) const override;

    Sprite sprite;
    // Without a name, _Color does not count.
    std::string _ColorName = "_TintColor";
    Color _Color;
    Vec2 _Tiling{1, 1};
    Vec2 _Offset;
};

DESCRIBE(MeshRendererToCanvasRenderer, Graphic, FIELD(sprite), FIELD(_ColorName), FIELD(_Color), FIELD(_Tiling), FIELD(_Offset));

void MeshRendererToCanvasRenderer::Draw(Painter& painter) const {
    constexpr float MostTiles = 64; // Along one side.
    Rect space = painter.Space();
    Rect shown{_Offset.x - std::floor(_Offset.x), _Offset.y - std::floor(_Offset.y), Clamp(_Tiling.x, 0, MostTiles),
               Clamp(_Tiling.y, 0, MostTiles)};
    if (shown.width <= 0 || shown.height <= 0) return;
    Vec2 tile{space.width / shown.width, space.height / shown.height};
    for (float y = 0; y < shown.Top(); ++y)
        for (float x = 0; x < shown.Right(); ++x) {
            Rect part = Rect{x, y, 1, 1}.Within(shown);
            Rect where{space.x + (part.x - shown.x) * tile.x, space.y + (part.y - shown.y) * tile.y, part.width * tile.x,
                       part.height * tile.y};
            painter.Draw(sprite, {part.x - x, part.y - y, part.width, part.height}, where, _ColorName.empty() ? color : _Color);
        }
}

} // namespace game
