// The properties of an object that can be animated. Tweens made by code, tweens in layouts, and clips all use them.
#pragma once
#include "engine/core/object.h"

namespace engine {

enum class Property { Position, World, Scale, Angles, Size, Alpha, Color, Fill, Active };
const struct EnumName* NamesOf(Property);

// Holds the value of an animated property: up to four numbers.
struct Numbers {
    Numbers() = default;

    Numbers(float x) : values{x}, count(1) {}

    Numbers(Vec2 v) : values{v.x, v.y}, count(2) {}

    Numbers(Vec3 v) : values{v.x, v.y, v.z}, count(3) {}

    Numbers(Color c) : values{float(c.r), float(c.g), float(c.b), float(c.a)}, count(4) {}

    explicit operator bool() const { return count > 0; }

    operator Vec2() const { return {values[0], values[1]}; }

    operator Vec3() const { return {values[0], values[1], values[2]}; }

    operator Color() const;
    // Interpolates toward the other value, without clamping.
    Numbers Toward(const Numbers& other, float fraction) const;

    float values[4]{};
    // A count of 0 means that no value was given.
    int count = 0;
    bool operator==(const Numbers&) const = default;
    // As a friend, this function is found only for Numbers, and not for types that convert to it.
    friend std::string Print(const Numbers& numbers);
};

// Reads a vector or a colour.
bool Parse(std::string_view text, Numbers& numbers);

Numbers NumbersOf(const Object& object, Property property);
void SetNumbers(Object& object, Property property, const Numbers& numbers);

// Binds one property of one object to the animation data of a layout.
class PropertyBinding {
  public:
    PropertyBinding(Object& object, Property property) : object(&object), property(property) {}

    bool Animates(const Object& other, Property otherProperty) const { return object.Get() == &other && property == otherProperty; }

    // Captures the current value before each play, since the object may have been moved meanwhile.
    void Capture();
    // Sets the value between two keys. A key with a single number sets all components to it, or only the z angle.
    // Missing components keep the layout's value, and positions are relative to the layout's position.
    void Apply(const Numbers& from, const Numbers& to, float progress);
    // Restores the captured value.
    void Restore();

  private:
    // Returns the full value that a key of the animation data stands for.
    Numbers Complete(const Numbers& key) const;
    void Set(const Numbers& to);
    Ref<Object> object;
    Property property;
    Numbers original, lastApplied;
};

} // namespace engine
