#include "engine/script/lua.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/core/thread_clock.h"
#include "engine/core/time.h"
#include "engine/script/lua_members.h"
#include "engine/script/sandbox.h"
#include <lua.hpp>

namespace engine {

constexpr size_t MaxMemory = 64 << 20;
constexpr long MaxSteps = 10'000'000; // Limits one call, or one frame of a coroutine.
constexpr long StepsPerCheck = 100; // The limits are checked once in so many steps.
constexpr long StepsPerHostCall = 200, BytesPerStep = 16;
constexpr double MaxSeconds = 0.5; // Ends loops of few steps that each take long.
constexpr double MaxHostSeconds = 2; // Ends loops over C++ functions, whose time does not count for the script.
constexpr int MaxDepth = 32; // Limits how deeply scripts may run other scripts.

constexpr std::string_view RequireScript = R"(
local find, loaded = ..., {}
function require(name)
    if loaded[name] == nil then loaded[name] = find(name)(name) or true end
    return loaded[name]
end
)";

struct Lua::State : std::enable_shared_from_this<State> {
    // A script holds objects and components as userdata with this content.
    using EngineRef = std::variant<Ref<Object>, Ref<Component>>;
    static constexpr const char* EngineRefType = "engine.given"; // Lua's own error messages show this name.

    // Marks the code that runs within a scope as a script's or as the host's. Only a script can run out of memory, since Lua reports that
    // by a jump that skips the destructors of C++ objects.
    struct CodeScope : ScopedValue<bool> {
        CodeScope(State& state, bool isScript) : ScopedValue(state.isScript, isScript, state.isScript) {}
    };

    // Limits the steps, the time and the depth while a script runs.
    struct ScriptScope : CodeScope {
        ScriptScope(State& state, lua_State* lua) : CodeScope(state, true), state(state) {
            if (state.callDepth == MaxDepth) throw LuaError("scripts call each other too deeply");
            if (state.callDepth == 0) {
                state.stepsLeft = MaxSteps;
                state.deadline = ThreadSeconds() + MaxSeconds;
                state.hostSecondsLeft = MaxHostSeconds;
            }
            ++state.callDepth;
            lua_sethook(lua, &CheckLimits, LUA_MASKCOUNT, StepsPerCheck);
        }

        ~ScriptScope() { --state.callDepth; }

        State& state;
    };

    Lua* owner = nullptr;
    lua_State* lua = nullptr;
    size_t usedBytes = 0;
    long stepsLeft = 0;
    double deadline = 0, hostSecondsLeft = 0;
    int callDepth = 0;
    bool isScript = false;
    std::vector<std::unique_ptr<Function>> functions;

    static State& Of(lua_State* lua) { return **static_cast<State**>(lua_getextraspace(lua)); }

    static void* Allocate(void* userData, void* block, size_t oldSize, size_t newSize) {
        State& state = *static_cast<State*>(userData);
        if (!block) oldSize = 0; // For a new block, Lua passes a type in place of the size.
        bool grows = newSize > oldSize;
        if (state.isScript && grows && !state.ChargeMemory(newSize - oldSize)) return nullptr;
        if (newSize == 0) {
            std::free(block);
            state.usedBytes -= oldSize;
            return nullptr;
        }
        void* resized = std::realloc(block, newSize);
        if (resized) state.usedBytes += newSize - oldSize;
        return resized;
    }

    // Charges new memory to the running script. Returns false if the script has reached a limit.
    bool ChargeMemory(size_t bytes) {
        if (usedBytes + bytes > MaxMemory) return false;
        stepsLeft -= long(bytes) / BytesPerStep;
        return stepsLeft >= -MaxSteps; // This ends a loop that copies long texts between two checks.
    }

