// The base of the commands that branch.
#pragma once
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/variable.h"

namespace game::Narvo {

class Condition : public Command {
    COMPONENT(Condition)
  public:
    // Returns "==", "!=", "<", ">", "<=" or ">=".
    static std::string GetOperatorDescription(CompareOperator compareOperator);

    bool OpenBlock() const override { return true; }

    bool CloseBlock() const override { return IsElseIf(); }

    Color GetButtonColor() const override { return NarvoConstants::ConditionColor; }

  protected:
    Step OnEnter() override;
    virtual bool EvaluateCondition() = 0;
    // A condition that lacks them goes on with the next command.
    virtual bool HasNeededProperties() const = 0;

    virtual bool IsElseIf() const { return false; }

  private:
    NextStep EvaluateAndContinue() { return EvaluateCondition() ? OnTrue() : OnFalse(); }

    static NextStep OnTrue() { return Continue(); }

    NextStep OnFalse();

    // The execution of the block in which a false condition passed control to this one. An execution that is stopped right then
    // leaves the mark behind, and the next one must not take it for its own.
    int reachedInExecution = -1;
};

} // namespace game::Narvo
