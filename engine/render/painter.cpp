/*
 * Turns each call into quads at the end of the context's list. The overloads for rectangles build
 * four corners and pass them to the one for corners, which asks the atlas for a suitable mip level
 * and converts the texture coordinates to steps on its page. The context has to be set before any
 * method is called.
 */
#include "engine/render/painter.h"
#include "engine/render/paint_context.h"
#include <algorithm>

namespace engine {

// Borders of 30 + 30 in a width of 40 give 2/3. Without borders the result is 1, even for a size
// of 0, so nothing is divided by zero.
static float ScaleToFit(float borders, float available) { return borders > available ? available / borders : 1; }

float BorderScale(const Edges& border, Vec2 size) {
    return std::min(ScaleToFit(border.left + border.right, size.x), ScaleToFit(border.top + border.bottom, size.y));
}

Rect Painter::Space() const { return context->space; }

float Painter::PixelsPerUnit() const { return context->pixelsPerUnit; }

// Returns the length of an edge in canvas units for each pixel of the picture.
static float EdgeScale(const Corner& a, const Corner& b, const Rect& part) {
    Vec2 uvs = b.uv - a.uv;
    float pixels = Vec2{uvs.x * part.width, uvs.y * part.height}.Length();
    // An edge along which the texture does not change has no scale of its own and counts as 1.
    return pixels > 0 ? (b.position - a.position).Length() / pixels : 1;
}

// Returns the smaller of the scales along the quad's two sides.
static float ScaleOf(const Corner (&corners)[4], const Rect& part) {
    // Corners 0 to 1 are the lower side and 1 to 2 the right one. A picture squeezed to half its
    // width but not its height gives 0.5.
    return std::min(EdgeScale(corners[0], corners[1], part), EdgeScale(corners[1], corners[2], part));
}

void Painter::Draw(const Sprite& sprite, const Corner (&corners)[4]) {
    const Picture& picture = *(sprite ? sprite : context->white).picture;
    Region& region = *picture.region;
    const auto& [page, rect] = context->atlas.Find(region, ScaleOf(corners, picture.part) * context->scale);
    // Compares only with the last region. That keeps a run of quads from one picture to a single
    // entry; a region that returns later is entered again, which merely holds it twice.
    if (context->regions.empty() || context->regions.back() != picture.region) context->regions.push_back(picture.region);
    constexpr int Steps = Quad::UvStepsPerPixel;
    // In a smaller mip level, a pixel of the picture has fewer steps.
    float stepsX = float(Steps) * rect.width / region.width, stepsY = float(Steps) * rect.height / region.height;
    Quad& quad = context->quads.emplace_back();
    quad.page = page.get();
    quad.isOpaque = region.isOpaque;
    // A mere part of the region may be cut through visible pixels, so its edges do not count as
    // clear.
    quad.hasClearEdges = region.hasClearEdges && picture.part == Rect{0, 0, float(region.width), float(region.height)};
    quad.grey = context->grey;
    for (int i = 0; i < 4; ++i) {
        const Corner& corner = corners[i];
        float x = picture.part.x + corner.uv.x * picture.part.width, y = picture.part.y + corner.uv.y * picture.part.height;
        quad.positions[i] = corner.position;
        // The 0.5 rounds to the nearest step. With 16 steps for each pixel, 16 bits reach just
        // short of 4096 pixels, and the value must not be negative.
        quad.uvs[i][0] = static_cast<unsigned short>(rect.x * Steps + x * stepsX + 0.5f);
        // Pictures count y from the bottom and pages count rows from the top, hence the flip: y =
        // region.height lands on rect.y.
        quad.uvs[i][1] = static_cast<unsigned short>(rect.y * Steps + (region.height - y) * stepsY + 0.5f);
        quad.colors[i] = corner.color;
    }
}

void Painter::Draw(const Sprite& sprite, Rect part, Rect target, Color color) {
    Draw(sprite, {{{target.x, target.y}, {part.x, part.y}, color},
                  {{target.Right(), target.y}, {part.Right(), part.y}, color},
                  {{target.Right(), target.Top()}, {part.Right(), part.Top()}, color},
                  {{target.x, target.Top()}, {part.x, part.Top()}, color}});
}

void Painter::Draw(const Sprite& sprite, Rect target, Color color) { Draw(sprite, {0, 0, 1, 1}, target, color); }

void Painter::FillRect(Rect target, Color color) { Draw(Sprite(), target, color); }

// One flag for the whole context, so it does not matter whether this comes before or after the
// quads are drawn.
void Painter::SnapToPixels() { context->snapsToPixels = true; }

} // namespace engine
