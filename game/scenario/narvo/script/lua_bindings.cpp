/*
 * Publishes values to Lua: scene objects under chosen keys, and one table that outlives its scene.
 * The binders write straight into the globals of the environment they are given, or into a named
 * table there, so that environment must have initialised before AddBindings is called.
 */
#include "game/scenario/narvo/script/lua_bindings.h"
#include "game/common/singleton.h"

namespace game::Narvo {

FIELDS(BoundObject, key, obj, component);
DESCRIBE(LuaBindingsBase, Component);
DESCRIBE(LuaBindings, LuaBindingsBase, FIELD(allEnvironments), FIELD(luaEnvironment), FIELD(tableName), FIELD(registerTypes),
         FIELD(boundTypes), FIELD(boundObjects), FIELD(showInherited));
DESCRIBE(LuaStore, LuaBindingsBase);

namespace {

struct KnownStore : Singleton<KnownStore, Forgets::Nothing> {
    Ref<LuaStore> instance;
};

} // namespace

static LuaPart GlobalTable(Lua& lua, const std::string& name) {
    LuaValue found = lua.Get(lua.Globals(), name);
    // A global of this name that is no table is replaced by a new one.
    if (auto* table = std::get_if<LuaPart>(&found); table && table->IsTable()) return *table;
    LuaPart table = lua.NewTable();
    lua.Set(lua.Globals(), name, table);
    return table;
}

// `room` counts down the tables that may still be copied, which ends a cycle.
static LuaPart CopyTable(const Lua& from, const LuaPart& table, Lua& to, int& room) {
    LuaPart copy = to.NewTable();
    for (const auto& [key, value] : from.Entries(table)) {
        // Entries with other keys, such as booleans or tables, are dropped.
        if (!std::holds_alternative<std::string>(key) && !std::holds_alternative<long>(key)) continue;
        auto* part = std::get_if<LuaPart>(&value);
        // Functions are dropped too, as they belong to the old interpreter. A room of 1000 admits
        // 999 nested tables.
        if (!part) to.Set(copy, key, value);
        else if (part->IsTable() && --room > 0) to.Set(copy, key, CopyTable(from, *part, to, room));
    }
    return copy;
}

void LuaBindings::AddBindings(LuaEnvironment& environment) {
    // With allEnvironments off but no environment chosen, the objects still go to whichever
    // environment asks.
    if (!allEnvironments && luaEnvironment && luaEnvironment.Get() != &environment) return;
    Lua& lua = *environment.Interpreter();
    LuaPart table = tableName.empty() ? lua.Globals() : GlobalTable(lua, tableName);
    if (registerTypes)
        for (const std::string& type : boundTypes) LuaEnvironment::RegisterType(type);
    for (const BoundObject& bound : boundObjects) {
        // The blank entry that OnFrame adds has no key and is skipped here.
        if (bound.key.empty() || lua.Get(table, bound.key) != LuaValue()) continue;
        lua.Set(table, bound.key, bound.component ? LuaValue(bound.component) : bound.obj);
    }
}

// Authoring always shows one entry to fill in.
void LuaBindings::OnFrame() {
    if (boundObjects.empty()) boundObjects.emplace_back();
}

LuaStore& LuaStore::Init() {
    Ref<LuaStore>& instance = KnownStore::Instance().instance;
    if (!instance) {
        instance = this;
        GetObject().SetParent(nullptr);
        GetObject().KeepAlive();
    }
    // A later store destroys its own object but still returns the first, so callers must compare
    // the result with themselves.
    if (instance.Get() != this) GetObject().Destroy();
    return *instance;
}

void LuaStore::AddBindings(LuaEnvironment& environment) {
    if (&Init() != this) return;
    Lua& lua = *environment.Interpreter();
    int room = 1000;
    // The copy must come before the next line: the shared pointer keeps the old interpreter alive
    // while its table is read. The first binding starts with an empty table.
    primeTable = interpreter ? CopyTable(*interpreter, primeTable, lua, room) : lua.NewTable();
    interpreter = environment.ShareInterpreter();
    lua.Set(GlobalTable(lua, "narvo"), "store", primeTable);
}

} // namespace game::Narvo
