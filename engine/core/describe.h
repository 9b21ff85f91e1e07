// DESCRIBE, in a class's .cpp file, lists its fields and methods in a constant table, which layouts, JSON, stories, copies
// and logs read. NAMES does the same for an enumeration. A name that C++ does not allow is written in brackets with its
// true text: (NULL_, "NULL").
#pragma once
#include "engine/core/component.h"
#include <cstdlib>
#include <memory>
#include <optional>
#include <string_view>
#include <tuple>
#include <vector>

namespace engine {

enum class Kind : unsigned char { Bool, Int, Float, Double, Text, Enum, Parsed, Object, Widget, Record, List, Maybe, Map, Method };

struct EnumName {
    const char* name = nullptr;
    long value = 0;
    // The value's text where that is not a C++ name, else empty.
    const char* text = "";

    const char* Text() const { return *text ? text : name; }
};

// Says how to walk and fill a list, an optional (a list of at most one item) or a map.
struct Items {
    int (*size)(const void* list);
    void* (*at)(void* list, int index);
    // Adds an item and returns it. Only a map uses the key.
    void* (*add)(void* list, const std::string& key);
    void (*clear)(void* list);
    std::string (*key)(const void* map, int index);
};

// Serves a type with a text form of its own: `bool Parse(std::string_view, T&)` and `std::string Print(const T&)`.
struct Parsing {
    bool (*parse)(std::string_view text, void* value);
    std::string (*print)(const void* value);
};

// Describes the type of a field's value.
struct Shape {
    Kind kind;
    unsigned char bytes = 0;
    bool isSigned = false;
    // Gives the class of a record or a widget, and of a type that is a record only in JSON.
    const TypeInfo& (*type)() = nullptr;
    const Shape* item = nullptr;
    const Items* items = nullptr;
    const EnumName* (*names)() = nullptr;
    const Parsing* parsing = nullptr;
    void (*copy)(void* to, const void* from) = nullptr;
};

// The caller's side of a call of a described method: it supplies the arguments and receives the result.
class MethodCall {
  public:
    // Fills one argument, which is default-constructed. It throws if it has no value of that shape.
    virtual void ReadArgument(int index, void* value, const Shape& shape) = 0;

    // Receives the result, unless the method returns nothing that a field could hold.
    virtual void TakeResult(const void*, const Shape&) {}

    // Receives the coroutine that the method returned, which has not begun yet.
    virtual void TakeRoutine(Host& host, Async<> routine) { host.RunWhileAlive(std::move(routine)); }

  protected:
    ~MethodCall() = default;
};

struct Member {
    const char* name = nullptr;
    Shape shape{};
    unsigned offset = 0;
    // A widget's path below the component's object, or a field's name in JSON.
    const char* path = "";
    bool optional = false;
    void (*call)(Host& host, MethodCall& call) = nullptr;
    int parameterCount = 0;
};

struct TypeInfo {
    const char* name;
    const TypeInfo& (*base)();
    const Member* members;
    void* (*create)();
    const std::type_info* id;

    const TypeInfo* Base() const { return base ? &base() : nullptr; }

    bool Is(const TypeInfo& other) const;
    // Returns the member of this class or one of its bases, or null.
    const Member* FindMember(std::string_view member) const;

    std::string FullName() const { return engine::FullName(*id); }
};

// Finds a type by its name, "Text" or "CardManagement::Text". Of several with that name, the one in the namespace of `neighbour` wins,
// then the one in the outermost namespace. It returns null if there is none, or no single winner.
const TypeInfo* FindType(std::string_view name, const TypeInfo* neighbour = nullptr);
// Returns the value's name, or an empty text.
const char* NameOf(const EnumName* names, long value);
// Reads a value as layouts and stories write it. A list's items are separated by "|".
bool ParseInto(void* value, const Shape& shape, std::string_view text);

// Calls the method on the first of the object's components that has it. Returns false if none has.
bool TryMethod(const Object& object, std::string_view method, const std::string& argument = "");
// Does the same, but logs a warning if no component has the method.
void CallMethod(const Object& object, std::string_view method, const std::string& argument = "");

// Adds a type to those that FindType knows.
struct TypeRegistration {
    explicit TypeRegistration(const TypeInfo& (*type)());
};

// The shape of each type that a field can have.
template <class T> void CopyValue(void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); }

template <class T> constexpr Shape Plain(Kind kind) {
    return {.kind = kind, .bytes = sizeof(T), .isSigned = T(-1) < T(0), .copy = &CopyValue<T>};
}
template <class T>
concept HasText = requires(std::string_view text, T& value) {
    { Parse(text, value) } -> std::same_as<bool>;
};

template <class T> struct ItemsOf;

