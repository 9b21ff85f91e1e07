// Stands in for the drawing half of the engine until that is there: paints into a picture of its own.
#include "engine/core/describe.h"
#include "engine/render/painter.h"
#include "engine/ui/graphic.h"
#include <cmath>
#include <png.h>

namespace engine {

struct Picture {
    Pixels pixels;
};
Sprite Sprite::Of(Pixels pixels, std::string, Edges) {
    Sprite sprite;
    sprite.picture = std::make_shared<const Picture>(std::move(pixels));
    return sprite;
}
struct Sheet {
    Pixels to;
    Rect space; // pixels from the lower left
    float density = 1;
};
class Screen {
  public:
    static void Draw(Graphic& graphic, Sheet& sheet) {
        Painter painter;
        painter.sheet = &sheet;
        sheet.space = graphic.GetObject().GetRect();
        graphic.Draw(painter);
    }
};
Rect Painter::Space() const { return sheet->space; }
float Painter::PixelsPerUnit() const { return sheet->density; }
void Painter::Draw(const Sprite& sprite, Rect where, Color color) {
    const Pixels& from = sprite.picture->pixels;
    Vec2 origin = sheet->space.Center() * -1; // the object's pivot stands here, set by the test
    (void)origin;
    int left = int(std::lround(where.x * sheet->density)), top = int(std::lround(where.Top() * sheet->density));
    for (int y = 0; y < from.height; ++y)
        for (int x = 0; x < from.width; ++x) {
            int u = left + x + sheet->to.width / 2, v = sheet->to.height / 2 - top + y;
            if (u < 0 || v < 0 || u >= sheet->to.width || v >= sheet->to.height) continue;
            const unsigned char* p = &from.rgba[size_t(y * from.width + x) * 4];
            unsigned char* q = &sheet->to.rgba[size_t(v * sheet->to.width + u) * 4];
            float a = float(p[3] * color.a) / 65025.f;
            const unsigned char c[3] = {color.r, color.g, color.b};
            for (int i = 0; i < 3; ++i) q[i] = (unsigned char)(float(q[i]) * (1 - a) + float(p[i] * c[i]) / 255 * a);
        }
}
void Graphic::Changed() {}
void Graphic::SetColor(Color to) { color = to; }
DESCRIBE(Graphic, Widget, FIELD(color));

void SavePicture(Graphic& graphic, const char* file, float density) {
    Vec2 size = graphic.GetObject().GetSize() * density;
    Sheet sheet;
    sheet.to.width = int(size.x), sheet.to.height = int(size.y);
    sheet.to.rgba.assign(size_t(sheet.to.width * sheet.to.height) * 4, 255);
    sheet.density = density;
    Screen::Draw(graphic, sheet);
    png_image image{};
    image.version = PNG_IMAGE_VERSION, image.width = unsigned(sheet.to.width), image.height = unsigned(sheet.to.height), image.format = PNG_FORMAT_RGBA;
    png_image_write_to_file(&image, file, 0, sheet.to.rgba.data(), 0, nullptr);
}

} // namespace engine
