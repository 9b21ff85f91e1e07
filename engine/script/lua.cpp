#include "engine/script/lua.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/core/thread_clock.h"
#include "engine/core/time.h"
#include "engine/script/lua_members.h"
#include <lua.hpp>

namespace engine {

constexpr size_t MostMemory = 64 << 20;
constexpr long MostSteps = 10'000'000; // This limits one call, or one frame of a coroutine.
constexpr long StepsAtOnce = 100; // The limits are checked after this many steps.
constexpr long StepsOfHostCall = 200, BytesPerStep = 16;
constexpr double MostSeconds = 0.5; // This ends loops of few steps that each take long.
constexpr int MostDepth = 32; // This limits scripts that run scripts.

// Lua runs finalisers, message handlers and the closing of a failed coroutine with its hooks off, where nothing could end a loop.
// So scripts get no finalisers, and the other two run after a pcall has unwound the failure.
constexpr std::string_view Rules = R"(
local set, get, kind, pcall, error, tostring, wrap, log = setmetatable, rawget, type, pcall, error, tostring, coroutine.wrap, print
function setmetatable(of, meta)
    if kind(meta) == 'table' and get(meta, '__gc') ~= nil then error('__gc is not to be had', 2) end
    return set(of, meta)
end
local function rethrow(ok, ...)
    if ok then return ... end
    error((...), 0)
end
function coroutine.wrap(body)
    return wrap(function(...) return rethrow(pcall(body, ...)) end)
end
local function handle(handler, ok, ...)
    if ok then return true, ... end
    local _, result = pcall(handler, (...))
    return false, result
end
function xpcall(body, handler, ...)
    return handle(handler, pcall(body, ...))
end
local pack, concat = table.pack, table.concat
function print(...)
    local texts = pack(...)
    for i = 1, texts.n do texts[i] = tostring(texts[i]) end
    log(concat(texts, '\t'))
end
dofile, loadfile, load, collectgarbage, string.dump, coroutine.close = nil
)";

constexpr std::string_view Require = R"(
local find, loaded = ..., {}
function require(name)
    if loaded[name] == nil then loaded[name] = find(name)(name) or true end
    return loaded[name]
end
)";

struct Lua::State : std::enable_shared_from_this<State> {
    using Given = std::variant<Ref<Object>, Ref<Component>>; // A script holds these.
    static constexpr const char* GivenType = "engine.given";

    // Sets who runs, for a scope. Only a script can run out of memory: that error leaves by a jump that ends no C++ object.
    struct Running : ScopedValue<bool> {
        Running(State& state, bool isScript) : ScopedValue(state.isScript, isScript, state.isScript) {}
    };

    // Limits the steps, the time and the depth while a script runs.
    struct Watch : Running {
        Watch(State& state, lua_State* lua) : Running(state, true), state(state) {
            if (state.depth == MostDepth) throw LuaError("scripts call each other too deeply");
            if (!state.depth++) {
                state.left = MostSteps;
                state.deadline = ThreadSeconds() + MostSeconds;
            }
            lua_sethook(lua, &Count, LUA_MASKCOUNT, StepsAtOnce);
        }

        ~Watch() { --state.depth; }

        State& state;
    };

    Lua* owner = nullptr;
    lua_State* lua = nullptr;
    size_t memory = 0;
    long left = 0; // This counts the remaining steps.
    double deadline = 0;
    int depth = 0;
    bool isScript = false;
    std::vector<std::unique_ptr<Function>> functions;

    static State& Of(lua_State* lua) { return **static_cast<State**>(lua_getextraspace(lua)); }

    static void* Allocate(void* of, void* block, size_t before, size_t now) {
        State& state = *static_cast<State*>(of);
        if (!block) before = 0;
        if (state.isScript && now > before) {
            if (state.memory + now - before > MostMemory) return nullptr;
            state.left -= long(now - before) / BytesPerStep;
            if (state.left < -MostSteps) return nullptr; // This ends a loop that copies long texts between two calls of the hook.
        }
        void* made = now ? std::realloc(block, now) : nullptr;
        if (!now) std::free(block);
        if (made || !now) state.memory += now - before;
        return made;
    }

    static void Count(lua_State* lua, lua_Debug*) {
        State& state = Of(lua);
        state.left -= StepsAtOnce;
        if (state.left > 0 && ThreadSeconds() < state.deadline) return;
        lua_sethook(lua, &Count, LUA_MASKCOUNT, 1); // The script may catch the error, so the hook runs again at the next step.
        luaL_where(lua, 0); // In a hook, level 0 is the script itself.
        luaL_error(lua, "%sit runs too long without a pause", lua_tostring(lua, -1));
    }

    // Calls from a script. Its errors leave by a jump that ends no C++ object, so all of them have to be gone by then,
    // and `work` may run script code only through Call or Run.
    template <LuaValue (*work)(lua_State*)> static int Serve(lua_State* lua) {
        State& state = Of(lua);
        bool isDone = false;
        double began = ThreadSeconds();
        {
            Running host(state, false);
            try {
                Push(lua, work(lua));
                if (state.memory > MostMemory) lua_gc(lua, LUA_GCCOLLECT);
                if (state.memory > MostMemory) throw LuaError("not enough memory");
                isDone = true;
            } catch (const std::exception& error) {
                luaL_where(lua, 1);
                lua_pushstring(lua, error.what());
            }
        }
        state.left -= StepsOfHostCall;
        state.deadline += ThreadSeconds() - began;
        if (isDone) return 1;
        lua_concat(lua, 2);
        return lua_error(lua);
    }

