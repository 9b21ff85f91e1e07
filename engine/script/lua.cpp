#include "engine/script/lua.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include <cstring>
#include <lua.hpp>

namespace engine {

constexpr size_t MostMemory = 64 << 20;
constexpr long MostSteps = 10'000'000, StepsAtOnce = 1000; // of one call, or of one frame

// What cleans up runs unwatched, so no script may say how.
constexpr std::string_view Rules = R"(
local set, get, kind = setmetatable, rawget, type
function setmetatable(of, meta)
    if kind(meta) == 'table' and get(meta, '__gc') ~= nil then error('__gc is not to be had', 2) end
    return set(of, meta)
end
dofile, loadfile, load, collectgarbage, string.dump = nil
)";

struct Lua::State : std::enable_shared_from_this<State> {
    using Given = std::variant<Ref<Object>, Ref<Component>>; // as a script holds them
    static constexpr const char* GivenType = "engine.given";

    struct Watch { // while a script runs

        Watch(State& state, lua_State* lua) : state(state) {
            if (!state.depth++) state.left = MostSteps;
            state.isScript = true;
            lua_sethook(lua, &Count, LUA_MASKCOUNT, StepsAtOnce);
        }

        ~Watch() {
            --state.depth;
            state.isScript = false;
        }

        State& state;
    };

    lua_State* lua = nullptr;
    size_t memory = 0;
    long left = 0; // steps
    int depth = 0;
    bool isScript = false; // only a script can run out of memory: who serves it could not clean up
    std::vector<std::unique_ptr<Function>> functions;

    static State& Of(lua_State* lua) { return **static_cast<State**>(lua_getextraspace(lua)); }

    static void* Allocate(void* of, void* block, size_t before, size_t now) {
        State& state = *static_cast<State*>(of);
        if (!block) before = 0;
        if (state.isScript && now > before && state.memory + now - before > MostMemory) return nullptr;
        void* made = now ? std::realloc(block, now) : nullptr;
        if (!now) std::free(block);
        if (made || !now) state.memory += now - before;
        return made;
    }

    static void Count(lua_State* lua, lua_Debug*) {
        if ((Of(lua).left -= StepsAtOnce) > 0) return;
        lua_sethook(lua, &Count, LUA_MASKCOUNT, 1); // again at the next step: it may catch this as often as it likes
        luaL_error(lua, "it runs too long without a pause");
    }

    // Calls from a script. Its errors leave by a jump that ends no C++ object, so all of them have to be gone by then.
    template <void (*work)(lua_State*)> static int Serve(lua_State* lua) {
        bool isDone = false;
        {
            engine::ScopedValue<bool> host(Of(lua).isScript, false, true);
            try {
                work(lua);
                isDone = true;
            } catch (const std::exception& error) {
                luaL_where(lua, 1);
                lua_pushstring(lua, error.what());
            }
        }
        if (isDone) return 1;
        lua_concat(lua, 2);
        return lua_error(lua);
    }

    static void CallFunction(lua_State* lua) {
        std::vector<LuaValue> arguments;
        for (int i = 1; i <= lua_gettop(lua); ++i) arguments.push_back(Take(lua, i));
        Push(lua, (*static_cast<Function*>(lua_touserdata(lua, lua_upvalueindex(1))))(std::move(arguments)));
    }

    static void CallMember(lua_State* lua) { // given:Name(argument)
        std::string name = lua_tostring(lua, lua_upvalueindex(1));
        auto [component, member] = FindMember(lua, name);
        if (!member) throw LuaError("whose " + name + "?");
        member->call(*component, TextOf(Take(lua, 2)));
        lua_pushnil(lua);
    }

    static void Index(lua_State* lua) {
        std::string name = lua_type(lua, 2) == LUA_TSTRING ? lua_tostring(lua, 2) : "";
        auto [component, member] = FindMember(lua, name);
        if (!member) throw LuaError("nothing here has a \"" + name + "\"");
        if (!member->call) return Push(lua, Read(reinterpret_cast<char*>(component) + member->offset, member->shape));
        lua_pushstring(lua, member->name);
        lua_pushcclosure(lua, &Serve<CallMember>, 1);
    }

    static void Equals(lua_State* lua) { lua_pushboolean(lua, Take(lua, 1) == Take(lua, 2)); }

    static void Print(lua_State* lua) {
        Log(LogLevel::Info, luaL_tolstring(lua, 1, nullptr));
        lua_pushnil(lua);
    }

