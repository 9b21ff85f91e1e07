/*
 * Moves the outer corners of turned quads half a pixel outwards and stores in each vertex how far
 * it is from the picture's middle and edges, for the shader to fade. PictureOf describes the
 * picture as a square from -1 to 1, either the quad itself or the outline of all quads of the
 * object. In that square a corner lies on an edge exactly if a coordinate is about 1 or -1.
 */
#include "engine/render/smooth_edges.h"
#include <algorithm>
#include <cmath>

namespace engine {

bool IsTurnedInItsObject(const Quad& quad) {
    constexpr float Tolerance = 0.01f;
    const auto& [a, b, c, d] = quad.positions;
    bool isUpright = a.y == b.y && b.x == c.x;
    Vec2 difference = a + c - b - d;
    // In a parallelogram both diagonals share their middle, so a + c equals b + d. Other shapes
    // count as parts of the object's outline.
    bool isParallelogram = std::abs(difference.x) + std::abs(difference.y) < Tolerance;
    return isParallelogram && !isUpright;
}

// The span must not be empty, as the first corner is the starting value.
Rect OutlineOf(std::span<const Quad> quads) {
    Vec2 lowest = quads[0].positions[0], highest = lowest;
    for (const Quad& quad : quads) {
        if (!quad.page) continue;
        for (Vec2 corner : quad.positions) {
            lowest = {std::min(lowest.x, corner.x), std::min(lowest.y, corner.y)};
            highest = {std::max(highest.x, corner.x), std::max(highest.y, corner.y)};
        }
    }
    return {lowest.x, lowest.y, highest.x - lowest.x, highest.y - lowest.y};
}

// Returns the transform to the quad's picture from a square whose edges are at -1 and 1.
static Affine PictureOf(const Quad& quad, const Rect& outline) {
    Vec2 center = outline.Center();
    if (!IsTurnedInItsObject(quad)) return {outline.width / 2, 0, 0, outline.height / 2, center.x, center.y};
    const auto& [a, b, c, d] = quad.positions;
    Vec2 right = (b - a) * 0.5f, up = (d - a) * 0.5f, middle = (a + c) * 0.5f;
    // The columns are half of the sides, so -1, -1 leads to corner a and 1, 1 to corner c.
    return {right.x, right.y, up.x, up.y, middle.x, middle.y};
}

// Returns half a pixel at the edges of that square, with the sign of the direction that leads out of it, and 0 between them.
static float HalfPixelOutward(float place) {
    // Leaves room for rounding in the inverse transform.
    constexpr float Edge = 0.9999f;
    return place > Edge ? 0.5f : place < -Edge ? -0.5f : 0;
}

// The vertices must already hold their positions in canvas units.
void SmoothEdges(const Quad& quad, const Rect& outline, const Affine& world, float pixelSize, std::span<Vertex, 4> vertices) {
    Affine picture = PictureOf(quad, outline), toPicture = picture.Inverse(), onScreen = world * picture;
    Vec2 right{onScreen.a, onScreen.b}, up{onScreen.c, onScreen.d};
    Vec2 halfSize{right.Length() / pixelSize, up.Length() / pixelSize};
    // A picture without width or height would divide by zero below, so its vertices stay as they
    // are.
    if (halfSize.x == 0 || halfSize.y == 0) return;
    for (int i = 0; i < 4; ++i) {
        Vertex& vertex = vertices[i];
        Vec2 place = toPicture * quad.positions[i], outward{HalfPixelOutward(place.x), HalfPixelOutward(place.y)};
        // If `right` is 50 units long and a pixel is 0.5, halfSize.x is 100, and the corner moves
        // by 50 * 0.5 / 100 = 0.25 units, which is half a pixel. Both distances are then 100.5
        // pixels, stored as 804.
        vertex.position = vertex.position + right * (outward.x / halfSize.x) + up * (outward.y / halfSize.y);
        Vec2 fromMiddle = (place * halfSize + outward) * Vertex::PlaceStepsPerPixel;
        Vec2 toEdge = (halfSize + Vec2{0.5f, 0.5f}) * Vertex::PlaceStepsPerPixel;
        vertex.fromMiddle[0] = ToShort(fromMiddle.x);
        vertex.fromMiddle[1] = ToShort(fromMiddle.y);
        vertex.halfSize[0] = ToUnsignedShort(toEdge.x);
        vertex.halfSize[1] = ToUnsignedShort(toEdge.y);
    }
}

} // namespace engine
