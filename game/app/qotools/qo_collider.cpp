#include "game/app/qotools/qo_collider.h"
#include "engine/physics/body.h"
#include <algorithm>
#include <cmath>
#include <optional>

namespace game::QoTools {

static Ref<Collider> ColliderOf(Ref<Object> object) { return object ? object->Get<Collider>() : nullptr; }

Ref<Collider> QoCollider::FindMeshCollider(Ref<Object> gameobject, std::string_view meshColliderName) {
    return gameobject && !meshColliderName.empty() ? ColliderOf(gameobject->Find(meshColliderName)) : nullptr;
}

static Ref<Object> FindByNameOrPath(const Object& root, std::string_view name) {
    std::string start = root.GetName() + "/";
    return name.starts_with(start) ? root.Find(name.substr(start.size())) : root.FindDeep(name);
}

Ref<Collider> QoCollider::FindMeshCollider(std::string_view meshColliderName) {
    for (Ref<Object> root : Stage::Roots())
        if (Ref<Object> object = FindByNameOrPath(*root, meshColliderName); object && object->IsActive()) return ColliderOf(object);
    return {};
}

// Returns the share of the way at which a segment enters the interval from `low` to `high` on one axis, and leaves it.
static std::pair<float, float> Crossing(float from, float to, float low, float high) {
    float way = to - from;
    if (way == 0) return from >= low && from <= high ? std::pair(0.f, 1.f) : std::pair(1.f, 0.f);
    auto [enter, leave] = std::minmax({(low - from) / way, (high - from) / way});
    return {enter, leave};
}

// These return the share of the way at which a segment first meets a shape, or nothing if it misses it.
static std::optional<float> MeetsBox(Vec2 from, Vec2 to, Rect box) {
    auto [enterX, leaveX] = Crossing(from.x, to.x, box.x, box.Right());
    auto [enterY, leaveY] = Crossing(from.y, to.y, box.y, box.Top());
    float enter = std::max({enterX, enterY, 0.f}), leave = std::min({leaveX, leaveY, 1.f});
    return enter <= leave ? std::optional(enter) : std::nullopt;
}

static float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }

// Solves the quadratic equation for the points of the line that are one radius from the centre, and takes the first.
static std::optional<float> MeetsCircle(Vec2 from, Vec2 to, Vec2 center, float radius) {
    Vec2 way = to - from, fromCenter = from - center;
    float a = Dot(way, way), halfB = Dot(way, fromCenter), c = Dot(fromCenter, fromCenter) - radius * radius;
    float discriminant = halfB * halfB - a * c;
    bool movesAway = halfB > 0;
    if (discriminant < 0 || movesAway) return {};
    float share = std::max((-halfB - std::sqrt(discriminant)) / a, 0.f);
    return share <= 1 ? std::optional(share) : std::nullopt;
}

bool QoCollider::GetOrthoHitPosition(Ref<Collider> mcTarget, Vec2 posCheck, Vec2& posHit) {
    constexpr float RayStart = 500, RayLength = 1000;
    posHit = {};
    if (!mcTarget) return false;
    Object& object = mcTarget->GetObject();
    Vec2 top{posCheck.x, RayStart}, bottom{posCheck.x, RayStart - RayLength};
    Vec2 from = object.ToLocal(top), to = object.ToLocal(bottom);
    Rect area = object.GetRect();
    bool isBox = mcTarget->shape == ColliderShape::Box;
    std::optional<float> share =
        isBox ? MeetsBox(from, to, area) : MeetsCircle(from, to, area.Center(), std::min(area.width, area.height) / 2);
    if (share) posHit = top + (bottom - top) * *share;
    return share.has_value();
}

} // namespace game::QoTools