    // Of the component that stands first, or of the first of the object's that has it.
    static std::pair<Component*, const Member*> FindMember(lua_State* lua, std::string_view name) {
        auto* given = static_cast<Given*>(luaL_testudata(lua, 1, GivenType));
        std::vector<Ref<Component>> all;
        if (given && given->index() == 0) all = std::get<0>(*given)->All();
        else if (given) all = {&*std::get<1>(*given)};
        for (Ref<Component> component : all)
            if (const Member* member = component->GetType().FindMember(name)) return {component.Get(), member};
        return {};
    }

    // Values.
    static void Push(lua_State* lua, const LuaValue& value) {
        if (auto* flag = std::get_if<bool>(&value)) lua_pushboolean(lua, *flag);
        else if (auto* whole = std::get_if<long>(&value)) lua_pushinteger(lua, *whole);
        else if (auto* real = std::get_if<double>(&value)) lua_pushnumber(lua, *real);
        else if (auto* text = std::get_if<std::string>(&value)) lua_pushlstring(lua, text->data(), text->size());
        else if (auto* object = std::get_if<Ref<Object>>(&value); object && *object) Give(lua, *object);
        else if (auto* component = std::get_if<Ref<Component>>(&value); component && *component) Give(lua, *component);
        else if (auto* part = std::get_if<LuaPart>(&value); part && part->place) lua_rawgeti(lua, LUA_REGISTRYINDEX, *part->place);
        else lua_pushnil(lua);
    }

    static void Give(lua_State* lua, Given given) {
        new (lua_newuserdatauv(lua, sizeof(Given), 0)) Given(given);
        luaL_setmetatable(lua, GivenType);
    }

    static LuaValue Take(lua_State* lua, int index) {
        switch (lua_type(lua, index)) {
            case LUA_TNIL:
            case LUA_TNONE: return nullptr;
            case LUA_TBOOLEAN: return lua_toboolean(lua, index) != 0;
            case LUA_TNUMBER:
                if (lua_isinteger(lua, index)) return long(lua_tointeger(lua, index));
                return double(lua_tonumber(lua, index));
            case LUA_TSTRING: return std::string(lua_tostring(lua, index), lua_rawlen(lua, index));
            default: break;
        }
        if (auto* given = static_cast<Given*>(luaL_testudata(lua, index, GivenType)))
            return std::visit([](auto& it) { return LuaValue(it); }, *given);
        return Keep(lua, index);
    }

    static LuaPart Keep(lua_State* lua, int index) {
        lua_pushvalue(lua, index);
        LuaPart part;
        auto letGo = [state = Of(lua).shared_from_this()](const int* place) {
            if (state->lua) luaL_unref(state->lua, LUA_REGISTRYINDEX, *place);
            delete place;
        };
        part.place = std::shared_ptr<const int>(new int(luaL_ref(lua, LUA_REGISTRYINDEX)), letGo);
        return part;
    }

    static std::string TextOf(const LuaValue& value) { // as methods take their argument
        if (auto* flag = std::get_if<bool>(&value)) return *flag ? "1" : "0";
        if (auto* whole = std::get_if<long>(&value)) return std::to_string(*whole);
        if (auto* real = std::get_if<double>(&value)) return std::to_string(*real);
        auto* text = std::get_if<std::string>(&value);
        return text ? *text : "";
    }

    static LuaValue Read(void* field, const Shape& shape) {
        long whole = 0;
        if (shape.kind == Kind::Int || shape.kind == Kind::Enum) std::memcpy(&whole, field, shape.bytes);
        if (int unused = 64 - 8 * shape.bytes; shape.isSigned && unused < 64) whole = whole << unused >> unused;
        switch (shape.kind) {
            case Kind::Bool: return *static_cast<bool*>(field);
            case Kind::Int: return whole;
            case Kind::Enum: return shape.names ? LuaValue(std::string(NameOf(shape.names(), whole))) : whole;
            case Kind::Float: return double(*static_cast<float*>(field));
            case Kind::Double: return *static_cast<double*>(field);
            case Kind::Text: return *static_cast<std::string*>(field);
            case Kind::Parsed: return shape.parsing->print(field);
            case Kind::Object: return *static_cast<Ref<Object>*>(field);
            case Kind::Widget: return *static_cast<Ref<Component>*>(field);
            default: return nullptr;
        }
    }

    static LuaValue Pop(lua_State* from) {
        LuaValue value = Take(from, -1);
        lua_pop(from, 1);
        return value;
    }

    [[noreturn]] static void Fail(lua_State* from) {
        std::string what = luaL_tolstring(from, -1, nullptr);
        lua_pop(from, 2);
        throw LuaError(what);
    }

