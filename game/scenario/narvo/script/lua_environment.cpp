/*
 * Creates the interpreter when it is first needed, compiles texts into closures and runs those as
 * plain calls or as coroutines. Loading goes through the initializer's preprocessing and yields an
 * empty closure on failure, which the run methods accept and answer with nil. Lua errors are
 * caught at each of these steps and logged with the stored source.
 */
#include "game/scenario/narvo/script/lua_environment.h"
#include "engine/data/files.h"
#include "engine/data/words.h"
#include "engine/scene/template.h"
#include "engine/text/utf.h"
#include "game/scenario/narvo/core/string_substituter.h"
#include "game/scenario/narvo/script/lua_libraries.h"
#include "game/scenario/narvo/script/lua_task.h"
#include <filesystem>

namespace game::Narvo {

DESCRIBE(LuaEnvironmentInitializer, Component);
DESCRIBE(LuaEnvironment, Component, METHOD(RunTask));

Ref<LuaEnvironment> LuaEnvironment::GetLua() {
    if (Ref<LuaEnvironment> found = engine::Stage::Find<LuaEnvironment>()) return found;
    try {
        return Template::Load("Prefabs/LuaEnvironment")->Copy({}, "LuaEnvironment")->Get<LuaEnvironment>();
    } catch (const LayoutError&) {
        return nullptr;
    }
}

void LuaEnvironment::RegisterType(std::string typeName) {
    std::string qualified = typeName;
    // Scripts separate namespaces with dots, so "game.Narvo.Flowchart" is looked up as
    // "game::Narvo::Flowchart".
    ReplaceAll(qualified, ".", "::");
    if (!FindType(qualified)) Log(LogLevel::Warning, "Type not found: " + typeName);
}

void LuaEnvironment::LogException(const std::string& message, const std::string& sourceCode) {
    std::string source = sourceCode, text = message + "\n";
    // Pairs must go first. Otherwise each "\r\n" would become two line breaks, and the printed
    // numbers would no longer match those in the message.
    ReplaceAll(source, "\r\n", "\n");
    ReplaceAll(source, "\r", "\n");
    int number = 0;
    for (const std::string& line : Split(source, "\n")) text += Format("{0}: {1}\n", ++number, line);
    Log(LogLevel::Error, text);
}

void LuaEnvironment::InitEnvironment() {
    // Loading and starting a task also call this, so it may run before OnStart and more than once.
    if (interpreter) return;
    // The pointer is set before the rest, since the following steps use it. An initializer that
    // loads a script then returns at the check above instead of starting over.
    interpreter = std::make_shared<Lua>();
    InitLuaScriptFiles();
    AddCoreLibraries(*interpreter);
    for (Ref<LuaEnvironmentInitializer> initializer : GetObject().All<LuaEnvironmentInitializer>()) initializer->Initialize();
}

void LuaEnvironment::InitLuaScriptFiles() { interpreter->SetModuleLoader(LuaScriptLoader()); }

std::optional<std::string> LuaScriptLoader::operator()(const std::string& moduleName) const {
    // The folder and the extension are ignored: "menu" finds "Lua/ui/Menu.lua". Of several
    // matches, the first in the listing wins.
    for (const std::string& file : FilesBelow(engine::Stage::Settings().content + "/Lua"))
        if (EqualsIgnoreCase(std::filesystem::path(file).stem().string(), moduleName)) return ReadFile(file);
    return std::nullopt;
}

LuaEnvironment::Closure LuaEnvironment::LoadLuaFunction(std::string text, const std::string& friendlyName) {
    InitEnvironment();
    if (auto initializer = GetObject().Get<LuaEnvironmentInitializer>()) text = initializer->PreprocessScript(std::move(text));
    // Stored after preprocessing and before compiling, so the logged lines are those that the
    // compiler saw.
    sourceCode = std::move(text);
    try {
        return interpreter->Load(sourceCode, friendlyName);
    } catch (const LuaError& error) {
        LogException(error.what(), sourceCode);
        Log(LogLevel::Error, "Failed to create Lua function from Lua string");
        return std::nullopt;
    }
}

Async<LuaValue> LuaEnvironment::RunLuaFunction(Closure closure, bool runAsCoroutine) {
    // An empty closure takes the plain call below, which returns nil for it.
    if (closure && runAsCoroutine) co_return co_await RunLuaCoroutine(*closure);
    co_return CallLuaFunction(closure);
}

Async<LuaValue> LuaEnvironment::RunLuaCoroutine(LuaPart closure) {
    try {
        // The await stays inside the try block, so an error raised frames later is caught as well.
        co_return co_await interpreter->Run(closure);
    } catch (const LuaError& error) {
        LogException(error.what(), sourceCode);
    }
    co_return nullptr;
}

LuaValue LuaEnvironment::CallLuaFunction(const Closure& closure, std::vector<LuaValue> arguments) {
    try {
        return closure ? interpreter->Call(*closure, std::move(arguments)) : nullptr;
    } catch (const LuaError& error) {
        LogException(error.what(), sourceCode);
        return nullptr;
    }
}

Ref<Component> LuaEnvironment::RunTask(LuaValue routine) {
    InitEnvironment();
    return LuaTask::Create(*this, routine);
}

Async<LuaValue> LuaEnvironment::DoLuaString(std::string text, const std::string& friendlyName, bool runAsCoroutine) {
    // This is no coroutine itself: the text is compiled during this call, before anyone awaits the
    // result.
    return RunLuaFunction(LoadLuaFunction(std::move(text), friendlyName), runAsCoroutine);
}

} // namespace game::Narvo
