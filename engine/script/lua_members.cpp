/*
 * Resolves the names that a script uses against the described members of an object's components,
 * then against a few built-in ones of the object itself, and converts values both ways through
 * Lua. The first component that describes a name wins, so a described member hides a built-in one.
 * Get and Set prefer an accessor method to the raw field and run it through Call. Call settles the
 * overload and the argument count, then passes a CallFromScript to the member, which fetches its
 * arguments from it and leaves its result there.
 */
#include "engine/script/lua_members.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include <cctype>

namespace engine {

namespace {

struct CallFromScript final : MethodCall {
    CallFromScript(Lua& lua, const std::string& name, const std::vector<LuaValue>& arguments)
        : lua(lua), name(name), arguments(arguments) {}

    // The index is not checked here, because Call has already compared the number of arguments
    // with the member's parameterCount.
    void ReadArgument(int index, void* value, const Shape& shape) override {
        if (lua.FromScript(arguments[index], value, shape)) return;
        throw LuaError(Format("argument {0} of {1} cannot be {2}", index + 1, name, Lua::ToText(arguments[index])));
    }

    void TakeResult(const void* value, const Shape& shape) override { result = lua.ToScript(value, shape); }

    // The script gets a table whose field "running" is true until the routine has ended.
    void TakeRoutine(Host& host, Async<> routine) override {
        LuaPart handle = lua.NewTable();
        result = handle;
        host.RunWhileAlive(Track(&lua, handle, std::move(routine)));
    }

    // Static and with parameters by value, because the coroutine can outlive the CallFromScript,
    // which is a local variable of Call. The coroutine frame keeps its own copies.
    static Async<> Track(Ref<Lua> lua, LuaPart handle, Async<> routine) {
        // The destructor clears the flag also when the routine throws or the coroutine is dropped
        // halfway, where a statement after co_await would be skipped.
        struct Finished {
            ~Finished() {
                if (lua) lua->Set(handle, "running", false);
            }

            Ref<Lua> lua;
            LuaPart handle;
        } finished{lua, handle};

        lua->Set(handle, "running", true);
        co_await routine;
    }