    // The table that a name like "a.b.c" stands in, and its last part, on the stack.
    void PushPlace(std::string_view name) {
        lua_pushglobaltable(lua);
        for (size_t dot; (dot = name.find('.')) != name.npos; name.remove_prefix(dot + 1)) {
            lua_pushlstring(lua, name.data(), dot);
            lua_pushvalue(lua, -1);
            if (lua_rawget(lua, -3) != LUA_TTABLE) {
                lua_pop(lua, 1);
                lua_newtable(lua);
                lua_pushvalue(lua, -2);
                lua_pushvalue(lua, -2);
                lua_rawset(lua, -5);
            }
            lua_replace(lua, -3);
            lua_pop(lua, 1);
        }
        lua_pushlstring(lua, name.data(), name.size());
    }
};

Lua::Lua() : state(std::make_shared<State>()) {
    lua_State* lua = state->lua = lua_newstate(&State::Allocate, state.get());
    *static_cast<State**>(lua_getextraspace(lua)) = state.get();
    const luaL_Reg libraries[] = {{LUA_GNAME, luaopen_base},       {LUA_STRLIBNAME, luaopen_string}, {LUA_TABLIBNAME, luaopen_table},
                                  {LUA_MATHLIBNAME, luaopen_math}, {LUA_UTF8LIBNAME, luaopen_utf8},  {LUA_COLIBNAME, luaopen_coroutine}};
    for (const luaL_Reg& library : libraries) {
        luaL_requiref(lua, library.name, library.func, 1);
        lua_pop(lua, 1);
    }
    lua_register(lua, "print", &State::Serve<State::Print>);

    luaL_newmetatable(lua, State::GivenType);
    const luaL_Reg members[] = {{"__index", &State::Serve<State::Index>}, {"__eq", &State::Serve<State::Equals>}, {nullptr, nullptr}};
    luaL_setfuncs(lua, members, 0);
    lua_pushboolean(lua, false);
    lua_setfield(lua, -2, "__metatable"); // no script gets at it
    lua_pop(lua, 1);
    Call(Load(Rules, "rules"));
}

Lua::~Lua() {
    lua_close(state->lua);
    state->lua = nullptr;
}

void Lua::Set(std::string_view name, LuaValue value) {
    state->PushPlace(name);
    State::Push(state->lua, value);
    lua_rawset(state->lua, -3);
    lua_pop(state->lua, 1);
}

void Lua::Provide(std::string_view name, Function function) {
    state->functions.push_back(std::make_unique<Function>(std::move(function)));
    state->PushPlace(name);
    lua_pushlightuserdata(state->lua, state->functions.back().get());
    lua_pushcclosure(state->lua, &State::Serve<State::CallFunction>, 1);
    lua_rawset(state->lua, -3);
    lua_pop(state->lua, 1);
}

LuaValue Lua::Get(std::string_view name) const {
    state->PushPlace(name);
    lua_rawget(state->lua, -2);
    LuaValue value = State::Pop(state->lua);
    lua_pop(state->lua, 1);
    return value;
}

LuaPart Lua::Load(std::string_view text, const std::string& name) {
    if (luaL_loadbufferx(state->lua, text.data(), text.size(), ("=" + name).c_str(), "t")) State::Fail(state->lua);
    return std::get<LuaPart>(State::Pop(state->lua));
}

LuaValue Lua::Call(LuaPart function, std::vector<LuaValue> arguments) {
    lua_State* lua = state->lua;
    luaL_checkstack(lua, int(arguments.size()) + 10, nullptr);
    State::Push(lua, function);
    for (const LuaValue& argument : arguments) State::Push(lua, argument);
    int status;
    {
        State::Watch watch(*state, lua);
        status = lua_pcall(lua, int(arguments.size()), 1, 0);
    }
    if (status != LUA_OK) State::Fail(lua);
    return State::Pop(lua);
}

Async<LuaValue> Lua::Run(LuaPart function) {
    lua_State* thread = lua_newthread(state->lua);
    LuaValue kept = State::Pop(state->lua);
    State::Push(thread, function);
    for (int results, status;; lua_pop(thread, results)) {
        {
            State::Watch watch(*state, thread);
            status = lua_resume(thread, state->lua, 0, &results);
        }
        if (status == LUA_OK) co_return results ? State::Take(thread, -results) : LuaValue();
        if (status != LUA_YIELD) State::Fail(thread);
        co_await NextFrame();
    }
}

} // namespace engine