template <class T> struct ItemsOf<std::vector<T>> {
    using List = std::vector<T>;
    static constexpr Items Functions{[](const void* list) { return int(static_cast<const List*>(list)->size()); },
                                     [](void* list, int index) -> void* { return &(*static_cast<List*>(list))[index]; },
                                     [](void* list, const std::string&) -> void* { return &static_cast<List*>(list)->emplace_back(); },
                                     [](void* list) { static_cast<List*>(list)->clear(); }, nullptr};
};

template <class T> struct ItemsOf<std::optional<T>> {
    using Optional = std::optional<T>;
    static constexpr Items Functions{
        [](const void* optional) { return int(static_cast<const Optional*>(optional)->has_value()); },
        [](void* optional, int) -> void* { return &**static_cast<Optional*>(optional); },
        [](void* optional, const std::string&) -> void* { return &static_cast<Optional*>(optional)->emplace(); },
        [](void* optional) { static_cast<Optional*>(optional)->reset(); }, nullptr};
};

template <class T> struct ParsingOf {
    static constexpr Parsing Functions{[](std::string_view text, void* value) { return Parse(text, *static_cast<T*>(value)); },
                                       [](const void* value) -> std::string {
                                           if constexpr (requires { Print(*static_cast<const T*>(value)); })
                                               return Print(*static_cast<const T*>(value));
                                           else return "";
                                       }};
};

template <class T> constexpr Shape ShapeOf() {
    if constexpr (std::is_same_v<T, bool>) return Plain<T>(Kind::Bool);
    else if constexpr (std::is_same_v<T, float>) return Plain<T>(Kind::Float);
    else if constexpr (std::is_same_v<T, double>) return Plain<T>(Kind::Double);
    else if constexpr (std::is_integral_v<T>) return Plain<T>(Kind::Int);
    else if constexpr (std::is_same_v<T, std::string>) return {.kind = Kind::Text, .copy = &CopyValue<T>};
    else if constexpr (std::is_enum_v<T>) {
        Shape shape{.kind = Kind::Enum, .bytes = sizeof(T), .isSigned = std::is_signed_v<std::underlying_type_t<T>>, .copy = &CopyValue<T>};
        if constexpr (requires { NamesOf(T()); }) shape.names = [] { return NamesOf(T()); };
        return shape;
    } else if constexpr (HasText<T>) {
        Shape shape{.kind = Kind::Parsed, .parsing = &ParsingOf<T>::Functions, .copy = &CopyValue<T>};
        if constexpr (requires { T::Type(); }) shape.type = &T::Type;
        return shape;
    } else return {.kind = Kind::Record, .type = &T::Type, .copy = &CopyValue<T>};
}
template <class T> constexpr Shape TypeShape = ShapeOf<T>();
template <> inline constexpr Shape TypeShape<Ref<Object>> = {.kind = Kind::Object, .copy = &CopyValue<Ref<Object>>};
template <class T> constexpr Shape TypeShape<Ref<T>> = {.kind = Kind::Widget, .type = &T::Type, .copy = &CopyValue<Ref<T>>};
template <class T> constexpr Shape TypeShape<std::vector<T>> = {
    .kind = Kind::List, .item = &TypeShape<T>, .items = &ItemsOf<std::vector<T>>::Functions, .copy = &CopyValue<std::vector<T>>};
template <class T> constexpr Shape TypeShape<std::optional<T>> = {
    .kind = Kind::Maybe, .item = &TypeShape<T>, .items = &ItemsOf<std::optional<T>>::Functions, .copy = &CopyValue<std::optional<T>>};

template <class T> void* Create() {
    if constexpr (std::is_abstract_v<T>) return nullptr;
    else if constexpr (std::is_base_of_v<Component, T>) return static_cast<Component*>(new T);
    else return new T;
}

template <class T> T FromText(const std::string& text) {
    if constexpr (std::is_same_v<T, std::string>) return text;
    else if constexpr (std::is_floating_point_v<T>) return T(std::strtod(text.c_str(), nullptr));
    else return T(std::strtol(text.c_str(), nullptr, 10));
}

template <class T>
concept HasShape = std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_same_v<T, std::string> || std::is_base_of_v<Handle, T> ||
                   HasText<T> || requires { ItemsOf<T>::Functions; };

template <auto M, class C, class R, class... A> struct MethodCaller {
    static constexpr int ParameterCount = sizeof...(A);

    template <class T> using Stored = std::conditional_t<std::is_same_v<T, std::string_view>, std::string, T>;

    static void Call(Host& host, MethodCall& call) {
        std::tuple<Stored<std::remove_cvref_t<A>>...> arguments;
        std::apply([&](auto&... argument) { Invoke(static_cast<C&>(host), call, argument...); }, arguments);
    }

    template <class... S> static void Invoke(C& owner, MethodCall& call, S&... arguments) {
        [[maybe_unused]] int index = 0;
        (call.ReadArgument(index++, &arguments, TypeShape<S>), ...);
        using Result = std::remove_cvref_t<R>;
        if constexpr (std::is_same_v<R, Async<>>) {
            call.TakeRoutine(owner, (owner.*M)(arguments...));
        } else if constexpr (HasShape<Result>) {
            const Result& result = (owner.*M)(arguments...);
            call.TakeResult(&result, TypeShape<Result>);
        } else {
            (owner.*M)(arguments...);
        }
    }
};
template <auto M> struct Caller;

