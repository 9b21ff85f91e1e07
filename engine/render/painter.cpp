#include "engine/render/painter.h"
#include "engine/render/sheet.h"

namespace engine {

Rect Painter::Space() const { return sheet->space; }
float Painter::PixelsPerUnit() const { return sheet->pixelsPerUnit; }

void Painter::Draw(const Sprite& sprite, const Corner (&corners)[4]) {
    const Picture& picture = *(sprite ? sprite : sheet->white).picture;
    Region& region = *picture.region;
    sheet->pages.Place(region);
    if (sheet->regions.empty() || sheet->regions.back() != picture.region) sheet->regions.push_back(picture.region);
    float across = 16.f * region.spot.width / region.width, down = 16.f * region.spot.height / region.height;
    Quad& quad = sheet->quads.emplace_back();
    quad.array = region.array, quad.layer = region.layer, quad.grey = sheet->grey;
    for (int i = 0; i < 4; ++i) {
        float x = picture.part.x + corners[i].part.x * picture.part.width, y = picture.part.y + corners[i].part.y * picture.part.height;
        quad.at[i] = corners[i].at;
        quad.part[i][0] = static_cast<unsigned short>(region.spot.x * 16 + x * across + 0.5f);
        quad.part[i][1] = static_cast<unsigned short>(region.spot.y * 16 + (region.height - y) * down + 0.5f);
        quad.color[i] = corners[i].color;
    }
}
void Painter::Draw(const Sprite& sprite, Rect part, Rect where, Color color) {
    Draw(sprite, {{{where.x, where.y}, {part.x, part.y}, color},
                  {{where.Right(), where.y}, {part.Right(), part.y}, color},
                  {{where.Right(), where.Top()}, {part.Right(), part.Top()}, color},
                  {{where.x, where.Top()}, {part.x, part.Top()}, color}});
}
void Painter::Draw(const Sprite& sprite, Rect where, Color color) { Draw(sprite, {0, 0, 1, 1}, where, color); }
void Painter::Fill(Rect where, Color color) { Draw(Sprite(), where, color); }

} // namespace engine