    // Lua calls this hook while a script runs.
    static void CheckLimits(lua_State* lua, lua_Debug*) {
        State& state = Of(lua);
        state.stepsLeft -= StepsPerCheck;
        if (state.stepsLeft > 0 && ThreadSeconds() < state.deadline) return;
        lua_sethook(lua, &CheckLimits, LUA_MASKCOUNT, 1); // The script may catch the error, so the hook runs again at the next step.
        luaL_where(lua, 0); // In a hook, level 0 is the script itself.
        luaL_error(lua, "%sit runs too long without a pause", lua_tostring(lua, -1));
    }

    // Runs a C++ function that a script has called. An exception becomes an error of the script. Lua raises errors by a jump that skips
    // destructors, so no C++ object may be alive at that point, and `work` may run script code only through Call or Run.
    template <LuaValue (*work)(lua_State*)> static int CallHost(lua_State* lua) {
        State& state = Of(lua);
        bool hasSucceeded = false;
        double startTime = ThreadSeconds();
        {
            CodeScope host(state, false);
            try {
                if (state.hostSecondsLeft <= 0) throw LuaError("it keeps the game busy for too long");
                Push(lua, work(lua));
                if (state.usedBytes > MaxMemory) lua_gc(lua, LUA_GCCOLLECT);
                if (state.usedBytes > MaxMemory) throw LuaError("not enough memory");
                hasSucceeded = true;
            } catch (const std::exception& error) {
                luaL_where(lua, 1);
                lua_pushstring(lua, error.what());
            }
        }
        state.stepsLeft -= StepsPerHostCall;
        double hostSeconds = ThreadSeconds() - startTime;
        state.hostSecondsLeft -= hostSeconds;
        state.deadline += hostSeconds;
        if (hasSucceeded) return 1;
        lua_concat(lua, 2);
        return lua_error(lua);
    }

    static std::vector<LuaValue> Arguments(lua_State* lua, int first) {
        std::vector<LuaValue> arguments;
        size_t copied = 0;
        for (int i = first; i <= lua_gettop(lua); ++i) {
            if (lua_type(lua, i) == LUA_TSTRING) copied += lua_rawlen(lua, i);
            if (copied > MaxMemory / 2) throw LuaError("not enough memory");
            arguments.push_back(ToValue(lua, i));
        }
        return arguments;
    }

    static LuaValue CallFunction(lua_State* lua) {
        return (*static_cast<Function*>(lua_touserdata(lua, lua_upvalueindex(1))))(Arguments(lua, 1));
    }

    // Runs a method of an object or a component: target:Name(arguments).
    static LuaValue CallMember(lua_State* lua) { return MembersOf(lua).Call(lua_tostring(lua, lua_upvalueindex(1)), Arguments(lua, 2)); }

    static LuaValue Index(lua_State* lua) {
        std::string name = ToText(ToValue(lua, 2));
        LuaMembers members = MembersOf(lua);
        if (!members.IsMethod(name)) return members.Get(name);
        lua_pushstring(lua, name.c_str());
        lua_pushcclosure(lua, &CallHost<CallMember>, 1);
        return Pop(lua);
    }

    static LuaValue NewIndex(lua_State* lua) {
        MembersOf(lua).Set(ToText(ToValue(lua, 2)), ToValue(lua, 3));
        return nullptr;
    }

    static LuaValue Equals(lua_State* lua) { return ToValue(lua, 1) == ToValue(lua, 2); }

    static LuaValue Print(lua_State* lua) {
        Log(LogLevel::Info, ToText(ToValue(lua, 1)));
        return nullptr;
    }

    static LuaMembers MembersOf(lua_State* lua) { return LuaMembers(*Of(lua).owner, ToValue(lua, 1)); }

