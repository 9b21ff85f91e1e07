/*
 * Runs the commands of a block in order, as a coroutine that can wait across frames.
 * StartExecution launches Execute, which numbers the commands on first use, marks the block as
 * running and awaits RunCommands. The loop and the commands meet in jumpToCommandIndex:
 * StillWorking means that the current command is not done, and another value is the index to go on
 * with. Stop ends the loop by setting an index beyond the list. The stored command indices and
 * indent levels hold only after SetExecutionInfo.
 */
#include "game/scenario/narvo/core/block.h"
#include "engine/data/words.h"
#include "game/scenario/narvo/core/event_handler.h"
#include "game/scenario/narvo/core/flowchart.h"
#include "game/scenario/narvo/core/step_budget.h"
#include <climits>

namespace game::Narvo {

DESCRIBE(Node, Component, FIELD(nodeRect), FIELD(tint), FIELD(useCustomTint));
DESCRIBE(Block, Node, FIELD(itemId), FIELD(blockName), FIELD(description), FIELD(eventHandler, Nested), FIELD(commandList, Nested),
         METHOD(StartExecution), METHOD(Stop), METHOD(IsExecuting), METHOD(GetExecutionCount), METHOD(GetLabelIndex), METHOD(GetFlowchart));
DESCRIBE(Label, Command, FIELD(key));
DESCRIBE(Comment, Command, FIELD(commenterName), FIELD(commentText));
FIELDS(BlockReference, block);

// Leaves the block idle however its routine ends, so that it can run again after its object was hidden.
class Block::Execution {
  public:
    explicit Execution(Block& block) : block(block) { block.executionState = ExecutionState::Executing; }

    // Clears the active command too, so the next run starts without a predecessor and its first
    // command records a previous index of -1.
    ~Execution() {
        if (block.activeCommand) block.activeCommand->IsExecuting = false;
        block.activeCommand = nullptr;
        block.executionState = ExecutionState::Idle;
    }

