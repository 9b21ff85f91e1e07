// A named list of commands that run one after another.
#pragma once
#include "game/common/singleton.h"
#include "game/scenario/narvo/core/command.h"

namespace game::Narvo {

class EventHandler;

// The place and colour of a block in authoring.
class Node : public Component {
    COMPONENT(Node)
  public:
    Rect nodeRect{0, 0, 120, 30};
    Color tint;
    bool useCustomTint = false;
};

enum class ExecutionState { Idle, Executing };

class Block : public Node {
    COMPONENT(Block)
  public:
    // Returns the block's routine, for the caller to start. It does nothing, and never completes, if the block is executing.
    Async<> Execute(int commandIndex = 0, std::function<void()> onComplete = {});
    void StartExecution();
    // Ends the routine within a frame, completion action included.
    void Stop();

    ExecutionState State() const { return executionState; }

    bool IsExecuting() const { return executionState == ExecutionState::Executing; }

    int GetExecutionCount() const { return executionCount; }

    Ref<Command> ActiveCommand() const { return activeCommand; }

    void SetJumpToCommandIndex(int index) { jumpToCommandIndex = index; }

    Ref<Flowchart> GetFlowchart() const;
    std::vector<Ref<Block>> GetConnectedBlocks() const;
    // These return null and -1 if no command ran before the active one.
    const TypeInfo* GetPreviousActiveCommandType() const;
    int GetPreviousActiveCommandIndent() const;
    // Returns the index of the first label with this key, ignoring case, or -1.
    int GetLabelIndex(const std::string& labelKey) const;
    void SetExecutionInfo();
    void UpdateIndentLevels();

    // Tells whether execution passes over a command: a disabled one, a comment or a label.
    static bool IsSkipped(const Command& command);

    int itemId = -1;
    std::string blockName = NarvoConstants::DefaultBlockName;
    std::string description;
    Ref<EventHandler> eventHandler;
    std::vector<Ref<Command>> commandList;
    float ExecutingIconTimer = 0;

  protected:
    void OnWake() override { SetExecutionInfo(); }

  private:
    class Execution;
    Async<> RunCommands();
    void Activate(Ref<Command> command);
    Ref<Command> PreviousActiveCommand() const;

    static constexpr int StillWorking = -1;
    ExecutionState executionState = ExecutionState::Idle;
    Ref<Command> activeCommand;
    int previousActiveCommandIndex = -1;
    int jumpToCommandIndex = StillWorking;
    int executionCount = 0;
    bool executionInfoSet = false;
};

struct BlockReference {
    RECORD(BlockReference)
    Ref<Block> block;

    void Execute() const;
};

class BlockSignals : public Singleton<BlockSignals, Forgets::Nothing> {
  public:
    struct CommandExecution {
        Ref<Block> block;
        Ref<Command> command;
        int commandIndex, maxCommandIndex; // The second is the number of commands.
    };

    static void DoBlockStart(Ref<Block> block) { Instance().OnBlockStart(block); }

    static void DoBlockEnd(Ref<Block> block) { Instance().OnBlockEnd(block); }

    static void DoCommandExecute(CommandExecution execution) { Instance().OnCommandExecute(execution); }

    Event<Ref<Block>> OnBlockStart, OnBlockEnd;
    Event<CommandExecution> OnCommandExecute;
};

// Does nothing: it marks a place for Jump and Call.
class Label : public Command {
    COMPONENT(Label)
  public:
    std::string GetSummary() const override { return key; }

    std::string key;
};

class Comment : public Command {
    COMPONENT(Comment)
  public:
    std::string GetSummary() const override { return commenterName.empty() ? commentText : commenterName + ": " + commentText; }

    std::string commenterName, commentText;
};

} // namespace game::Narvo