template <class C, class R, class... A, R (C::*M)(A...)> struct Caller<M> : MethodCaller<M, C, R, A...> {};

template <class C, class R, class... A, R (C::*M)(A...) const> struct Caller<M> : MethodCaller<M, C, R, A...> {};

template <auto M> constexpr Member MethodNamed(const char* name) {
    return {.name = name, .shape = {Kind::Method}, .call = &Caller<M>::Call, .parameterCount = Caller<M>::ParameterCount};
}

// Stands in as the base of records that have none.
struct Record {
    static const TypeInfo& Type();
};

inline constexpr bool Optional = true;
// Stands in place of a path: the field receives the components of its type that a layout writes inside this component's element.
inline constexpr const char* Nested = "*";

} // namespace engine

#define DESCRIBE(T, Base, ...)                                                                                                  \
    _Pragma("GCC diagnostic push") _Pragma("GCC diagnostic ignored \"-Winvalid-offsetof\"") const engine::TypeInfo& T::Type() { \
        static constexpr engine::Member members[] = {__VA_ARGS__ __VA_OPT__(, ){}};                                             \
        static constexpr engine::TypeInfo type{#T, &Base::Type, members, &engine::Create<T>, &typeid(T)};                       \
        return type;                                                                                                            \
    }                                                                                                                           \
    _Pragma("GCC diagnostic pop") static const engine::TypeRegistration ENGINE_UNIQUE(registration)(&T::Type)
// Describes a record by the names of its members.
#define FIELDS(T, ...) DESCRIBE(T, engine::Record, ENGINE_EACH(FIELD, __VA_ARGS__))
#define FIELD(name, ...) {#name, engine::TypeShape<decltype(Self::name)>, __builtin_offsetof(Self, name) __VA_OPT__(, ) __VA_ARGS__}
#define METHOD(name) engine::MethodNamed<&Self::name>(#name)
// Picks one of several methods of the same name: OVERLOAD(Play, void(int)).
#define OVERLOAD(name, ...) engine::MethodNamed<static_cast<std::type_identity_t<__VA_ARGS__> Self::*>(&Self::name)>(#name)
#define NAMES(T, ...)                                                                                                             \
    const engine::EnumName* NamesOf(T) {                                                                                          \
        using enum T;                                                                                                             \
        static constexpr engine::EnumName names[] = {ENGINE_X3(ENGINE_X3(ENGINE_X3(ENGINE_EACH(ENGINE_NAME, __VA_ARGS__)))), {}}; \
        return names;                                                                                                             \
    }
#define ENGINE_NAME(name, ...) {#name, long(name) __VA_OPT__(, ) __VA_ARGS__}

// ENGINE_EACH(F, a, (b, "true name")) becomes F(a), F(b, "true name"). A macro cannot call itself, so ENGINE_STEP names its
// successor without calling it, and each level of ENGINE_X rescans the result and expands it further.
#define ENGINE_EACH(F, ...) __VA_OPT__(ENGINE_X3(ENGINE_STEP(F, __VA_ARGS__)))
#define ENGINE_STEP(F, item, ...) \
    ENGINE_PICK(ENGINE_PAIR item, ENGINE_OF_PAIR, ENGINE_OF_NAME)(F, item) __VA_OPT__(, ENGINE_AGAIN ENGINE_NONE(F, __VA_ARGS__))
#define ENGINE_AGAIN() ENGINE_STEP
#define ENGINE_NONE ()
#define ENGINE_PAIR(...) ,
#define ENGINE_PICK(...) ENGINE_THIRD(__VA_ARGS__, )
#define ENGINE_THIRD(a, b, c, ...) c
#define ENGINE_OF_PAIR(F, item) F item
#define ENGINE_OF_NAME(F, item) F(item)
#define ENGINE_UNIQUE(name) ENGINE_JOIN(name, __COUNTER__)
#define ENGINE_JOIN(a, b) ENGINE_JOINED(a, b)
#define ENGINE_JOINED(a, b) a##b
#define ENGINE_X3(...) ENGINE_X2(ENGINE_X2(ENGINE_X2(ENGINE_X2(__VA_ARGS__))))
#define ENGINE_X2(...) ENGINE_X1(ENGINE_X1(ENGINE_X1(ENGINE_X1(__VA_ARGS__))))
#define ENGINE_X1(...) ENGINE_X0(ENGINE_X0(ENGINE_X0(ENGINE_X0(__VA_ARGS__))))
#define ENGINE_X0(...) __VA_ARGS__
