#include "engine/anim/property.h"
#include "engine/tween/tweens.h"
#include "engine/ui/graphic.h"
#include <cmath>

namespace engine {

namespace {

template <class F> struct ObjectTween : RunningTween {
    ObjectTween(Object& object, Property property, double seconds, Ease ease, F apply)
        : RunningTween(&object, seconds, ease), apply(apply) {
        targetKey = TargetKeyOf(object, property);
    }

    // Adds the property's number to the object's address. Objects are larger than the number of properties, so all keys are distinct.
    // A position in the parent and one in the world share a key, because they move the same object.
    static std::uintptr_t TargetKeyOf(Object& object, Property property) {
        return reinterpret_cast<std::uintptr_t>(&object) + (property == Property::World ? 0 : int(property));
    }

    void Apply(double eased) override { apply(static_cast<Object&>(*owner), float(eased)); }

    F apply;
};

} // namespace

template <class F>
static Tween Animate(Object& object, Property property, double seconds, Ease ease, F apply, bool completesIfReplaced = false) {
    auto tween = std::make_unique<ObjectTween<F>>(object, property, seconds, ease, apply);
    tween->completesIfReplaced = completesIfReplaced;
    return Tweens::Add(std::move(tween));
}

// Animates the property from the value that it has when the tween begins, after any delay.
static Tween AnimateTo(Object& object, Property property, const Numbers& to, double seconds, Ease ease) {
    return Animate(object, property, seconds, ease, [property, to, from = Numbers()](Object& o, float progress) mutable {
        if (!from) from = NumbersOf(o, property);
        SetNumbers(o, property, from.Toward(to, progress));
    });
}

// Returns the same direction as `angle`, counted in full turns so that it lies within half a turn of the target.
static float NearestTurn(float target, float angle) { return target + std::remainder(angle - target, 360.f); }

Tween MoveTo(Object& object, Vec3 position, float seconds, Ease ease) {
    return AnimateTo(object, Property::Position, position, seconds, ease);
}

Tween MoveToWorld(Object& object, Vec2 position, float seconds, Ease ease) {
    return AnimateTo(object, Property::World, position, seconds, ease);
}

Tween ScaleTo(Object& object, Vec3 scale, float seconds, Ease ease) { return AnimateTo(object, Property::Scale, scale, seconds, ease); }

Tween SizeTo(Object& object, Vec2 size, float seconds, Ease ease) { return AnimateTo(object, Property::Size, size, seconds, ease); }

Tween FadeTo(Object& object, float alpha, float seconds, Ease ease) {
    Ref<Graphic> graphic = object.Get<Graphic>();
    if (graphic && !object.Get<Group>()) return graphic->FadeTo(alpha, seconds, ease);
    return object.GetOrAdd<Group>()->FadeTo(alpha, seconds, ease);
}

Tween TurnTo(Object& object, Vec3 to, float seconds, Ease ease) {
    return Animate(object, Property::Angles, seconds, ease, [to, from = Numbers()](Object& o, float progress) mutable {
        Vec3 now = o.GetPlacement().angles;
        if (!from) from = Vec3(NearestTurn(to.x, now.x), NearestTurn(to.y, now.y), NearestTurn(to.z, now.z));
        o.SetAngles(from.Toward(to, progress));
    });
}

Tween MoveAlong(Object& object, Vec2 from, Vec2 control1, Vec2 control2, Vec2 to, float seconds, Ease ease, bool turned) {
    return Animate(object, Property::World, seconds, ease, [=](Object& o, float t) {
        float u = 1 - t;
        o.SetWorldPosition(from * (u * u * u) + control1 * (3 * u * u * t) + control2 * (3 * u * t * t) + to * (t * t * t));
        Vec2 tangent = (control1 - from) * (u * u) + (control2 - control1) * (2 * u * t) + (to - control2) * (t * t);
        if (turned && tangent.Length() > 0) o.SetAngles({0, 0, std::atan2(tangent.y, tangent.x) / Degree});
    });
}

Tween PunchScale(Object& object, Vec3 strength, float seconds, int vibrations, float elasticity) {
    auto apply = [=, scale = Numbers()](Object& o, float progress) mutable {
        if (!scale) scale = o.GetPlacement().scale;
        o.SetScale(Vec3(scale) + strength * Punched(progress, vibrations, elasticity));
    };
    return Animate(object, Property::Scale, seconds, Ease::Linear, apply, true);
}

} // namespace engine
