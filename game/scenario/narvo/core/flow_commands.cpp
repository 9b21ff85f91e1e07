// Jumps, calls, stops and waits.
#include "game/scenario/narvo/core/call_mode.h"
#include "game/scenario/narvo/core/event_handler.h"
#include "game/scenario/narvo/core/flowchart.h"

namespace game::Narvo {

NAMES(CallMode, Stop, Continue, WaitUntilFinished);

namespace {

class Jump : public Command {
    COMPONENT(Jump)
    StringData _targetLabel;
    Ref<Label> targetLabelOLD;

    // Turns a label reference into the label's key. The exchange empties the old field, so a later
    // OnEnable cannot overwrite a key that was edited since.
    void OnEnable() override {
        if (targetLabelOLD) _targetLabel.SetValue(std::exchange(targetLabelOLD, nullptr)->key);
    }

    // Unlike the start label of a Call, this one must match in case.
    Step OnEnter() override {
        std::string key = _targetLabel;
        if (key.empty()) return Continue();
        // The first label with the key wins, and execution goes on behind it: a label at index 4
        // continues at 5. Only the parent block is searched. A key that no label has falls through
        // to the next command.
        for (Ref<Command> command : ParentBlock->commandList)
            if (auto* label = dynamic_cast<Label*>(command.Get()); label && label->key == key) return Continue(label->CommandIndex + 1);
        return Continue();
    }

    std::string GetSummary() const override { return _targetLabel.Value().empty() ? "Error: No label selected" : _targetLabel.Value(); }
};

DESCRIBE(Jump, Command, FIELD(_targetLabel), FIELD(targetLabelOLD));

class Call : public Command {
    COMPONENT(Call)
    Ref<Flowchart> targetFlowchart;
    Ref<Block> targetBlock;
    StringData startLabel;
    int startIndex = 0;
    CallMode callMode = CallMode::Stop;

    Step OnEnter() override {
        // A block that calls itself is already executing, so StartTarget would refuse it. It goes
        // back to its first command instead, which makes a loop and disregards the start label,
        // the start index and the mode.
        if (targetBlock && targetBlock == ParentBlock) co_return Continue(0);
        // The target is started before the mode is looked at, so in Stop mode it is under way when
        // the parent block ends. The parent block stops even if the target could not start.
        bool hasStarted = StartTarget();
        if (callMode == CallMode::Stop) co_return StopParentBlock();
        // A target that did not start must not be waited for: it may be null, or busy with an
        // execution that somebody else began.
        if (callMode == CallMode::Continue || !hasStarted) co_return Continue();

        // The count identifies the execution begun here. If the target ends and is started again
        // between two frames, it is executing at both looks, but the changed count ends the wait.
        // The loop tests the reference each time because the block can vanish during the wait.
        int execution = targetBlock->GetExecutionCount();
        while (targetBlock && targetBlock->IsExecuting() && targetBlock->GetExecutionCount() == execution) co_await NextFrame();
        // Hands the selection back, since StartTarget may have moved it to the target.
        GetFlowchart()->SetSelectedBlock(ParentBlock);
        co_return Continue();
    }

    bool StartTarget() {
        if (!targetBlock || targetBlock->IsExecuting()) return false;
        int labelIndex = targetBlock->GetLabelIndex(startLabel);
        // A label that is found outranks startIndex, and index 0 counts as found. Only a negative
        // result falls back to startIndex.
        int index = labelIndex >= 0 ? labelIndex : startIndex;
        Ref<Flowchart> own = GetFlowchart();
        // Another flowchart's block has to be started by that flowchart, because ExecuteBlock
        // refuses a block that stands on a different object. Its answer tells the caller whether
        // there is anything to wait for.
        if (targetFlowchart && targetFlowchart != own) return targetFlowchart->ExecuteBlock(targetBlock, index);
        // The selection follows the call only if it was on the calling block, so a selection made
        // elsewhere stays.
        if (own->SelectedBlock() == ParentBlock) own->SetSelectedBlock(targetBlock);
        RunWhileShown(targetBlock->Execute(index));
        return true;
    }

