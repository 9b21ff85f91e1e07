// Smooth edges for turned pictures. An upright edge follows the rows of pixels, but a turned one crosses them, so it would show steps.
// A turned picture is therefore drawn half a pixel larger on each side, and the shader fades its outermost pixel.
#pragma once
#include "engine/render/paint_context.h"
#include "engine/render/renderer.h"
#include <span>

namespace engine {

// Returns whether a transform turns upright edges.
inline bool IsTurned(const Affine& transform) { return transform.b != 0 || transform.c != 0; }

// Returns whether the quad is a turned picture in its object's own coordinates, as a particle is.
bool IsTurnedInItsObject(const Quad& quad);

// Returns the rectangle that an object's quads fill together. Only its edges are smoothed, not those between the quads.
Rect OutlineOf(std::span<const Quad> quads);

// Prepares the vertices of a turned quad. `world` maps the object's coordinates to canvas units, in which the size of a pixel is given.
void SmoothEdges(const Quad& quad, const Rect& outline, const Affine& world, float pixelSize, std::span<Vertex, 4> vertices);

} // namespace engine