    static std::vector<LuaValue> TakeArguments(lua_State* lua, int first) {
        std::vector<LuaValue> arguments;
        size_t copied = 0;
        for (int i = first; i <= lua_gettop(lua); ++i) {
            if (lua_type(lua, i) == LUA_TSTRING) copied += lua_rawlen(lua, i);
            if (copied > MostMemory / 2) throw LuaError("not enough memory");
            arguments.push_back(Take(lua, i));
        }
        return arguments;
    }

    static LuaValue CallFunction(lua_State* lua) {
        return (*static_cast<Function*>(lua_touserdata(lua, lua_upvalueindex(1))))(TakeArguments(lua, 1));
    }

    // This is called for given:Name(arguments).
    static LuaValue CallMember(lua_State* lua) {
        return MembersOf(lua).Call(lua_tostring(lua, lua_upvalueindex(1)), TakeArguments(lua, 2));
    }

    static LuaValue Index(lua_State* lua) {
        std::string name = ToText(Take(lua, 2));
        LuaMembers members = MembersOf(lua);
        if (!members.IsMethod(name)) return members.Get(name);
        lua_pushstring(lua, name.c_str());
        lua_pushcclosure(lua, &Serve<CallMember>, 1);
        return Pop(lua);
    }

    static LuaValue NewIndex(lua_State* lua) {
        MembersOf(lua).Set(ToText(Take(lua, 2)), Take(lua, 3));
        return nullptr;
    }

    static LuaValue Equals(lua_State* lua) { return Take(lua, 1) == Take(lua, 2); }

    static LuaValue Print(lua_State* lua) {
        Log(LogLevel::Info, ToText(Take(lua, 1)));
        return nullptr;
    }

    static LuaMembers MembersOf(lua_State* lua) { return LuaMembers(*Of(lua).owner, Take(lua, 1)); }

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
        part.isTable = lua_istable(lua, -1);
        auto letGo = [state = Of(lua).shared_from_this()](const int* place) {
            if (state->lua) luaL_unref(state->lua, LUA_REGISTRYINDEX, *place);
            delete place;
        };
        part.place = std::shared_ptr<const int>(new int(luaL_ref(lua, LUA_REGISTRYINDEX)), letGo);
        return part;
    }

    static LuaValue Pop(lua_State* from) {
        LuaValue value = Take(from, -1);
        lua_pop(from, 1);
        return value;
    }

    [[noreturn]] static void Fail(lua_State* from) { throw LuaError(ToText(Pop(from))); }

    void PushTable(const LuaPart& table) {
        if (!table.isTable) throw LuaError("a table is expected");
        Push(lua, table);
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
    state->owner = this;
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
    const luaL_Reg members[] = {{"__index", &State::Serve<State::Index>},
                                {"__newindex", &State::Serve<State::NewIndex>},
                                {"__eq", &State::Serve<State::Equals>},
                                {nullptr, nullptr}};
    luaL_setfuncs(lua, members, 0);
    lua_pushboolean(lua, false);
    lua_setfield(lua, -2, "__metatable"); // No script can reach the metatable.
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

void Lua::Provide(std::string_view name, Function function) { Set(name, MakeFunction(std::move(function))); }

LuaPart Lua::MakeFunction(Function function) {
    state->functions.push_back(std::make_unique<Function>(std::move(function)));
    lua_pushlightuserdata(state->lua, state->functions.back().get());
    lua_pushcclosure(state->lua, &State::Serve<State::CallFunction>, 1);
    return std::get<LuaPart>(State::Pop(state->lua));
}

void Lua::SetModuleLoader(std::function<std::optional<std::string>(const std::string& name)> loader) {
    LuaPart find = MakeFunction([this, loader](std::vector<LuaValue> arguments) {
        std::string name = ToText(arguments.at(0));
        std::optional<std::string> text = loader(name);
        if (!text) throw LuaError("module '" + name + "' not found");
        return Load(*text, name);
    });
    Call(Load(Require, "require"), {find});
}

LuaPart Lua::Globals() const {
    lua_pushglobaltable(state->lua);
    return std::get<LuaPart>(State::Pop(state->lua));
}

LuaPart Lua::NewTable() {
    lua_newtable(state->lua);
    return std::get<LuaPart>(State::Pop(state->lua));
}

void Lua::Set(const LuaPart& table, const LuaValue& key, const LuaValue& value) {
    if (!state->lua) return; // It is being destroyed.
    if (!std::holds_alternative<std::string>(key) && !std::holds_alternative<long>(key)) throw LuaError("a key is a text or an integer");
    state->PushTable(table);
    State::Push(state->lua, key);
    State::Push(state->lua, value);
    lua_rawset(state->lua, -3);
    lua_pop(state->lua, 1);
}

LuaValue Lua::Get(const LuaPart& table, const LuaValue& key) const {
    state->PushTable(table);
    State::Push(state->lua, key);
    lua_rawget(state->lua, -2);
    lua_remove(state->lua, -2);
    return State::Pop(state->lua);
}

std::vector<std::pair<LuaValue, LuaValue>> Lua::Entries(const LuaPart& table) const {
    std::vector<std::pair<LuaValue, LuaValue>> entries;
    state->PushTable(table);
    lua_pushnil(state->lua);
    while (lua_next(state->lua, -2)) {
        LuaValue value = State::Pop(state->lua);
        entries.emplace_back(State::Take(state->lua, -1), std::move(value));
    }
    lua_pop(state->lua, 1);
    return entries;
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
    int status;
    {
        State::Watch watch(*state, lua);
        {
            State::Running host(*state, false);
            State::Push(lua, function);
            for (const LuaValue& argument : arguments) State::Push(lua, argument);
        }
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
        lua_checkstack(thread, LUA_MINSTACK);
        if (status == LUA_OK) co_return results ? State::Take(thread, -results) : LuaValue();
        if (status != LUA_YIELD) State::Fail(thread);
        co_await NextFrame();
    }
}

} // namespace engine
