// Reads one direction of vectors and edges, for layout code that works the same way along both axes. The vertical axis begins at the top.
#pragma once
#include "engine/core/object.h"

namespace engine {

inline float& Along(Vec2& v, Axis axis) { return axis == Axis::X ? v.x : v.y; }

inline float& Along(Vec3& v, Axis axis) { return axis == Axis::X ? v.x : v.y; }

inline float Along(const Vec2& v, Axis axis) { return axis == Axis::X ? v.x : v.y; }

inline float Before(const Edges& edges, Axis axis) { return axis == Axis::X ? edges.left : edges.top; }

inline float After(const Edges& edges, Axis axis) { return axis == Axis::X ? edges.right : edges.bottom; }

inline float Around(const Edges& edges, Axis axis) { return Before(edges, axis) + After(edges, axis); }

} // namespace engine
