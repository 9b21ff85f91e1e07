#include "engine/device/front_camera.h"
#include <algorithm>
#include <cmath>

namespace engine {

namespace {

// The place is counted from the upper left corner of a portrait of 480 x 640.
struct Disc {
    float x, y, across, down;
    Color color;
};

constexpr Disc Face[] = {{240, 290, 172, 186, 0x5B4A6B}, {240, 640, 200, 190, 0x59B8EB}, {240, 460, 46, 80, 0xF2BFA2},
                         {240, 320, 124, 146, 0xFFD2B8}, {240, 196, 140, 62, 0x5B4A6B},  {190, 318, 13, 17, 0x3A3046},
                         {290, 318, 13, 17, 0x3A3046},   {160, 364, 24, 15, 0xFFAFA5},   {320, 364, 24, 15, 0xFFAFA5},
                         {240, 380, 40, 32, 0xC8505A},   {240, 364, 46, 28, 0xFFD2B8}};

Color ColorAt(float x, float y) {
    Color color = Color(0xFFF0D9).Toward(0xFFC4CF, y / 640);
    for (const Disc& disc : Face) {
        float inside = 1 - std::hypot((x - disc.x) / disc.across, (y - disc.y) / disc.down);
        color = color.Toward(disc.color, std::clamp(inside * std::min(disc.across, disc.down) + 0.5f, 0.f, 1.f));
    }
    return color;
}

class PaintedCamera : public FrontCamera {
  public:
    PaintedCamera() { Angle = 270; } // The sensor lies on its side, as in phones.

    bool IsThere() const override { return true; }

    void SetOn(bool on) override {
        if (!on || static_cast<const Sprite&>(Picture)) return;
        Pixels pixels{640, 480, {}, true};
        for (int row = 0; row < pixels.height; ++row)
            for (int column = 0; column < pixels.width; ++column) {
                Color c = ColorAt(float(row), float(pixels.width - 1 - column));
                pixels.rgba.insert(pixels.rgba.end(), {c.r, c.g, c.b, 255});
            }
        Picture = Sprite::Of(std::move(pixels), "front camera");
    }
};

} // namespace

std::unique_ptr<FrontCamera> FrontCamera::Create() { return std::make_unique<PaintedCamera>(); }

} // namespace engine