    Lua& lua;
    const std::string& name;
    const std::vector<LuaValue>& arguments;
    LuaValue result;
};

} // namespace

// Returns the name of a field's accessor, such as "SetValue" for "value".
static std::string AccessorName(const char* verb, const std::string& field) {
    // The first character is read unchecked, so the field's name must not be empty. "maxValue"
    // gives "GetMaxValue".
    return verb + std::string(1, char(std::toupper(field.front()))) + field.substr(1);
}

// These names must agree with the branches of CallObjectMethod, where a name without a branch of
// its own is treated as GetComponent.
static bool IsObjectMethod(std::string_view name) { return name == "SetActive" || name == "Find" || name == "GetComponent"; }

static void* FieldOf(Component* component, const Member& member) { return reinterpret_cast<char*>(component) + member.offset; }

// A list is filled item by item, so it is restored if one of the items is of another kind.
static bool Store(Lua& lua, const LuaValue& value, void* field, const Shape& shape) {
    if (shape.kind != Kind::List) return lua.FromScript(value, field, shape);
    // It matters to leave before the list is cleared, as FromScript refuses records and so could
    // not put the old items back.
    if (shape.item->kind == Kind::Record) return false; // Scripts can only read records.
    // ReadList clears the list first, so {1, 2, "x"} for integers would fail at the third item
    // with the old ones gone.
    LuaValue oldList = lua.ToScript(field, shape);
    if (lua.FromScript(value, field, shape)) return true;
    lua.FromScript(oldList, field, shape);
    return false;
}

// Returns the overload with so many parameters, or the first one. The overloads of a method follow one another in the type's table.
static const Member* OverloadFor(const Member* first, size_t argumentCount) {
    for (const Member* member = first; member->name && member->name == std::string_view(first->name); ++member)
        if (size_t(member->parameterCount) == argumentCount) return member;
    return first;
}

[[noreturn]] static void FailForMissing(const std::string& name) { throw LuaError("nothing here has a \"" + name + "\""); }

LuaMembers::LuaMembers(Lua& lua, const LuaValue& target) : lua(lua) {
    if (auto* component = std::get_if<Ref<Component>>(&target)) {
        object = &(*component)->GetObject();
        components = {*component};
    } else if (auto* targetObject = std::get_if<Ref<Object>>(&target)) {
        object = *targetObject;
        components = object->All();
    } else {
        throw LuaError("a method is called with a colon: object:Method()");
    }
}

std::pair<Component*, const Member*> LuaMembers::FindMember(std::string_view name) const {
    for (Ref<Component> component : components)
        if (const Member* member = component->GetType().FindMember(name)) return {component.Get(), member};
    return {};
}

bool LuaMembers::IsMethod(const std::string& name) const {
    const Member* member = FindMember(name).second;
    return member ? member->call != nullptr : IsObjectMethod(name);
}

LuaValue LuaMembers::Get(const std::string& name) const {
    if (auto [component, member] = FindMember(name); member) {
        const Member* getter = component->GetType().FindMember(AccessorName("Get", name));
        if (getter && getter->call && getter->parameterCount == 0) return Call(getter->name, {});
        return lua.ToScript(FieldOf(component, *member), member->shape);
    }
    if (name == "name") return object->GetName();
    if (name == "tag") return object->GetTag();
    if (name == "activeSelf") return object->IsActiveSelf();
    if (name == "gameObject") return object;
    // The table is a copy: changing its x does not move the object, only assigning a whole
    // position does.
    if (name == "position") return lua.ToScript(&object->GetPlacement().position, TypeShape<Vec3>);
    FailForMissing(name);
}

// Returns false for a built-in property that scripts can only read, such as activeSelf, and for a
// position without three numbers. Set then throws.
bool LuaMembers::SetObjectProperty(const std::string& name, const LuaValue& value) const {
    Vec3 position;
    if (name == "name") object->SetName(Lua::ToText(value));
    else if (name == "tag") object->SetTag(Lua::ToText(value));
    else if (name == "position" && lua.FromScript(value, &position, TypeShape<Vec3>)) object->SetPosition(position);
    else return false;
    return true;
}

void LuaMembers::Set(const std::string& name, const LuaValue& value) const {
    auto [component, member] = FindMember(name);
    if (!member && SetObjectProperty(name, value)) return;
    if (!member || member->call) FailForMissing(name);
    std::string setter = AccessorName("Set", name);
    if (IsMethod(setter)) {
        Call(setter, {value});
        return;
    }
    if (!Store(lua, value, FieldOf(component, *member), member->shape))
        throw LuaError("\"" + name + "\" cannot take " + Lua::ToText(value));
    // A direct write runs no method of the component, so the change is announced here. A setter
    // has to do this itself.
    object->Touch(Object::Appearance);
}

LuaValue LuaMembers::CallObjectMethod(const std::string& name, const LuaValue& argument) const {
    if (name == "Find") return object->Find(Lua::ToText(argument));
    if (name == "SetActive") {
        auto* isActive = std::get_if<bool>(&argument);
        if (!isActive) throw LuaError("argument 1 of SetActive cannot be " + Lua::ToText(argument));
        object->SetActive(*isActive);
        return nullptr;
    }
    // This searches all components of the object, even if the script holds only one of them. The
    // name of a base class matches too, and the first component that fits wins over a later exact
    // match.
    for (Ref<Component> component : object->All())
        for (const TypeInfo* type = &component->GetType(); type; type = type->Base())
            if (type->name == Lua::ToText(argument)) return component;
    return nullptr;
}

LuaValue LuaMembers::Call(const std::string& name, const std::vector<LuaValue>& arguments) const {
    if (!IsMethod(name)) FailForMissing(name);
    auto [component, member] = FindMember(name);
    if (member) member = OverloadFor(member, arguments.size());
    size_t parameterCount = member ? member->parameterCount : 1;
    if (arguments.size() != parameterCount)
        throw LuaError(Format("{0} takes {1} argument(s), not {2}", name, parameterCount, arguments.size()));
    // The check above guarantees the one argument that front() needs.
    if (!member) return CallObjectMethod(name, arguments.front());
    CallFromScript call(lua, name, arguments);
    member->call(*component, call);
    return call.result;
}

} // namespace engine
