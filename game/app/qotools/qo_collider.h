// Finds colliders, and what lies under a point. The program does not use it.
#pragma once
#include "engine/core/geometry.h"
#include "engine/core/ref.h"
#include <string_view>

namespace engine {
class Collider;
class Object;
} // namespace engine

namespace game::QoTools {
using namespace engine;

struct QoCollider {
    // Both return null if there is no such collider. The name may be a path such as "A/B".
    static Ref<Collider> FindMeshCollider(Ref<Object> gameobject, std::string_view meshColliderName);
    // Searches the active objects of the loaded scenes, where a path begins at a root.
    static Ref<Collider> FindMeshCollider(std::string_view meshColliderName);
    // Casts a ray straight down at the x of a position, and returns whether it hits the collider. posHit is the point where
    // it does, or else the origin. Positions are in canvas units of the screen.
    static bool GetOrthoHitPosition(Ref<Collider> mcTarget, Vec2 posCheck, Vec2& posHit);
};

} // namespace game::QoTools
