/*
 * Looks types and members up by name, and turns text into typed values. Registrations fill a list
 * of functions, which the first FindType sorts into a table that is then kept, so a type
 * registered later would not be found. ParseInto chooses a reader by the kind of the shape, and
 * lists, maps and optional values call it again for their items. TryMethod joins the two halves:
 * it finds a method by name and reads the text into its argument.
 */
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>

namespace engine {

using TypeOf = const TypeInfo& (*)();

// The list is filled before main, and constant from then on.
static std::vector<TypeOf>& RegisteredTypes() {
    // A local static is built on first use, so registrations in other source files can run in any
    // order before main.
    static std::vector<TypeOf> types;
    return types;
}

// Only the function is stored, so no type description is needed while static objects are still
// being set up.
TypeRegistration::TypeRegistration(TypeOf type) { RegisteredTypes().push_back(type); }

const TypeInfo& Component::Type() {
    // The entry without a name ends the list, which is where FindMember stops.
    static constexpr Member NoMembers[] = {{}};
    static constexpr TypeInfo Info{"Component", nullptr, NoMembers, nullptr, &typeid(Component)};
    return Info;
}

const TypeInfo& Record::Type() {
    static constexpr Member NoMembers[] = {{}};
    static constexpr TypeInfo Info{"Record", nullptr, NoMembers, nullptr, &typeid(Record)};
    return Info;
}

bool TypeInfo::Is(const TypeInfo& other) const {
    // Types are compared by address, which works because each Type() returns one static
    // description.
    for (const TypeInfo* type = this; type; type = type->Base())
        if (type == &other) return true;
    return false;
}

// The search goes from the class to its bases, so a member hides one of the same name further up.
const Member* TypeInfo::FindMember(std::string_view member) const {
    for (const TypeInfo* type = this; type; type = type->Base())
        for (const Member* m = type->members; m->name; ++m)
            if (member == m->name) return m;
    return nullptr;
}

// Returns the name as code writes it, in which an unnamed namespace does not appear.
static std::string QualifiedName(const TypeInfo& type) {
    constexpr std::string_view Unnamed = "(anonymous namespace)::";
    std::string name = type.FullName();
    if (size_t at = name.find(Unnamed); at != name.npos) name.erase(at, Unnamed.size());
    return name;
}

static std::string NamespaceOf(const TypeInfo& type) {
    std::string name = QualifiedName(type);
    // "game::Door" gives "game::". Without a colon, rfind returns npos, and adding 1 wraps it to
    // 0, which gives an empty text.
    return name.substr(0, name.rfind(':') + 1);
}

// Returns the type in the neighbour's namespace, else the one in the outermost namespace, or null if several are equally near.
static const TypeInfo* Nearest(const std::vector<const TypeInfo*>& namesakes, const TypeInfo* neighbour) {
    // A smaller number is nearer. The neighbour's namespace gives -1 and beats everything;
    // otherwise the colons count, so "Door" gives 0 and "game::Door" gives 2.
    auto distance = [neighbour](const TypeInfo* type) {
        bool isNeighbour = neighbour && NamespaceOf(*type) == NamespaceOf(*neighbour);
        return isNeighbour ? -1 : std::ranges::count(type->FullName(), ':');
    };
    // The list must not be empty, since min has no result for an empty range. FindType calls this
    // only with two or more.
    const TypeInfo* nearest = std::ranges::min(namesakes, {}, distance);
    return std::ranges::count(namesakes, distance(nearest), distance) == 1 ? nearest : nullptr;
}

using NamedType = std::pair<std::string_view, const TypeInfo*>;

static std::vector<NamedType> SortTypes() {
    std::vector<NamedType> types;
    for (TypeOf type : RegisteredTypes()) types.push_back({type().name, &type()});
    // Namesakes end up side by side, as equal_range needs. Their order among themselves is by
    // address and doesn't matter, because Nearest accepts only a single winner.
    std::ranges::sort(types);
    return types;
}

const TypeInfo* FindType(std::string_view name, const TypeInfo* neighbour) {
    static const std::vector<NamedType> types = SortTypes();
    size_t colon = name.rfind(':');
    bool isQualified = colon != name.npos;
    std::string_view unqualified = isQualified ? name.substr(colon + 1) : name;
    std::vector<const TypeInfo*> found;
    // For "ui::Door" the table is searched for "Door", and then only types whose qualified name
    // ends with the whole text are kept.
    for (const auto& [typeName, type] : std::ranges::equal_range(types, unqualified, {}, &NamedType::first))
        if (!isQualified || QualifiedName(*type).ends_with(name)) found.push_back(type);
    if (found.empty()) return nullptr;
    return found.size() == 1 ? found.front() : Nearest(found, neighbour);
}

const char* NameOf(const EnumName* names, long value) {
    for (; names && names->name; ++names)
        if (names->value == value) return names->Text();
    return "";
}

template <class T> static bool ParseNumber(std::string_view text, void* value) {
    T number{};
    // from_chars accepts a minus sign but no plus sign.
    if (text.starts_with('+')) text.remove_prefix(1);
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be used up, so "12px" fails. from_chars also reads "inf" and "nan",
    // which isfinite turns away. The value is written only after all checks.
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(number)) return false;
    *static_cast<T*>(value) = number;
    return true;
}