    static void Push(lua_State* lua, const LuaValue& value) {
        if (auto* flag = std::get_if<bool>(&value)) lua_pushboolean(lua, *flag);
        else if (auto* whole = std::get_if<long>(&value)) lua_pushinteger(lua, *whole);
        else if (auto* real = std::get_if<double>(&value)) lua_pushnumber(lua, *real);
        else if (auto* text = std::get_if<std::string>(&value)) lua_pushlstring(lua, text->data(), text->size());
        else if (auto* object = std::get_if<Ref<Object>>(&value); object && *object) PushEngineRef(lua, *object);
        else if (auto* component = std::get_if<Ref<Component>>(&value); component && *component) PushEngineRef(lua, *component);
        else if (auto* part = std::get_if<LuaPart>(&value); part && part->registryKey)
            lua_rawgeti(lua, LUA_REGISTRYINDEX, *part->registryKey);
        else lua_pushnil(lua);
    }

    static void PushEngineRef(lua_State* lua, EngineRef target) {
        new (lua_newuserdatauv(lua, sizeof(EngineRef), 0)) EngineRef(target);
        luaL_setmetatable(lua, EngineRefType);
    }

    static LuaValue ToValue(lua_State* lua, int index) {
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
        if (auto* target = static_cast<EngineRef*>(luaL_testudata(lua, index, EngineRefType)))
            return std::visit([](auto& ref) { return LuaValue(ref); }, *target);
        return ToPart(lua, index);
    }

    // Keeps the value in Lua's registry until the last copy of the LuaPart has gone.
    static LuaPart ToPart(lua_State* lua, int index) {
        lua_pushvalue(lua, index);
        LuaPart part;
        part.isTable = lua_istable(lua, -1);
        auto release = [state = Of(lua).shared_from_this()](const int* registryKey) {
            if (state->lua) luaL_unref(state->lua, LUA_REGISTRYINDEX, *registryKey);
            delete registryKey;
        };
        part.registryKey = std::shared_ptr<const int>(new int(luaL_ref(lua, LUA_REGISTRYINDEX)), release);
        return part;
    }

    static LuaValue Pop(lua_State* from) {
        LuaValue value = ToValue(from, -1);
        lua_pop(from, 1);
        return value;
    }

    // Throws the error message on top of the stack.
    [[noreturn]] static void ThrowError(lua_State* from) { throw LuaError(ToText(Pop(from))); }

    void PushTable(const LuaPart& table) {
        if (!table.isTable) throw LuaError("a table is expected");
        Push(lua, table);
    }

    // Pushes the table that contains a global such as "a.b.c", and the last part of its name.
    void PushTableAndKey(std::string_view name) {
        lua_pushglobaltable(lua);
        for (size_t dot = name.find('.'); dot != name.npos; dot = name.find('.')) {
            EnterField(name.substr(0, dot));
            name.remove_prefix(dot + 1);
        }
        lua_pushlstring(lua, name.data(), name.size());
    }

    // Replaces the table on top of the stack with the table in its field of this name. A field that holds no table gets a new one.
    void EnterField(std::string_view name) {
        lua_pushlstring(lua, name.data(), name.size());
        if (lua_rawget(lua, -2) != LUA_TTABLE) {
            lua_pop(lua, 1);
            lua_newtable(lua);
            lua_pushlstring(lua, name.data(), name.size());
            lua_pushvalue(lua, -2);
            lua_rawset(lua, -4);
        }
        lua_remove(lua, -2);
    }
};

Lua::Lua() : state(std::make_shared<State>()) {
    state->owner = this;
    lua_State* lua = state->lua = lua_newstate(&State::Allocate, state.get());
    *static_cast<State**>(lua_getextraspace(lua)) = state.get();
    luaL_Reg libraries[] = {{LUA_GNAME, luaopen_base},       {LUA_STRLIBNAME, luaopen_string}, {LUA_TABLIBNAME, luaopen_table},
                            {LUA_MATHLIBNAME, luaopen_math}, {LUA_UTF8LIBNAME, luaopen_utf8},  {LUA_COLIBNAME, luaopen_coroutine}};
    for (const luaL_Reg& library : libraries) {
        luaL_requiref(lua, library.name, library.func, 1);
        lua_pop(lua, 1);
    }
    lua_register(lua, "print", &State::CallHost<State::Print>);

    luaL_newmetatable(lua, State::EngineRefType);
    luaL_Reg members[] = {{"__index", &State::CallHost<State::Index>},
                          {"__newindex", &State::CallHost<State::NewIndex>},
                          {"__eq", &State::CallHost<State::Equals>},
                          {nullptr, nullptr}};
    luaL_setfuncs(lua, members, 0);
    lua_pushboolean(lua, false);
    lua_setfield(lua, -2, "__metatable"); // No script can reach the metatable.
    lua_pop(lua, 1);
    Call(Load(SandboxScript, "rules"));
}