  private:
    Block& block;
};

Async<> Block::Execute(int commandIndex, std::function<void()> onComplete) {
    // A start during a run is ignored, and its onComplete is not called.
    if (IsExecuting()) co_return;
    if (!executionInfoSet) SetExecutionInfo();
    ++executionCount;
    {
        // The inner scope ends before DoBlockEnd and onComplete, so the block is already idle when
        // they run and they may start it again.
        Execution execution(*this);
        BlockSignals::DoBlockStart(this);
        // A negative index starts at the first command.
        jumpToCommandIndex = std::max(commandIndex, 0);
        co_await RunCommands();
    }
    BlockSignals::DoBlockEnd(this);
    if (onComplete) onComplete();
}

Async<> Block::RunCommands() {
    for (;;) {
        // Takes the index and resets the field before the command runs, so a command that finishes
        // within Execute leaves its new index there and the wait below is skipped.
        int index = std::exchange(jumpToCommandIndex, StillWorking);
        while (index < std::ssize(commandList) && IsSkipped(*commandList[index])) ++index;
        // Reached after the last command, and also through the INT_MAX that Stop sets.
        if (index >= std::ssize(commandList)) co_return;

        Ref<Command> command = commandList[index];
        Activate(command);
        BlockSignals::DoCommandExecute({this, command, index, int(commandList.size())});
        command->Execute();
        // Commands that finish at once would otherwise loop within one frame for as long as the
        // story jumps back. When the budget is spent, the rest waits for the next frame.
        if (!StepBudget::Instance().Spend()) co_await NextFrame();
        while (jumpToCommandIndex == StillWorking) co_await NextFrame();
        command->IsExecuting = false;
    }
}

void Block::Activate(Ref<Command> command) {
    Ref<Command> previous = std::exchange(activeCommand, command);
    // Must use the command active until now. Its index is kept, not the command, and serves the
    // PreviousActiveCommand queries.
    previousActiveCommandIndex = previous ? previous->CommandIndex : -1;
    command->IsExecuting = true;
    command->ExecutingIconTimer = float(Time::Real()) + NarvoConstants::ExecutingIconFadeTime;

    Ref<Flowchart> flowchart = GetFlowchart();
    if (!flowchart || !flowchart->IsActive()) return;
    std::vector<Ref<Command>>& selected = flowchart->selectedCommands;
    // The selection follows the run if nothing is selected and the first command starts, or if
    // exactly the previous command is selected. Any other selection is left alone.
    bool selectionFollows = selected.empty() ? command->CommandIndex == 0 : selected.size() == 1 && selected.front() == previous;
    if (selectionFollows) selected = {command};
}

bool Block::IsSkipped(const Command& command) {
    // Compares exact types, so a class derived from Comment or Label would be run.
    return !command.IsEnabled() || &command.GetType() == &Comment::Type() || &command.GetType() == &Label::Type();
}

void Block::StartExecution() { RunWhileShown(Execute()); }

void Block::Stop() {
    if (activeCommand) {
        activeCommand->IsExecuting = false;
        activeCommand->OnStopExecuting();
    }
    // The loop sees this when it next checks the field, so the block stays in execution until its
    // coroutine resumes and returns.
    jumpToCommandIndex = INT_MAX;
}

void Block::SetExecutionInfo() {
    // Empty entries must go before numbering, so that each CommandIndex equals the position in the
    // list.
    std::erase(commandList, Ref<Command>());
    int index = 0;
    for (Ref<Command> command : commandList) {
        command->ParentBlock = this;
        command->CommandIndex = index++;
    }
    UpdateIndentLevels();
    // A handler that already has a block keeps it.
    if (eventHandler && !eventHandler->parentBlock) eventHandler->parentBlock = this;
    executionInfoSet = true;
}

void Block::UpdateIndentLevels() {
    int level = 0;
    for (Ref<Command> command : commandList) {
        // Closing counts before the command's own level is set and opening after it, so a command
        // that does both stands level with its opener. Open, plain, both, plain, close gives 0, 1,
        // 0, 1, 0. A surplus close stays at 0.
        if (command->CloseBlock()) level = std::max(level - 1, 0);
        command->indentLevel = level;
        if (command->OpenBlock()) ++level;
    }
}

Ref<Flowchart> Block::GetFlowchart() const { return GetObject().Get<Flowchart>(); }

std::vector<Ref<Block>> Block::GetConnectedBlocks() const {
    std::vector<Ref<Block>> connected;
    for (Ref<Command> command : commandList) command->GetConnectedBlocks(connected);
    return connected;
}

Ref<Command> Block::PreviousActiveCommand() const {
    // The list may have become shorter since the index was stored, so both ends are checked.
    bool isThere = previousActiveCommandIndex >= 0 && previousActiveCommandIndex < std::ssize(commandList);
    return isThere ? commandList[previousActiveCommandIndex] : nullptr;
}

const TypeInfo* Block::GetPreviousActiveCommandType() const {
    Ref<Command> previous = PreviousActiveCommand();
    return previous ? &previous->GetType() : nullptr;
}

int Block::GetPreviousActiveCommandIndent() const {
    Ref<Command> previous = PreviousActiveCommand();
    // -1 cannot be mistaken for a real indent, since levels start at 0.
    return previous ? previous->indentLevel : -1;
}

int Block::GetLabelIndex(const std::string& labelKey) const {
    if (labelKey.empty()) return -1;
    // The first match wins if several labels share a key, and case does not matter. The result can
    // serve as the index to start or jump to, where the label itself is then skipped.
    for (int i = 0; i < std::ssize(commandList); ++i)
        if (auto* label = dynamic_cast<Label*>(commandList[i].Get()); label && EqualsIgnoreCase(label->key, labelKey)) return i;
    return -1;
}

void BlockReference::Execute() const {
    if (block) block->StartExecution();
}

} // namespace game::Narvo
