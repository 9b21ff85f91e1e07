// Owns the Lua interpreter of a story. No error of a script leaves it: each is logged, and the story goes on.
#pragma once
#include "engine/script/lua.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

// Prepares the interpreter of the environment on its object.
class LuaEnvironmentInitializer : public Component {
    COMPONENT(LuaEnvironmentInitializer)
  public:
    virtual void Initialize() = 0;
    // Returns the text to compile in place of the given one.
    virtual std::string PreprocessScript(std::string text) const = 0;
};

class LuaEnvironment : public Component {
    COMPONENT(LuaEnvironment)
  public:
    // A compiled script; empty if it did not compile.
    using Closure = std::optional<LuaPart>;

    // Returns the environment of the loaded scenes, creating it if there is none. It is null if the template is missing.
    static Ref<LuaEnvironment> GetLua();
    // Scripts reach the described members of every class, so this only reports a name that is no such class.
    static void RegisterType(std::string typeName);
    // Logs the message and the numbered lines of the source.
    static void LogException(const std::string& message, const std::string& sourceCode);

    void InitEnvironment();

    // Returns null until the environment has initialised.
    Lua* Interpreter() const { return interpreter.get(); }

    // For whoever must read its tables after the environment has gone.
    std::shared_ptr<Lua> ShareInterpreter() const { return interpreter; }

    Closure LoadLuaFunction(std::string text, const std::string& friendlyName);
    // A coroutine is resumed once a frame. The result is nil without a closure and after an error.
    Async<LuaValue> RunLuaFunction(Closure closure, bool runAsCoroutine);
    LuaValue CallLuaFunction(const Closure& closure, std::vector<LuaValue> arguments = {});
    Async<LuaValue> DoLuaString(std::string text, const std::string& friendlyName, bool runAsCoroutine);

    // Runs a script that nobody waits for.
    void StartLuaFunction(Closure closure, bool runAsCoroutine) { RunWhileShown(RunAndForget(closure, runAsCoroutine)); }

    // Returns the text that was compiled last.
    const std::string& GetSourceCode() const { return sourceCode; }

  private:
    void OnStart() override { InitEnvironment(); }

    void InitLuaScriptFiles();
    // For scripts: starts a function as a task, and returns its LuaTask.
    Ref<Component> RunTask(LuaValue routine);

    Async<LuaValue> RunLuaCoroutine(LuaPart closure);

    Async<> RunAndForget(Closure closure, bool runAsCoroutine) { co_await RunLuaFunction(closure, runAsCoroutine); }

    std::shared_ptr<Lua> interpreter;
    std::string sourceCode;
};

// Returns the text of a module in the built-in folder "Lua", whatever the case of its name, or nothing.
struct LuaScriptLoader {
    std::optional<std::string> operator()(const std::string& moduleName) const;
};

} // namespace game::Narvo