    void GetConnectedBlocks(std::vector<Ref<Block>>& connected) const override {
        if (targetBlock) connected.push_back(targetBlock);
    }

    std::string GetSummary() const override {
        std::string mode = "Wait";
        if (callMode == CallMode::Stop) mode = "Stop";
        if (callMode == CallMode::Continue) mode = "Continue";
        return (targetBlock ? targetBlock->blockName : "<None>") + " : " + mode;
    }
};

DESCRIBE(Call, Command, FIELD(targetFlowchart), FIELD(targetBlock), FIELD(startLabel), FIELD(startIndex), FIELD(callMode));

class Stop : public Command {
    COMPONENT(Stop)

    Step OnEnter() override { return StopParentBlock(); }
};

DESCRIBE(Stop, Command);

class StopBlock : public Command {
    COMPONENT(StopBlock)
    Ref<Flowchart> flowchart;
    StringData blockName;

    Step OnEnter() override {
        if (blockName.Value().empty()) return Continue();
        // Without a chosen flowchart the command's own one is used, and it stays in the field for
        // later runs.
        if (!flowchart) flowchart = GetFlowchart();
        flowchart->StopBlock(blockName);
        return Continue();
    }

    std::string GetSummary() const override { return blockName; }
};

DESCRIBE(StopBlock, Command, FIELD(flowchart), FIELD(blockName));

class StopFlowchart : public Command {
    COMPONENT(StopFlowchart)
    bool stopParentFlowchart = false;
    std::vector<Ref<Flowchart>> targetFlowcharts;

    Step OnEnter() override {
        for (Ref<Flowchart> target : targetFlowcharts)
            if (target) target->StopAllBlocks();
        // The own flowchart comes last because this command's block is among those it stops; by
        // then the other targets have been dealt with.
        if (stopParentFlowchart) GetFlowchart()->StopAllBlocks();
        return Continue();
    }

    bool IsReorderableArray(std::string_view property) const override { return property == "targetFlowcharts"; }
};

DESCRIBE(StopFlowchart, Command, FIELD(stopParentFlowchart), FIELD(targetFlowcharts));

class Wait : public Command {
    COMPONENT(Wait)
    FloatData _duration = 1;
    float durationOLD = 0;

    // Runs before any OnEnter, so the wait reads only _duration.
    void OnEnable() override { MigrateOld(_duration, durationOLD); }

    Step OnEnter() override {
        co_await Delay(_duration);
        co_return Continue();
    }

    std::string GetSummary() const override { return Format("{0} seconds", _duration.Value()); }
};

DESCRIBE(Wait, Command, FIELD(_duration), FIELD(durationOLD));

// Waits by counting frames, so its length in seconds varies with the frame rate, unlike that of
// Wait.
class WaitFrames : public Command {
    COMPONENT(WaitFrames)
    IntegerData frameCount = 1;

    Step OnEnter() override {
        co_await EndOfFrames(frameCount);
        co_return Continue();
    }

    std::string GetSummary() const override { return Format("{0} frames", frameCount.Value()); }
};

DESCRIBE(WaitFrames, Command, FIELD(frameCount));

class Reset : public Command {
    COMPONENT(Reset)
    bool resetCommands = true, resetVariables = true;

    Step OnEnter() override {
        // The flags are independent of each other. Flowchart::Reset calls OnReset on commands in
        // all blocks, not just this one, and the block then goes on with its next command.
        GetFlowchart()->Reset(resetCommands, resetVariables);
        return Continue();
    }

    Color GetButtonColor() const override { return NarvoConstants::FlowColor; }
};

DESCRIBE(Reset, Command, FIELD(resetCommands), FIELD(resetVariables));

} // namespace

} // namespace game::Narvo
