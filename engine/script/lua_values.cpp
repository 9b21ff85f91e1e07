// Conversions between described fields and the values of scripts.
#include "engine/core/describe.h"
#include "engine/script/lua.h"
#include "engine/text/format.h"
#include <cmath>
#include <cstring>

namespace engine {

constexpr float FullChannel = 255;

// Each parsed type has its own table of functions, so the table's address tells which type a field
// has.
template <class T> static bool IsType(const Shape& shape) { return shape.parsing == &ParsingOf<T>::Functions; }

// T is taken from the argument and has to be exactly the field's type, as the cast is unchecked: a
// double stored in a float field would overwrite the bytes behind it. Returns true so that it can
// follow a check with &&.
template <class T> static bool Store(void* field, T value) {
    *static_cast<T*>(field) = std::move(value);
    return true;
}

static std::optional<double> NumberOf(const LuaValue& value) {
    if (auto* whole = std::get_if<long>(&value)) return double(*whole);
    if (auto* real = std::get_if<double>(&value)) return *real;
    return std::nullopt;
}

static const LuaPart* TableOf(const LuaValue& value) {
    auto* part = std::get_if<LuaPart>(&value);
    return part && part->IsTable() ? part : nullptr;
}

// The bytes go to the low end of the value, which relies on little-endian order. For one byte
// 0xFF, unusedBits is 56, and the shifts turn 255 into -1 if the type is signed; otherwise it
// stays 255.
static long ReadInteger(const void* field, const Shape& shape) {
    long value = 0;
    std::memcpy(&value, field, shape.bytes);
    int unusedBits = 64 - 8 * shape.bytes;
    return shape.isSigned ? value << unusedBits >> unusedBits : value; // The shifts extend the sign.
}

static bool WriteInteger(const LuaValue& value, void* field, const Shape& shape) {
    // The limit lies below the largest long, about 9.22e18, since converting a larger double is
    // undefined; NaN fails the comparison too. The number goes on as decimal text, 2.9 as "2" and
    // -2.9 as "-2", and ParseInto decides whether the field takes it.
    constexpr double MaxInteger = 9e18;
    if (auto* whole = std::get_if<long>(&value)) return ParseInto(field, shape, std::to_string(*whole));
    auto* real = std::get_if<double>(&value);
    return real && std::abs(*real) < MaxInteger && ParseInto(field, shape, std::to_string(long(*real)));
}

static Ref<Object> ObjectOf(const LuaValue& value) {
    if (auto* component = std::get_if<Ref<Component>>(&value); component && *component) return &(*component)->GetObject();
    auto* object = std::get_if<Ref<Object>>(&value);
    return object ? *object : nullptr;
}

// An object stands for its first component of the wanted class.
static Ref<Component> ComponentOf(const LuaValue& value, const TypeInfo& type) {
    std::vector<Ref<Component>> candidates;
    // A component is tested alone: if it is of another class, its siblings are not tried.
    if (auto* component = std::get_if<Ref<Component>>(&value)) candidates = {*component};
    else if (Ref<Object> object = ObjectOf(value)) candidates = object->All();
    for (Ref<Component> candidate : candidates)
        if (candidate && candidate->GetType().Is(type)) return candidate;
    return nullptr;
}

// Clamps and rounds: 0.5 gives 127.5 + 0.5 = 128, and 2 gives 255. Negative values and NaN fail
// the comparison and give 0. The rounding also lets a channel survive the way to a script and
// back, where 51 may return as slightly less than 51.
static unsigned char ChannelOf(float fraction) {
    return fraction > 0 ? static_cast<unsigned char>(std::min(fraction, 1.f) * FullChannel + 0.5f) : 0;
}

std::string Lua::ToText(const LuaValue& value) {
    if (auto* text = std::get_if<std::string>(&value)) return *text;
    if (auto* flag = std::get_if<bool>(&value)) return *flag ? "true" : "false";
    if (auto* whole = std::get_if<long>(&value)) return std::to_string(*whole);
    if (auto* real = std::get_if<double>(&value)) return Format("{0}", *real);
    if (auto* part = std::get_if<LuaPart>(&value)) return part->IsTable() ? "table" : "function";
    // What is left is null, an object or a component, which shows its object's name. An empty
    // reference reads "nil" as null does.
    Ref<Object> object = ObjectOf(value);
    return object ? object->GetName() : "nil";
}

LuaPart Lua::NumbersTable(std::initializer_list<std::pair<const char*, float>> numbers) {
    LuaPart table = NewTable();
    for (auto [name, number] : numbers) Set(table, name, double(number));
    return table;
}

// The keys and ranges must match those in ReadParsed, since Store in lua_members.cpp saves a list
// by ToScript and restores it by FromScript. Types without a branch here become text, which
// ReadParsed passes to ParseInto.
LuaValue Lua::ParsedToScript(const void* field, const Shape& shape) {
    if (IsType<LuaValue>(shape)) return *static_cast<const LuaValue*>(field);
    if (IsType<Vec2>(shape)) {
        const Vec2& vector = *static_cast<const Vec2*>(field);
        return NumbersTable({{"x", vector.x}, {"y", vector.y}});
    }
    if (IsType<Vec3>(shape)) {
        const Vec3& vector = *static_cast<const Vec3*>(field);
        return NumbersTable({{"x", vector.x}, {"y", vector.y}, {"z", vector.z}});
    }
    if (IsType<Rect>(shape)) {
        const Rect& rect = *static_cast<const Rect*>(field);
        return NumbersTable({{"x", rect.x}, {"y", rect.y}, {"width", rect.width}, {"height", rect.height}});
    }
    if (IsType<Color>(shape)) {
        const Color& color = *static_cast<const Color*>(field);
        return NumbersTable(
            {{"r", color.r / FullChannel}, {"g", color.g / FullChannel}, {"b", color.b / FullChannel}, {"a", color.Alpha()}});
    }
    return shape.parsing->print(field);
}

LuaPart Lua::ListToScript(const void* list, const Shape& shape) {
    LuaPart array = NewTable();
    for (int i = 0; i < shape.items->size(list); ++i)
        Set(array, i + 1L, ToScript(shape.items->at(const_cast<void*>(list), i), *shape.item));
    return array;
}

// The table is a copy, and FromScript refuses records, so a script's changes to it do not reach
// the record. The type's list of members ends with one that has no name.
LuaPart Lua::RecordToScript(const void* record, const Shape& shape) {
    LuaPart table = NewTable();
    for (const Member* member = shape.type().members; member->name; ++member)
        Set(table, member->name, ToScript(static_cast<const char*>(record) + member->offset, member->shape));
    return table;
}

LuaValue Lua::ToScript(const void* field, const Shape& shape) {
    switch (shape.kind) {
        case Kind::Bool: return *static_cast<const bool*>(field);
        case Kind::Int: return ReadInteger(field, shape);
        case Kind::Enum: return shape.names ? LuaValue(NameOf(shape.names(), ReadInteger(field, shape))) : ReadInteger(field, shape);
        case Kind::Float: return double(*static_cast<const float*>(field));
        case Kind::Double: return *static_cast<const double*>(field);
        case Kind::Text: return *static_cast<const std::string*>(field);
        case Kind::Parsed: return ParsedToScript(field, shape);
        case Kind::Object: return *static_cast<const Ref<Object>*>(field);
        case Kind::Widget: return *static_cast<const Ref<Component>*>(field);
        // An optional value is accessed like a list of at most one item, and an empty one becomes
        // null.
        case Kind::Maybe: return shape.items->size(field) ? ToScript(shape.items->at(const_cast<void*>(field), 0), *shape.item) : nullptr;
        case Kind::List: return ListToScript(field, shape);
        case Kind::Record: return RecordToScript(field, shape);
        default: return nullptr;
    }
}

// Numbers before a missing one are already written when this returns false, so callers pass local
// variables and store them only on success. Keys beyond those asked for are ignored.
bool Lua::ReadNumbers(const LuaValue& table, std::initializer_list<std::pair<const char*, float*>> numbers) const {
    const LuaPart* part = TableOf(table);
    if (!part) return false;
    for (auto [name, result] : numbers) {
        std::optional<double> number = NumberOf(Get(*part, name));
        if (!number) return false;
        *result = float(*number);
    }
    return true;
}

bool Parse(std::string_view text, LuaValue& value) {
    value = std::string(text);
    return true;
}

bool Lua::ReadParsed(const LuaValue& value, void* field, const Shape& shape) const {
    float a = 0, b = 0, c = 0, d = 0;
    if (IsType<LuaValue>(shape)) return Store(field, value);
    if (IsType<Vec2>(shape)) return ReadNumbers(value, {{"x", &a}, {"y", &b}}) && Store(field, Vec2{a, b});
    if (IsType<Vec3>(shape)) return ReadNumbers(value, {{"x", &a}, {"y", &b}, {"z", &c}}) && Store(field, Vec3(a, b, c));
    if (IsType<Rect>(shape))
        return ReadNumbers(value, {{"x", &a}, {"y", &b}, {"width", &c}, {"height", &d}}) && Store(field, Rect{a, b, c, d});
    // No key has a default: {r = 1, g = 0, b = 0} is refused for want of "a", and the field keeps
    // its value.
    if (IsType<Color>(shape))
        return ReadNumbers(value, {{"r", &a}, {"g", &b}, {"b", &c}, {"a", &d}}) &&
               Store(field, Color(ChannelOf(a), ChannelOf(b), ChannelOf(c), ChannelOf(d)));
    auto* text = std::get_if<std::string>(&value);
    return text && ParseInto(field, shape, *text);
}

bool Lua::ReadList(const LuaValue& table, void* list, const Shape& shape) const {
    const LuaPart* array = TableOf(table);
    if (!array) return false;
    // From here on, a failure leaves the list with only part of the new items. A caller that needs
    // the old ones has to save them first, as Store in lua_members.cpp does.
    shape.items->clear(list);
    for (long i = 1;; ++i) {
        LuaValue item = Get(*array, i);
        // The first nil ends the list, so {1, nil, 3} yields one item, and an empty table leaves
        // the list empty.
        if (item == LuaValue()) return true;
        if (!FromScript(item, shape.items->add(list, ""), *shape.item)) return false;
    }
}

bool Lua::FromScript(const LuaValue& value, void* field, const Shape& shape) const {
    auto* text = std::get_if<std::string>(&value);
    std::optional<double> number = NumberOf(value);
    bool isNil = value == LuaValue();
    switch (shape.kind) {
        case Kind::Bool: return std::holds_alternative<bool>(value) && Store(field, std::get<bool>(value));
        case Kind::Int: return WriteInteger(value, field, shape);
        case Kind::Enum: return text ? ParseInto(field, shape, *text) : WriteInteger(value, field, shape);
        case Kind::Float: return number && Store(field, float(*number));
        case Kind::Double: return number && Store(field, *number);
        case Kind::Text: return text && Store(field, *text);
        case Kind::Parsed: return ReadParsed(value, field, shape);
        case Kind::List: return ReadList(value, field, shape);
        // ObjectOf gives null for a number or a text as well, so isNil tells a reference that is
        // to be cleared from a value of the wrong kind.
        case Kind::Object: return (isNil || ObjectOf(value)) && Store(field, ObjectOf(value));
        case Kind::Widget: return (isNil || ComponentOf(value, shape.type())) && Store(field, ComponentOf(value, shape.type()));
        default: return false;
    }
}

} // namespace engine
