// What of an object can move: the one table that tweens from code, tweens in layouts and clips share.
#pragma once
#include "engine/core/object.h"

namespace engine {

enum class Property { Position, World, Scale, Angles, Size, Alpha, Color, Fill, Active };
const struct EnumName* NamesOf(Property);

// Holds the value of an animated property: up to four numbers.
struct Numbers {
    Numbers() = default;

    Numbers(float x) : part{x}, count(1) {}

    Numbers(Vec2 v) : part{v.x, v.y}, count(2) {}

    Numbers(Vec3 v) : part{v.x, v.y, v.z}, count(3) {}

    Numbers(Color c) : part{float(c.r), float(c.g), float(c.b), float(c.a)}, count(4) {}

    explicit operator bool() const { return count > 0; }

    operator Vec2() const { return {part[0], part[1]}; }

    operator Vec3() const { return {part[0], part[1], part[2]}; }

    operator Color() const;
    // Interpolates toward the other value, without clamping.
    Numbers Toward(const Numbers& other, float by) const;

    float part[4]{};
    // This is 0 if no value was given.
    int count = 0;
    bool operator==(const Numbers&) const = default;
    // This is a friend so that it is found only for Numbers, and not for types that convert to it.
    friend std::string Print(const Numbers& numbers);
};

// Reads a vector or a colour.
bool Parse(std::string_view text, Numbers& numbers);

Numbers NumbersOf(const Object& object, Property property);
void SetNumbers(Object& object, Property property, const Numbers& numbers);

// Binds one property of one object to the animation data of a layout.
class Joint {
  public:
    Joint(Object& object, Property property) : object(&object), property(property) {}

    bool Moves(const Object& other, Property what) const { return object.Get() == &other && property == what; }

    // Captures the current value before each play, since the object may have been moved meanwhile.
    void Take();
    // One number may stand for all; what is not given is as in the layout, and a position counts from the one there.
    void Show(const Numbers& from, const Numbers& to, float part);
    // Restores the layout's value.
    void Restore();

  private:
    Numbers Whole(const Numbers& written) const;
    void Set(const Numbers& to);
    Ref<Object> object;
    Property property;
    Numbers layout, shown;
};

} // namespace engine
