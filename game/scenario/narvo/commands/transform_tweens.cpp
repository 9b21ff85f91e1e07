/*
 * Moves, turns and scales objects, at once or over time, through one set of channels. ReadChannel
 * and WriteChannel are inverse to each other, and the tweens are built on this pair. Begin
 * registers each tween in a shared list, in which the methods that finish or stop tweens search by
 * library or by name. To and From write absolute values, while By, Punch and Shake go through
 * Offset, which adds to the current value.
 */
#include "game/scenario/narvo/commands/transform_tweens.h"
#include "engine/core/random.h"
#include "engine/tween/tweens.h"

namespace game::Narvo {

DESCRIBE(TransformTweens, Component);

// This and ReadChannel call each other up to the root, so the angles of the whole chain of parents
// add up.
static Vec3 AnglesOfParents(const Object& object) { return object.IsRoot() ? Vec3() : ReadChannel(object.Parent(), Channel::WorldAngles); }

Vec3 ReadChannel(const Object& object, Channel channel) {
    const Placement& placement = object.GetPlacement();
    switch (channel) {
        case Channel::LocalPosition: return placement.position;
        // The world position has only x and y, so z is the object's own and the z of its parents
        // does not count.
        case Channel::WorldPosition: return Vec3(object.GetWorldPosition()) + Vec3(0, 0, placement.position.z);
        case Channel::LocalAngles: return placement.angles;
        case Channel::WorldAngles: return placement.angles + AnglesOfParents(object);
        default: return placement.scale;
    }
}

void WriteChannel(Object& object, Channel channel, Vec3 value) {
    switch (channel) {
        case Channel::LocalPosition: return object.SetPosition(value);
        case Channel::WorldPosition:
            object.SetWorldPosition(value);
            // SetWorldPosition has just worked out the local x and y. They are read back and kept
            // while z is put in, so this must come second.
            return object.SetPosition({object.GetPlacement().position.x, object.GetPlacement().position.y, value.z});
        case Channel::LocalAngles: return object.SetAngles(value);
        case Channel::WorldAngles: return object.SetAngles(value - AnglesOfParents(object));
        case Channel::Scale: return object.SetScale(value);
    }
}

Vec3 AnglesFacing(const Object& object, Vec2 place) {
    Vec2 way = place - object.GetWorldPosition();
    Vec3 angles = ReadChannel(object, Channel::WorldAngles);
    // At the place itself there is no direction, and the current angle stays. A place 10 to the
    // right and 10 up gives 45 degrees.
    if (way != Vec2()) angles.z = std::atan2(way.y, way.x) / Degree;
    return angles;
}

Vec3 TurnedWith(const Object& object, Vec3 vector) {
    float angle = ReadChannel(object, Channel::WorldAngles).z * Degree;
    // At 90 degrees {1, 0} becomes {0, 1}. Only the z angle turns the vector, and its z passes
    // through.
    return {vector.x * std::cos(angle) - vector.y * std::sin(angle), vector.x * std::sin(angle) + vector.y * std::cos(angle), vector.z};
}

Tween TransformTweens::Begin(const Options& options, std::function<void(float)> show) {
    // Tweens that have ended are dropped here, so the list does not grow with each new one.
    std::erase_if(entries, [](const Entry& entry) { return !entry.tween.IsPlaying(); });
    Tween tween = Animate(*this, nullptr, options.seconds, options.ease, std::move(show));
    entries.push_back({tween, options.library, options.name});
    return tween;
}

Tween TransformTweens::To(Channel channel, Vec3 value, const Options& options) {
    Vec3 way = value - ReadChannel(GetObject(), channel);
    if (channel == Channel::LocalAngles || channel == Channel::WorldAngles)
        way = {std::remainder(way.x, 360.f), std::remainder(way.y, 360.f), std::remainder(way.z, 360.f)};
    // Counting back from the end makes the last step, at part 1, write exactly the value. The
    // start was read when To was called, so other movement during the tween is overwritten.
    return Begin(options, [=, this](float part) { WriteChannel(GetObject(), channel, value - way * (1 - part)); });
}

Tween TransformTweens::From(Channel channel, Vec3 value, const Options& options) {
    // Must be read before the value is written, or the way home is lost. To then reads the written
    // value as its start.
    Vec3 home = ReadChannel(GetObject(), channel);
    WriteChannel(GetObject(), channel, value);
    return To(channel, home, options);
}

Tween TransformTweens::Offset(Channel channel, const Options& options, std::function<Vec3(float)> offsetAt) {
    return Begin(options, [=, this, applied = Vec3()](float part) mutable {
        // Takes back the offset of the last step and applies the new one. For an amount of 10,
        // going from part 0.25 to 0.5 subtracts 2.5 and adds 5, so movement from elsewhere in
        // between survives.
        Vec3 before = std::exchange(applied, offsetAt(part));
        WriteChannel(GetObject(), channel, ReadChannel(GetObject(), channel) - before + applied);
    });
}

Tween TransformTweens::By(Channel channel, Vec3 amount, const Options& options) {
    return Offset(channel, options, [amount](float part) { return amount * part; });
}

Tween TransformTweens::Punch(Channel channel, Vec3 amount, Options options) {
    options.ease = Ease::Punch;
    return By(channel, amount, options);
}

Tween TransformTweens::Shake(Channel channel, Vec3 amount, Options options) {
    options.ease = Ease::Linear;
    return Offset(channel, options, [amount](float part) {
        // The range shrinks as the tween runs. An amount of 8 moves at most 2 either way at part
        // 0.75 and nothing at part 1, so no offset remains.
        return Vec3{amount.x * RandomFloat(-1, 1), amount.y * RandomFloat(-1, 1), amount.z * RandomFloat(-1, 1)} * (1 - part);
    });
}

void TransformTweens::FinishAll(Library library) {
    // The loop runs over a copy, so that the list may change while a tween finishes.
    for (const Entry& entry : std::vector(entries))
        if (entry.library == library) entry.tween.Finish();
}

void TransformTweens::StopAll(Library library) {
    for (const Entry& entry : entries)
        if (entry.library == library) entry.tween.Stop();
}

void TransformTweens::StopNamed(const std::string& name) {
    // An empty name matches nothing, so tweens without a name are not stopped by it.
    for (const Entry& entry : entries)
        if (!name.empty() && entry.name == name) entry.tween.Stop();
}

} // namespace game::Narvo
