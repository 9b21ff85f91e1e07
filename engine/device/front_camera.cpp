#include "engine/device/front_camera.h"
#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr int PortraitWidth = 480, PortraitHeight = 640;

// The centre is measured from the upper left corner of the portrait.
struct Ellipse {
    float x, y, radiusX, radiusY;
    Color color;
};

} // namespace

// These ellipses paint a young person in a green cap, as the game draws its player.
constexpr Ellipse Face[] = {
    {240, 300, 178, 170, 0x3A3046}, {240, 660, 210, 180, 0x2FA08A}, {240, 640, 120, 170, 0xFFF3DC}, {240, 470, 44, 70, 0xF2BFA2},
    {240, 330, 136, 136, 0xFFD9C2}, {150, 262, 72, 50, 0x3A3046},   {250, 252, 74, 52, 0x3A3046},   {335, 264, 66, 48, 0x3A3046},
    {240, 190, 172, 104, 0x2FA08A}, {240, 236, 190, 26, 0x1F7F70},  {240, 160, 30, 30, 0xFFF3DC},   {184, 340, 22, 30, 0x3A3046},
    {296, 340, 22, 30, 0x3A3046},   {177, 328, 8, 10, 0xFFFFFF},    {289, 328, 8, 10, 0xFFFFFF},    {148, 384, 24, 14, 0xFFAFA5},
    {332, 384, 24, 14, 0xFFAFA5},   {240, 398, 30, 24, 0xC8505A},   {240, 386, 36, 20, 0xFFD9C2}};

// Returns how much of the pixel at that point lies inside the ellipse, from 0 to 1.
static float Coverage(const Ellipse& ellipse, float x, float y) {
    const float depth = 1 - std::hypot((x - ellipse.x) / ellipse.radiusX, (y - ellipse.y) / ellipse.radiusY);
    return std::clamp(depth * std::min(ellipse.radiusX, ellipse.radiusY) + 0.5f, 0.f, 1.f);
}

static Color ColorAt(float x, float y) {
    constexpr float OutlineWidth = 7, LeastOutlinedRadius = 60; // The small parts of the face have no outline.
    constexpr Color OutlineColor = 0x47285E;
    Color color = Color(0xFFF0D9).Toward(0xFFC4CF, y / PortraitHeight);
    for (const Ellipse& ellipse : Face) {
        const Ellipse outline{ellipse.x, ellipse.y, ellipse.radiusX + OutlineWidth, ellipse.radiusY + OutlineWidth, OutlineColor};
        if (ellipse.radiusX > LeastOutlinedRadius) color = color.Toward(outline.color, Coverage(outline, x, y));
        color = color.Toward(ellipse.color, Coverage(ellipse, x, y));
    }
    return color;
}

namespace {

class PaintedCamera : public FrontCamera {
  public:
    PaintedCamera() { angle = 270; } // The sensor lies on its side, as it does in phones.

    bool IsThere() const override { return true; }

    void SetOn(bool on) override {
        if (!on || static_cast<const Sprite&>(picture)) return;
        Pixels pixels{PortraitHeight, PortraitWidth, {}, true};
        for (int row = 0; row < pixels.height; ++row)
            for (int column = 0; column < pixels.width; ++column) {
                Color c = ColorAt(float(row), float(pixels.width - 1 - column));
                pixels.rgba.insert(pixels.rgba.end(), {c.r, c.g, c.b, 255});
            }
        picture = Sprite::Of(std::move(pixels), "front camera");
    }
};

} // namespace

std::unique_ptr<FrontCamera> FrontCamera::Create() { return std::make_unique<PaintedCamera>(); }

} // namespace engine
