// Commands that run Lua from inside a block.
#include "game/scenario/narvo/core/condition.h"
#include "game/scenario/narvo/core/flowchart.h"
#include "game/scenario/narvo/core/text_asset.h"
#include "game/scenario/narvo/script/lua_environment.h"

namespace game::Narvo {

namespace {

// A command's script, which is compiled once.
class CommandScript {
  public:
    // Takes the command's own environment, else its flowchart's, else the scene's, and binds the flowchart there.
    void Init(const Command& command, Ref<LuaEnvironment>& environment, const std::string& text, const std::string& commandName) {
        Ref<Flowchart> flowchart = command.GetFlowchart();
        // Leaving here does not set the flag, so a command that has no flowchart or block yet is
        // tried again on the next call.
        if (initialised || !flowchart || !command.ParentBlock) return;
        // The environment is the command's own field, so the choice made here is also the one that
        // later runs the script.
        if (!environment) environment = flowchart->luaEnvironment;
        if (!environment) environment = LuaEnvironment::GetLua();
        if (!environment) return;
        // The name identifies the script in error messages, for example "Guard.Intro.ExecuteLua
        // #3".
        std::string friendlyName =
            Format("{0}.{1}.{2} #{3}", command.GetObject().GetName(), command.ParentBlock->blockName, commandName, command.CommandIndex);
        luaFunction = environment->LoadLuaFunction(text, friendlyName);
        Lua& lua = *environment->Interpreter();
        if (!flowchart->luaBindingName.empty()) lua.Set(lua.Globals(), flowchart->luaBindingName, Ref<Component>(flowchart));
        // This is set even if the text did not compile. The error is then logged once, and
        // luaFunction stays empty.
        initialised = true;
    }

    LuaEnvironment::Closure luaFunction;

  private:
    bool initialised = false;
};

class ExecuteLua : public Command {
    COMPONENT(ExecuteLua)
    Ref<LuaEnvironment> luaEnvironment;
    TextAsset luaFile;
    std::string luaScript;
    bool runAsCoroutine = true, waitUntilFinished = true;
    Ref<Variable> returnVariable;
    CommandScript script;

    void OnStart() override { InitExecuteLua(); }

    // The file comes first, so the inline script can use its local names. The line break keeps a
    // comment at the end of the file from swallowing the first inline line.
    void InitExecuteLua() { script.Init(*this, luaEnvironment, luaFile ? luaFile.text + "\n" + luaScript : luaScript, "ExecuteLua"); }

    Step OnEnter() override {
        // Does nothing if OnStart already succeeded.
        InitExecuteLua();
        // An empty function means that no environment was found or the text did not compile.
        // RunScript uses the environment unchecked, so it must not be reached then.
        if (!script.luaFunction) co_return Continue();
        // Otherwise the block moves on at once, and the return variable is filled whenever the
        // script ends.
        if (waitUntilFinished) co_await RunScript();
        else RunWhileAlive(RunScript());
        co_return Continue();
    }

    Async<> RunScript() { StoreReturnVariable(co_await luaEnvironment->RunLuaFunction(script.luaFunction, runAsCoroutine)); }

    // A result of another kind than the variable's is ignored.
    void StoreReturnVariable(const LuaValue& result) {
        // Nil is also what a failed script returns, so an error leaves the variable as it was.
        if (!returnVariable || result == LuaValue()) return;
        luaEnvironment->Interpreter()->FromScript(result, returnVariable->ValueAddress(), returnVariable->ValueShape());
    }

    std::string GetSummary() const override { return luaScript; }

    bool HasReference(const Variable& other) const override { return returnVariable.Get() == &other; }
};

DESCRIBE(ExecuteLua, Command, FIELD(luaEnvironment), FIELD(luaFile), FIELD(luaScript), FIELD(runAsCoroutine), FIELD(waitUntilFinished),
         FIELD(returnVariable));

class LuaCondition : public Condition {
    COMPONENT(LuaCondition)
    Ref<LuaEnvironment> luaEnvironment;
    std::string luaCompareString;
    CommandScript script;

    void OnStart() override {
        // An empty comparison would become "return not not ()", which does not compile.
        if (HasNeededProperties()) InitLuaCondition();
    }

    void InitLuaCondition() {
        // The double negation turns any result into a boolean, so 0 counts as true and nil as
        // false, as in Lua. The parentheses keep the expression whole: without them, "health > 3"
        // would compare the boolean "not not health" with 3.
        script.Init(*this, luaEnvironment, "return not not (" + luaCompareString + ")", std::string("Narvo.") + GetType().name);
    }

    bool HasNeededProperties() const override { return !luaCompareString.empty(); }

    bool EvaluateCondition() override {
        InitLuaCondition();
        // A script that failed to compile or raised an error gives nil, which is not true, so the
        // condition does not hold.
        return luaEnvironment && luaEnvironment->CallLuaFunction(script.luaFunction) == LuaValue(true);
    }

    std::string GetSummary() const override { return HasNeededProperties() ? luaCompareString : "Error: no lua compare string provided"; }
};

class LuaIf : public LuaCondition {
    COMPONENT(LuaIf)
};

class LuaElseIf : public LuaCondition {
    COMPONENT(LuaElseIf)

    bool IsElseIf() const override { return true; }
};

DESCRIBE(LuaCondition, Condition, FIELD(luaEnvironment), FIELD(luaCompareString));
DESCRIBE(LuaIf, LuaCondition);
DESCRIBE(LuaElseIf, LuaCondition);

} // namespace

} // namespace game::Narvo
