#include "engine/anim/property.h"
#include "engine/anim/tweens.h"
#include "engine/ui/graphic.h"
#include <cmath>

namespace engine {

namespace {

template <class F> struct ObjectTween : RunningTween {
    ObjectTween(Object& object, Property property, double seconds, Ease ease, F show) : RunningTween(&object, seconds, ease), show(show) {
        place = PlaceOf(object, property);
    }

    // Objects are larger than the number of properties, so all addresses are distinct.
    static std::uintptr_t PlaceOf(Object& object, Property property) {
        return reinterpret_cast<std::uintptr_t>(&object) + (property == Property::World ? 0 : int(property));
    }

    void Show(double part) override { show(static_cast<Object&>(*owner), float(part)); }

    F show;
};

template <class F> Tween Animate(Object& object, Property property, double seconds, Ease ease, F show, bool returns = false) {
    auto tween = std::make_unique<ObjectTween<F>>(object, property, seconds, ease, show);
    tween->returns = returns;
    return Tweens::Add(std::move(tween));
}

// From where it stands when the tween begins, which a delay puts off.
Tween To(Object& object, Property property, const Numbers& to, double seconds, Ease ease) {
    return Animate(object, property, seconds, ease, [property, to, from = Numbers()](Object& o, float part) mutable {
        if (!from) from = NumbersOf(o, property);
        SetNumbers(o, property, from.Toward(to, part));
    });
}

float ShortestWay(float from, float to) { return from + std::remainder(to - from, 360.f); }

} // namespace

Tween MoveTo(Object& object, Vec3 position, float seconds, Ease ease) { return To(object, Property::Position, position, seconds, ease); }

Tween MoveToWorld(Object& object, Vec2 position, float seconds, Ease ease) { return To(object, Property::World, position, seconds, ease); }

Tween ScaleTo(Object& object, Vec3 scale, float seconds, Ease ease) { return To(object, Property::Scale, scale, seconds, ease); }

Tween SizeTo(Object& object, Vec2 size, float seconds, Ease ease) { return To(object, Property::Size, size, seconds, ease); }

Tween FadeTo(Object& object, float alpha, float seconds, Ease ease) {
    Ref<Graphic> graphic = object.Get<Graphic>();
    if (graphic && !object.Get<Group>()) return graphic->FadeTo(alpha, seconds, ease);
    return object.GetOrAdd<Group>()->FadeTo(alpha, seconds, ease);
}

Tween TurnTo(Object& object, Vec3 to, float seconds, Ease ease) {
    return Animate(object, Property::Angles, seconds, ease, [to, from = Numbers()](Object& o, float part) mutable {
        Vec3 now = o.GetPlacement().angles;
        if (!from) from = Vec3(ShortestWay(to.x, now.x), ShortestWay(to.y, now.y), ShortestWay(to.z, now.z));
        o.SetAngles(from.Toward(to, part));
    });
}

Tween MoveAlong(Object& object, Vec2 from, Vec2 control1, Vec2 control2, Vec2 to, float seconds, Ease ease, bool turned) {
    return Animate(object, Property::World, seconds, ease, [=](Object& o, float t) {
        float u = 1 - t;
        o.SetWorldPosition(from * (u * u * u) + control1 * (3 * u * u * t) + control2 * (3 * u * t * t) + to * (t * t * t));
        Vec2 way = (control1 - from) * (u * u) + (control2 - control1) * (2 * u * t) + (to - control2) * (t * t);
        if (turned && way.Length() > 0) o.SetAngles({0, 0, std::atan2(way.y, way.x) / Degree});
    });
}

Tween PunchScale(Object& object, Vec3 strength, float seconds, int vibrations, float elasticity) {
    auto show = [=, scale = Numbers()](Object& o, float part) mutable {
        if (!scale) scale = o.GetPlacement().scale;
        o.SetScale(Vec3(scale) + strength * Punched(part, vibrations, elasticity));
    };
    return Animate(object, Property::Scale, seconds, Ease::Linear, show, true);
}

} // namespace engine
