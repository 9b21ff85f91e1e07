// What of an object can move: the one table that tweens from code, tweens in layouts and clips share.
#pragma once
#include <string>
#include "engine/core/geometry.h"

namespace engine {

class Object;

enum class Property { Position, World, Scale, Angles, Size, Alpha, Color, Fill, Active };
const struct EnumName* NamesOf(Property);

struct Numbers { // of a property: up to four
    Numbers() = default;
    Numbers(float x) : part{x}, count(1) {}
    Numbers(Vec2 v) : part{v.x, v.y}, count(2) {}
    Numbers(Vec3 v) : part{v.x, v.y, v.z}, count(3) {}
    Numbers(Color c) : part{float(c.r), float(c.g), float(c.b), float(c.a)}, count(4) {}
    explicit operator bool() const { return count > 0; }
    operator Vec2() const { return {part[0], part[1]}; }
    operator Vec3() const { return {part[0], part[1], part[2]}; }
    operator Color() const;
    Numbers Toward(const Numbers& other, float by) const; // also beyond it

    float part[4]{};
    int count = 0; // 0: not given
};
bool Parse(std::string_view text, Numbers& numbers); // as vectors and colours are written
std::string Print(const Numbers& numbers);

Numbers NumbersOf(const Object& object, Property property);
void SetNumbers(Object& object, Property property, const Numbers& numbers); // one number is enough for a scale, two for a place

} // namespace engine
