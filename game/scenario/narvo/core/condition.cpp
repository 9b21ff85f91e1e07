// Branches and loops. The commands of one construct stand at the same indent level.
#include "game/scenario/narvo/core/condition.h"
#include "game/scenario/narvo/core/block.h"
#include "game/scenario/narvo/core/operands.h"

namespace game::Narvo {

namespace {

class End : public Command {
    COMPONENT(End)
  public:
    bool CloseBlock() const override { return true; }

    Color GetButtonColor() const override { return NarvoConstants::ConditionColor; }

    // Set by the While that this End closes, each time its condition lets the body run. An End
    // that closes an If keeps it false and just goes on.
    bool Loop = false;

  private:
    Step OnEnter() override;
};

} // namespace

// Returns the first End after a command at that command's level, or null.
static End* FindEnd(const Command& from) {
    const auto& commands = from.ParentBlock->commandList;
    // Nested constructs stand at deeper levels, so their Ends do not match. The search starts
    // behind the command, which lets an Else or ElseIf find the End of its whole chain.
    for (size_t i = from.CommandIndex + 1; i < commands.size(); ++i)
        if (auto* end = dynamic_cast<End*>(commands[i].Get()); end && end->indentLevel == from.indentLevel) return end;
    return nullptr;
}

static NextStep StepPastEnd(const Command& from) {
    End* end = FindEnd(from);
    return end ? NextStep{NextStep::Kind::Jump, end->CommandIndex + 1} : NextStep{NextStep::Kind::Stop};
}

namespace {

class Else : public Command {
    COMPONENT(Else)
  public:
    bool OpenBlock() const override { return true; }

    bool CloseBlock() const override { return true; }

    Color GetButtonColor() const override { return NarvoConstants::ConditionColor; }

  private:
    // A false condition jumps behind the Else, so it is entered only when the branch before it has run.
    Step OnEnter() override { return StepPastEnd(*this); }
};

class VariableCondition : public Condition, public Operands {
    COMPONENT(VariableCondition)
  public:
    std::string GetSummary() const override {
        if (!variable) return "Error: No variable selected";
        return Format("{0} {1} {2}", variable->key, GetOperatorDescription(compareOperator), DescribeOperandOf(*variable));
    }

    bool HasReference(const Variable& other) const override { return variable.Get() == &other; }

    CompareOperator compareOperator = CompareOperator::Equals;
    Ref<Variable> variable;

  protected:
    bool HasNeededProperties() const override { return bool(variable); }

    bool EvaluateCondition() override {
        // Stays false if there is no variable or the call below never reaches the lambda.
        bool holds = false;
        if (variable)
            WithOperandOf(*variable, [&](auto& typed, auto& operand) { holds = typed.Evaluate(compareOperator, operand.Value()); });
        return holds;
    }
};

class If : public VariableCondition {
    COMPONENT(If)
};

class ElseIf : public VariableCondition {
    COMPONENT(ElseIf)

    bool IsElseIf() const override { return true; }
};

class While : public VariableCondition {
    COMPONENT(While)

    Step OnEnter() override {
        // The End is looked up before the condition is tested, since both outcomes need it: a
        // false condition jumps behind it, a true one marks it to come back here.
        End* end = FindEnd(*this);
        if (!end) return StopParentBlock();
        if (variable && !EvaluateCondition()) return Continue(end->CommandIndex + 1);
        end->Loop = true;
        return Continue();
    }
};

Step End::OnEnter() {
    // Walks back to the nearest While at this level and jumps onto it, so that its condition is
    // tested again. With a While at 2 and its End at 5, the End returns 2.
    for (int i = CommandIndex - 1; Loop && i >= 0; --i) {
        const Command& command = *ParentBlock->commandList.at(i);
        if (&command.GetType() == &While::Type() && command.indentLevel == indentLevel) return Continue(i);
    }
    return Continue();
}

// Leaves the innermost loop around it.
class Break : public Command {
    COMPONENT(Break)

    Color GetButtonColor() const override { return NarvoConstants::ConditionColor; }

    Step OnEnter() override {
        for (int i = CommandIndex - 1; i >= 0; --i) {
            auto* loop = dynamic_cast<While*>(ParentBlock->commandList.at(i).Get());
            End* end = loop ? FindEnd(*loop) : nullptr;
            // A While whose End lies before the Break is already over and is passed by. With
            // Whiles at 0 and 1, their Ends at 6 and 3, and a Break at 4, the inner loop fails
            // this test and the outer one gives 7. Outside a loop, Break does nothing.
            if (end && end->CommandIndex > CommandIndex) return Continue(end->CommandIndex + 1);
        }
        return Continue();
    }
};

DESCRIBE(VariableCondition, Condition, FIELD(compareOperator), FIELD(variable), NARVO_OPERAND_FIELDS);
DESCRIBE(If, VariableCondition);
DESCRIBE(ElseIf, VariableCondition);
DESCRIBE(While, VariableCondition);
DESCRIBE(Else, Command);
DESCRIBE(End, Command);
DESCRIBE(Break, Command);

} // namespace

DESCRIBE(Condition, Command);

std::string Condition::GetOperatorDescription(CompareOperator compareOperator) {
    constexpr const char* Signs[] = {"==", "!=", "<", ">", "<=", ">="};
    // The signs must stand in the order of CompareOperator, whose value is the index. The cast
    // makes a negative value huge, so it too gives an empty text.
    return size_t(compareOperator) < std::size(Signs) ? Signs[size_t(compareOperator)] : "";
}

Step Condition::OnEnter() {
    // The mark is taken and cleared in one step, before the early return. Passes of a loop share
    // one execution of the block, so a mark left from one pass would open the ElseIf in the next,
    // even after an earlier branch had run.
    int reachedIn = std::exchange(reachedInExecution, -1);
    if (!ParentBlock || !HasNeededProperties()) return Continue();
    // An ElseIf without a current mark was reached by running off the end of the branch before it,
    // so the rest of the chain is passed over.
    bool isItsTurn = !IsElseIf() || reachedIn == ParentBlock->GetExecutionCount();
    return isItsTurn ? EvaluateAndContinue() : StepPastEnd(*this);
}

// Finds the next branch at this level. Take If at 0, ElseIf at 2, Else at 4 and End at 6, with
// bodies between them one level deeper. A false If marks 2 and jumps there; a false ElseIf jumps
// to 5. A true ElseIf runs 3, then reaches the Else, which jumps to 7.
NextStep Condition::OnFalse() {
    const auto& commands = ParentBlock->commandList;
    for (int i = CommandIndex + 1; i < std::ssize(commands); ++i) {
        Command& command = *commands[i];
        if (Block::IsSkipped(command) || command.indentLevel != indentLevel) continue;
        // Control goes behind an Else, not onto it, because an Else that is entered leaves the
        // construct.
        if (&command.GetType() == &Else::Type() || &command.GetType() == &End::Type())
            return i + 1 < std::ssize(commands) ? Continue(i + 1) : StopParentBlock();
        if (auto* next = dynamic_cast<Condition*>(&command); next && next->IsElseIf()) {
            // The mark must be set before the jump, or the ElseIf would take itself for the end of
            // a branch that has run. Its own index is returned, as it still has to test its
            // condition.
            next->reachedInExecution = ParentBlock->GetExecutionCount();
            return Continue(i);
        }
    }
    return StopParentBlock();
}

} // namespace game::Narvo
