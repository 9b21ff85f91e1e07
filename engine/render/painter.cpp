#include "engine/render/painter.h"
#include "engine/render/sheet.h"
#include <algorithm>

namespace engine {

Rect Painter::Space() const { return sheet->space; }

float Painter::PixelsPerUnit() const { return sheet->pixelsPerUnit; }

// In how many pixels of the screen a pixel of the picture is shown, along the side where it is fewer.
static float ScaleOf(const Corner (&corners)[4], const Rect& part) {
    auto along = [&](const Corner& a, const Corner& b) {
        Vec2 way = b.part - a.part;
        float pixels = Vec2{way.x * part.width, way.y * part.height}.Length();
        return pixels > 0 ? (b.at - a.at).Length() / pixels : 1;
    };
    return std::min(along(corners[0], corners[1]), along(corners[1], corners[2]));
}

void Painter::Draw(const Sprite& sprite, const Corner (&corners)[4]) {
    const Picture& picture = *(sprite ? sprite : sheet->white).picture;
    Region& region = *picture.region;
    const auto& [page, spot] = sheet->atlas.Find(region, ScaleOf(corners, picture.part) * sheet->scale);
    if (sheet->regions.empty() || sheet->regions.back() != picture.region) sheet->regions.push_back(picture.region);
    float across = 16.f * spot.width / region.width, down = 16.f * spot.height / region.height;
    Quad& quad = sheet->quads.emplace_back();
    quad.page = page.get();
    quad.isOpaque = region.isOpaque;
    quad.grey = sheet->grey;
    for (int i = 0; i < 4; ++i) {
        float x = picture.part.x + corners[i].part.x * picture.part.width, y = picture.part.y + corners[i].part.y * picture.part.height;
        quad.at[i] = corners[i].at;
        quad.part[i][0] = static_cast<unsigned short>(spot.x * 16 + x * across + 0.5f);
        quad.part[i][1] = static_cast<unsigned short>(spot.y * 16 + (region.height - y) * down + 0.5f);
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

void Painter::FillRect(Rect where, Color color) { Draw(Sprite(), where, color); }

void Painter::StandOnPixels() { sheet->onPixels = true; }

} // namespace engine
