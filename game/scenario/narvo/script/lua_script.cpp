/*
 * Runs a scene's script text in a Lua environment. OnExecute first makes sure that the text has
 * been loaded as a function, which happens once, and then runs that function each time it is
 * called.
 */
#include "game/scenario/narvo/script/lua_script.h"

namespace game::Narvo {

DESCRIBE(LuaScript, Component, FIELD(luaEnvironment), FIELD(luaFile), FIELD(luaScript), FIELD(runAsCoroutine), METHOD(OnExecute));

static std::string PathOf(const Object& object) {
    return object.IsRoot() ? object.GetName() : PathOf(object.Parent()) + "." + object.GetName();
}

void LuaScript::InitLuaScript() {
    if (initialised) return;
    if (!luaEnvironment) luaEnvironment = LuaEnvironment::GetLua();
    // Without an environment the flag stays false, so a later call tries again.
    if (!luaEnvironment) return;
    friendlyName = PathOf(GetObject()) + ".LuaScript";
    luaFunction = luaEnvironment->LoadLuaFunction(GetLuaString(), friendlyName);
    initialised = true;
}

void LuaScript::OnExecute() {
    InitLuaScript();
    if (luaEnvironment) RunWhileShown(Execute());
}

// The script ends when its story does, although the environment may outlive that.
Async<> LuaScript::Execute() { co_await luaEnvironment->RunLuaFunction(luaFunction, runAsCoroutine); }

} // namespace game::Narvo