Lua::~Lua() {
    lua_close(state->lua);
    state->lua = nullptr;
}

void Lua::Set(std::string_view name, LuaValue value) {
    state->PushTableAndKey(name);
    State::Push(state->lua, value);
    lua_rawset(state->lua, -3);
    lua_pop(state->lua, 1);
}

void Lua::Provide(std::string_view name, Function function) { Set(name, MakeFunction(std::move(function))); }

LuaPart Lua::MakeFunction(Function function) {
    state->functions.push_back(std::make_unique<Function>(std::move(function)));
    lua_pushlightuserdata(state->lua, state->functions.back().get());
    lua_pushcclosure(state->lua, &State::CallHost<State::CallFunction>, 1);
    return std::get<LuaPart>(State::Pop(state->lua));
}

void Lua::SetModuleLoader(std::function<std::optional<std::string>(const std::string& name)> loader) {
    LuaPart find = MakeFunction([this, loader](std::vector<LuaValue> arguments) {
        std::string name = ToText(arguments.at(0));
        std::optional<std::string> text = loader(name);
        if (!text) throw LuaError("module '" + name + "' not found");
        return Load(*text, name);
    });
    Call(Load(RequireScript, "require"), {find});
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
        entries.emplace_back(State::ToValue(state->lua, -1), std::move(value));
    }
    lua_pop(state->lua, 1);
    return entries;
}

LuaValue Lua::Get(std::string_view name) const {
    state->PushTableAndKey(name);
    lua_rawget(state->lua, -2);
    LuaValue value = State::Pop(state->lua);
    lua_pop(state->lua, 1);
    return value;
}

LuaPart Lua::Load(std::string_view text, const std::string& name) {
    if (luaL_loadbufferx(state->lua, text.data(), text.size(), ("=" + name).c_str(), "t")) State::ThrowError(state->lua);
    return std::get<LuaPart>(State::Pop(state->lua));
}

LuaValue Lua::Call(LuaPart function, std::vector<LuaValue> arguments) {
    lua_State* lua = state->lua;
    constexpr int SpareSlots = 10;
    luaL_checkstack(lua, int(arguments.size()) + SpareSlots, nullptr);
    int status;
    {
        State::ScriptScope script(*state, lua);
        {
            State::CodeScope host(*state, false);
            State::Push(lua, function);
            for (const LuaValue& argument : arguments) State::Push(lua, argument);
        }
        status = lua_pcall(lua, int(arguments.size()), 1, 0);
    }
    if (status != LUA_OK) State::ThrowError(lua);
    return State::Pop(lua);
}

Async<LuaValue> Lua::Run(LuaPart function) {
    lua_State* thread = lua_newthread(state->lua);
    LuaValue threadReference = State::Pop(state->lua); // It keeps the thread from being collected.
    State::Push(thread, function);
    while (true) {
        int resultCount = 0, status = LUA_OK;
        {
            State::ScriptScope script(*state, thread);
            status = lua_resume(thread, state->lua, 0, &resultCount);
        }
        lua_checkstack(thread, LUA_MINSTACK);
        if (status == LUA_OK) co_return resultCount ? State::ToValue(thread, -resultCount) : LuaValue();
        if (status != LUA_YIELD) State::ThrowError(thread);
        co_await NextFrame();
        lua_pop(thread, resultCount);
    }
}

} // namespace engine
