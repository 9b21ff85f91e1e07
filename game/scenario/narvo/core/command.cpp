/*
 * Runs one command and tells its block where to go on. Execute starts Perform as a routine that
 * lasts no longer than the command; Perform awaits OnEnter, calls OnExit, then stops the block or
 * gives it the index of the next command. CommandIndex, ParentBlock and IsExecuting must be set by
 * the time OnEnter ends, because Perform reads them then.
 */
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/block.h"
#include "game/scenario/narvo/core/flowchart.h"

namespace game::Narvo {

DESCRIBE(Command, Component, FIELD(itemId), FIELD(indentLevel));

void Command::Execute() { RunWhileAlive(Perform(++executionNumber)); }

Async<> Command::Perform(int execution) {
    NextStep next = Continue();
    try {
        next = co_await OnEnter();
    } catch (const Cancelled&) {
        // What it waited for was stopped or destroyed, so there is nothing left to wait for.
    } catch (const std::exception& error) {
        Log(LogLevel::Error, Format("{0} #{1}: {2}", GetType().name, CommandIndex, error.what()));
    }
    // A stopped command may be started again while its first OnEnter still waits. That first run
    // then finds execution 1 against executionNumber 2 and ends here, so it neither calls OnExit
    // nor moves the block.
    if (!IsExecuting || execution != executionNumber) co_return;
    OnExit();
    if (!ParentBlock) co_return;
    if (next.kind == NextStep::Kind::Stop) ParentBlock->Stop();
    else ParentBlock->SetJumpToCommandIndex(next.kind == NextStep::Kind::Jump ? next.index : CommandIndex + 1);
}

Ref<Flowchart> Command::GetFlowchart() const {
    Ref<Flowchart> own = GetObject().Get<Flowchart>();
    return own || GetObject().IsRoot() ? own : GetObject().Parent().Get<Flowchart>();
}

std::string Command::GetFlowchartLocalizationId() const {
    Ref<Flowchart> flowchart = GetFlowchart();
    if (!flowchart) return "";
    return flowchart->localizationId.empty() ? flowchart->GetName() : flowchart->localizationId;
}

// A class of commands belongs to the category of its family's base class, if it has one.
CommandInfoAttribute Command::GetCommandInfo() const {
    // Climbs until the base is Command: If passes VariableCondition and ends at Condition. The
    // second test ends the climb for Command itself.
    const TypeInfo* family = &GetType();
    while (family->Base() != &Self::Type() && family != &Self::Type()) family = family->Base();
    return {.Category = family->name, .CommandName = GetType().name, .HelpText = GetHelpText()};
}

Step Command::ContinueAfter(Tween tween, bool waits) {
    if (waits) co_await tween;
    co_return Continue();
}

std::string Command::Substitute(const std::string& text) const {
    Ref<Flowchart> flowchart = GetFlowchart();
    return flowchart ? flowchart->SubstituteVariables(text) : text;
}

Async<> Delay(float seconds) {
    if (seconds > 0) co_await Seconds(seconds);
    else co_await NextFrame();
}

} // namespace game::Narvo
