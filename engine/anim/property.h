// What of an object can move: the one table that tweens from code, tweens in layouts and clips share.
#pragma once
#include "engine/core/object.h"

namespace engine {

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
    bool operator==(const Numbers&) const = default;
    friend std::string Print(const Numbers& numbers); // only of these: a point is no list of numbers
};

bool Parse(std::string_view text, Numbers& numbers); // as vectors and colours are written

Numbers NumbersOf(const Object& object, Property property);
void SetNumbers(Object& object, Property property, const Numbers& numbers);

class Joint { // one property of one object, moved by what stands in a layout
  public:
    Joint(Object& object, Property property) : object(&object), property(property) {}

    bool Moves(const Object& other, Property what) const { return object.Get() == &other && property == what; }

    void Take(); // before each play: it may have been moved to another place meanwhile
    // One number may stand for all; what is not given is as in the layout, and a position counts from the one there.
    void Show(const Numbers& from, const Numbers& to, float part);
    void Restore(); // as the layout has it

  private:
    Numbers Whole(const Numbers& written) const;
    void Set(const Numbers& to);
    Ref<Object> object;
    Property property;
    Numbers layout, shown;
};

} // namespace engine