static bool ParseInteger(std::string_view text, void* value, const Shape& shape) {
    long number = 0;
    if (!ParseNumber<long>(text, &number)) return false;
    if (shape.bytes < 8) {
        // One signed byte gives 1 << 7 = 128, so -128 to 127 fit; unsigned it is 1 << 8 = 256, so
        // 0 to 255 fit. Eight bytes skip this, as the shift would overflow a long.
        long limit = 1L << (shape.bytes * 8 - shape.isSigned);
        if (number >= limit || number < (shape.isSigned ? -limit : 0)) return false;
    }
    std::memcpy(value, &number, shape.bytes); // The low bytes come first on every supported machine.
    return true;
}

static bool ParseBool(std::string_view text, void* value) {
    bool isTrue = text == "true" || text == "1";
    if (!isTrue && text != "false" && text != "0") return false;
    *static_cast<bool*>(value) = isTrue;
    return true;
}

static bool ParseEnum(std::string_view text, void* value, const Shape& shape) {
    for (const EnumName* name = shape.names ? shape.names() : nullptr; name && name->name; ++name) {
        if (text != name->Text() && text != name->name) continue;
        std::memcpy(value, &name->value, shape.bytes);
        return true;
    }
    // A text that matches no name may still be a number, which is not compared with the listed
    // values.
    return ParseInteger(text, value, shape);
}

// Reads items that are separated by "|".
static bool ParseList(std::string_view text, void* list, const Shape& shape) {
    // The old items go first, so a failure further on leaves the list with only what was read
    // until then.
    shape.items->clear(list);
    while (!text.empty()) {
        size_t bar = text.find('|');
        if (!ParseInto(shape.items->add(list, ""), *shape.item, text.substr(0, bar))) return false;
        // A bar at the very end adds no item: "1|2|" gives two. An empty item in the middle, as in
        // "1||2", is still passed to ParseInto.
        text = bar == text.npos ? "" : text.substr(bar + 1);
    }
    return true;
}

// Reads a text such as "gold=5|gems=7".
static bool ParseMap(std::string_view text, void* map, const Shape& shape) {
    shape.items->clear(map);
    while (!text.empty()) {
        std::string_view item = text.substr(0, text.find('|'));
        // The first equals sign splits the item, so "a=b=c" has the key "a" and the value "b=c".
        size_t equals = item.find('=');
        if (equals == item.npos) return false;
        void* value = shape.items->add(map, std::string(item.substr(0, equals)));
        if (!value || !ParseInto(value, *shape.item, item.substr(equals + 1))) return false;
        // The item and its bar are removed together. In "gold=5|gems=7" that is 6 + 1 characters;
        // the last item has no bar, so min keeps the count at the 6 that are left.
        text.remove_prefix(std::min(item.size() + 1, text.size()));
    }
    return true;
}

// Returns false if the text doesn't fit the shape. Nested lists share the same bar, so the outer
// list splits at every bar and each inner one gets a single item.
bool ParseInto(void* value, const Shape& shape, std::string_view text) {
    switch (shape.kind) {
        case Kind::Bool: return ParseBool(text, value);
        case Kind::Int: return ParseInteger(text, value, shape);
        case Kind::Float: return ParseNumber<float>(text, value);
        case Kind::Double: return ParseNumber<double>(text, value);
        case Kind::Text: static_cast<std::string*>(value)->assign(text); return true;
        case Kind::Enum: return ParseEnum(text, value, shape);
        case Kind::Parsed: return shape.parsing->parse(text, value);
        case Kind::Maybe: return ParseInto(shape.items->add(value, ""), *shape.item, text);
        case Kind::List: return ParseList(text, value, shape);
        case Kind::Map: return ParseMap(text, value, shape);
        default: return false;
    }
}

namespace {
struct CallWithText final : MethodCall {
    explicit CallWithText(std::string_view text) : text(text) {}

    // A text that cannot be read leaves the argument at its default.
    void ReadArgument(int index, void* value, const Shape& shape) override {
        if (index > 0) throw std::invalid_argument("a method with several parameters cannot be called with one text");
        ParseInto(value, shape, text);
    }

    // This only views the text, so the caller's string must outlive the call, as the argument of
    // TryMethod does.
    std::string_view text;
};
} // namespace

bool TryMethod(const Object& object, std::string_view method, const std::string& argument) {
    for (Ref<Component> component : object.All()) {
        const Member* member = component->GetType().FindMember(method);
        // A field with this name can't be called, so the search goes on with the next component.
        // The first one that has a callable member gets the call, and the others are not asked.
        if (!member || !member->call) continue;
        CallWithText call(argument);
        member->call(*component, call);
        // This reports that a method was found, even if the text could not be read as its
        // argument.
        return true;
    }
    return false;
}

void CallMethod(const Object& object, std::string_view method, const std::string& argument) {
    if (!TryMethod(object, method, argument)) Log(LogLevel::Warning, object.GetName() + " has no method " + std::string(method));
}

} // namespace engine
