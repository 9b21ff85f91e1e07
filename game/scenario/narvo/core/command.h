// The base of all story commands. docs/stories.md says how to write one.
#pragma once
#include "engine/core/object.h"
#include "engine/tween/tween.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

class Block;
class Flowchart;
class Variable;

// Where a block goes on when its command is done.
struct NextStep {
    enum class Kind { Following, Jump, Stop } kind = Kind::Following;
    int index = 0;
};

using Step = Async<NextStep>;

// Describes a class of commands for authoring.
struct CommandInfoAttribute {
    std::string Category, CommandName, HelpText;
    int Priority = 0;
};

class Command : public Component {
    COMPONENT(Command)
  public:
    // Runs OnEnter and hands its result to the block. A command that fails, or whose wait is cancelled, continues.
    void Execute();

    // Returns the flowchart of its own object, else that of the parent, else null.
    Ref<Flowchart> GetFlowchart() const;
    std::string GetFlowchartLocalizationId() const;

    // Called when the block is stopped while this command works. OnEnter runs on, but its result no longer counts.
    virtual void OnStopExecuting() {}

    virtual void OnReset() {}

    // Tell whether the command opens or closes an indented section of its block.
    virtual bool OpenBlock() const { return false; }

    virtual bool CloseBlock() const { return false; }

    // The rest serves authoring.
    virtual CommandInfoAttribute GetCommandInfo() const;

    virtual void OnCommandAdded(Block&) {}

    virtual void OnCommandRemoved(Block&) {}

    virtual void GetConnectedBlocks(std::vector<Ref<Block>>&) const {}

    virtual bool HasReference(const Variable&) const { return false; }

    virtual std::string GetSummary() const { return ""; }

    virtual std::string GetHelpText() const { return ""; }

    virtual Color GetButtonColor() const { return {}; }

    virtual bool IsPropertyVisible(std::string_view) const { return true; }

    virtual bool IsReorderableArray(std::string_view) const { return false; }

    // A command that shows text looks up the string key of that text, and the reverse.
    virtual void SetTextAsKey() {}

    virtual void SetStringText() {}

    int itemId = -1;
    int indentLevel = 0;
    std::string errorMessage;
    int CommandIndex = 0;
    bool IsExecuting = false;
    float ExecutingIconTimer = 0;
    Ref<Block> ParentBlock;

  protected:
    // Does the command's work. One that need not wait is a plain function: `return Continue();`.
    virtual Step OnEnter() { return Continue(); }

    // Called before the block goes on: the command releases what it holds.
    virtual void OnExit() {}

    [[nodiscard]] static NextStep Continue() { return {}; }

    [[nodiscard]] static NextStep Continue(int nextCommandIndex) { return {NextStep::Kind::Jump, nextCommandIndex}; }

    [[nodiscard]] static NextStep StopParentBlock() { return {NextStep::Kind::Stop}; }

    // Continues when the tween has ended if `waits` is set, else at once.
    static Step ContinueAfter(Tween tween, bool waits);

    // Returns the text with its {$name} markers replaced, as the command's flowchart sees them.
    std::string Substitute(const std::string& text) const;

  private:
    Async<> Perform(int execution);
    int executionNumber = 0;
};

// Copies a field of older data into its successor if it is set, and clears it.
template <class Holder, class T> void MigrateOld(Holder& current, T& old) {
    if (old == T()) return;
    current.SetValue(old);
    old = T();
}

// Keeps a tween or timer from ending in the call that began it: even a wait of no time lasts until the next frame.
Async<> Delay(float seconds);

} // namespace game::Narvo
