// Conversions between described fields and the values of scripts.
#include "engine/core/describe.h"
#include "engine/script/lua.h"
#include "engine/text/format.h"
#include <cmath>
#include <cstring>

namespace engine {

namespace {

constexpr float FullChannel = 255;

template <class T> bool Is(const Shape& shape) { return shape.parsing == &ParsingOf<T>::parsing; }

template <class T> bool Store(void* value, T given) {
    *static_cast<T*>(value) = std::move(given);
    return true;
}

std::optional<double> NumberOf(const LuaValue& value) {
    if (auto* whole = std::get_if<long>(&value)) return double(*whole);
    if (auto* real = std::get_if<double>(&value)) return *real;
    return std::nullopt;
}

const LuaPart* TableOf(const LuaValue& value) {
    auto* part = std::get_if<LuaPart>(&value);
    return part && part->IsTable() ? part : nullptr;
}

long ReadInteger(const void* value, const Shape& shape) {
    long whole = 0;
    std::memcpy(&whole, value, shape.bytes);
    int unused = 64 - 8 * shape.bytes;
    return shape.isSigned ? whole << unused >> unused : whole;
}

bool WriteInteger(const LuaValue& given, void* value, const Shape& shape) {
    constexpr double Largest = 9e18;
    if (auto* whole = std::get_if<long>(&given)) return ParseInto(value, shape, std::to_string(*whole));
    auto* real = std::get_if<double>(&given);
    return real && std::abs(*real) < Largest && ParseInto(value, shape, std::to_string(long(*real)));
}

Ref<Object> ObjectOf(const LuaValue& value) {
    if (auto* component = std::get_if<Ref<Component>>(&value); component && *component) return &(*component)->GetObject();
    auto* object = std::get_if<Ref<Object>>(&value);
    return object ? *object : nullptr;
}

// An object stands for its first component of the wanted class.
Ref<Component> ComponentOf(const LuaValue& value, const TypeInfo& type) {
    std::vector<Ref<Component>> candidates;
    if (auto* component = std::get_if<Ref<Component>>(&value)) candidates = {*component};
    else if (Ref<Object> object = ObjectOf(value)) candidates = object->All();
    for (Ref<Component> candidate : candidates)
        if (candidate && candidate->GetType().Is(type)) return candidate;
    return nullptr;
}

unsigned char ChannelOf(float part) { return part > 0 ? static_cast<unsigned char>(std::min(part, 1.f) * FullChannel + 0.5f) : 0; }

} // namespace

std::string Lua::ToText(const LuaValue& value) {
    if (auto* text = std::get_if<std::string>(&value)) return *text;
    if (auto* flag = std::get_if<bool>(&value)) return *flag ? "true" : "false";
    if (auto* whole = std::get_if<long>(&value)) return std::to_string(*whole);
    if (auto* real = std::get_if<double>(&value)) return Format("{0}", *real);
    if (auto* part = std::get_if<LuaPart>(&value)) return part->IsTable() ? "table" : "function";
    Ref<Object> object = ObjectOf(value);
    return object ? object->GetName() : "nil";
}

LuaPart Lua::NumbersTable(std::initializer_list<std::pair<const char*, float>> parts) {
    LuaPart table = NewTable();
    for (auto [name, number] : parts) Set(table, name, double(number));
    return table;
}

LuaValue Lua::ParsedToScript(const void* value, const Shape& shape) {
    if (Is<LuaValue>(shape)) return *static_cast<const LuaValue*>(value);
    if (auto* v = static_cast<const Vec2*>(value); Is<Vec2>(shape)) return NumbersTable({{"x", v->x}, {"y", v->y}});
    if (auto* v = static_cast<const Vec3*>(value); Is<Vec3>(shape)) return NumbersTable({{"x", v->x}, {"y", v->y}, {"z", v->z}});
    if (auto* r = static_cast<const Rect*>(value); Is<Rect>(shape))
        return NumbersTable({{"x", r->x}, {"y", r->y}, {"width", r->width}, {"height", r->height}});
    if (auto* c = static_cast<const Color*>(value); Is<Color>(shape))
        return NumbersTable({{"r", c->r / FullChannel}, {"g", c->g / FullChannel}, {"b", c->b / FullChannel}, {"a", c->Alpha()}});
    return shape.parsing->print(value);
}

LuaValue Lua::ToScript(const void* value, const Shape& shape) {
    switch (shape.kind) {
        case Kind::Bool: return *static_cast<const bool*>(value);
        case Kind::Int: return ReadInteger(value, shape);
        case Kind::Enum: return shape.names ? LuaValue(NameOf(shape.names(), ReadInteger(value, shape))) : ReadInteger(value, shape);
        case Kind::Float: return double(*static_cast<const float*>(value));
        case Kind::Double: return *static_cast<const double*>(value);
        case Kind::Text: return *static_cast<const std::string*>(value);
        case Kind::Parsed: return ParsedToScript(value, shape);
        case Kind::Object: return *static_cast<const Ref<Object>*>(value);
        case Kind::Widget: return *static_cast<const Ref<Component>*>(value);
        case Kind::Maybe: return shape.items->size(value) ? ToScript(shape.items->at(const_cast<void*>(value), 0), *shape.item) : nullptr;
        case Kind::List: {
            LuaPart array = NewTable();
            for (int i = 0; i < shape.items->size(value); ++i)
                Set(array, i + 1L, ToScript(shape.items->at(const_cast<void*>(value), i), *shape.item));
            return array;
        }
        case Kind::Record: {
            LuaPart table = NewTable();
            for (const Member* m = shape.type().members; m->name; ++m)
                Set(table, m->name, ToScript(static_cast<const char*>(value) + m->offset, m->shape));
            return table;
        }
        default: return nullptr;
    }
}

bool Lua::ReadNumbers(const LuaValue& given, std::initializer_list<std::pair<const char*, float*>> parts) const {
    const LuaPart* table = TableOf(given);
    if (!table) return false;
    for (auto [name, part] : parts) {
        std::optional<double> number = NumberOf(Get(*table, name));
        if (!number) return false;
        *part = float(*number);
    }
    return true;
}

bool Parse(std::string_view text, LuaValue& value) {
    value = std::string(text);
    return true;
}

bool Lua::ReadParsed(const LuaValue& given, void* value, const Shape& shape) const {
    float a = 0, b = 0, c = 0, d = 0;
    if (Is<LuaValue>(shape)) return Store(value, given);
    if (Is<Vec2>(shape)) return ReadNumbers(given, {{"x", &a}, {"y", &b}}) && Store(value, Vec2{a, b});
    if (Is<Vec3>(shape)) return ReadNumbers(given, {{"x", &a}, {"y", &b}, {"z", &c}}) && Store(value, Vec3(a, b, c));
    if (Is<Rect>(shape)) return ReadNumbers(given, {{"x", &a}, {"y", &b}, {"width", &c}, {"height", &d}}) && Store(value, Rect{a, b, c, d});
    if (Is<Color>(shape))
        return ReadNumbers(given, {{"r", &a}, {"g", &b}, {"b", &c}, {"a", &d}}) &&
               Store(value, Color(ChannelOf(a), ChannelOf(b), ChannelOf(c), ChannelOf(d)));
    auto* text = std::get_if<std::string>(&given);
    return text && ParseInto(value, shape, *text);
}

bool Lua::ReadList(const LuaValue& given, void* list, const Shape& shape) const {
    const LuaPart* array = TableOf(given);
    if (!array) return false;
    shape.items->clear(list);
    for (long i = 1;; ++i) {
        LuaValue item = Get(*array, i);
        if (item == LuaValue()) return true;
        if (!FromScript(item, shape.items->add(list, ""), *shape.item)) return false;
    }
}

bool Lua::FromScript(const LuaValue& given, void* value, const Shape& shape) const {
    auto* text = std::get_if<std::string>(&given);
    std::optional<double> number = NumberOf(given);
    bool isNil = given == LuaValue();
    switch (shape.kind) {
        case Kind::Bool: return std::holds_alternative<bool>(given) && Store(value, std::get<bool>(given));
        case Kind::Int: return WriteInteger(given, value, shape);
        case Kind::Enum: return text ? ParseInto(value, shape, *text) : WriteInteger(given, value, shape);
        case Kind::Float: return number && Store(value, float(*number));
        case Kind::Double: return number && Store(value, *number);
        case Kind::Text: return text && Store(value, *text);
        case Kind::Parsed: return ReadParsed(given, value, shape);
        case Kind::List: return ReadList(given, value, shape);
        case Kind::Object: return (isNil || ObjectOf(given)) && Store(value, ObjectOf(given));
        case Kind::Widget: return (isNil || ComponentOf(given, shape.type())) && Store(value, ComponentOf(given, shape.type()));
        default: return false;
    }
}

} // namespace engine
