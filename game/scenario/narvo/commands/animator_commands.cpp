// Commands that drive an animator.
#include "engine/anim/animator.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/variable.h"

namespace game::Narvo {

// An object named Door with the detail Open reads "Door (Open)". The name is only asked for when
// an animator is set.
static std::string SummaryOf(Ref<Animator> animator, const std::string& detail) {
    return animator ? animator->GetObject().GetName() + " (" + detail + ")" : "Error: No animator selected";
}

namespace {

class PlayAnimState : public Command {
    COMPONENT(PlayAnimState)
    AnimatorData animator;
    StringData stateName;
    IntegerData layer = -1; // A negative index means the lowest layer that has the state.
    FloatData time; // The normalised time at which the state begins.

    // A missing animator and a layer that can't be found both end in Continue, so an incomplete
    // command does nothing and the story goes on.
    Step OnEnter() override {
        Ref<Animator> base = animator;
        if (!base) return Continue();
        Ref<Animator> target = layer < 0 ? base->LayerWith(stateName.Value()) : base->Layer(layer);
        if (target) target->Play(stateName, time);
        return Continue();
    }

    std::string GetSummary() const override { return SummaryOf(animator, stateName); }
};

DESCRIBE(PlayAnimState, Command, FIELD(animator), FIELD(stateName), FIELD(layer), FIELD(time));

// Base of the commands that change one animator parameter. OnEnter resolves the animator and
// passes it to Apply by reference, so a derived class needs no test of its own.
class AnimParameterCommand : public Command {
    COMPONENT(AnimParameterCommand)
    AnimatorData _animator;
    StringData _parameterName;

    virtual void Apply(Animator& animator, const std::string& parameter) const = 0;

    Step OnEnter() override {
        if (_animator.Value()) Apply(*_animator.Value(), _parameterName);
        return Continue();
    }

    std::string GetSummary() const override { return SummaryOf(_animator, _parameterName); }
};

// Passes its value on as a float whatever the holder's type, so true arrives as 1 and false as 0.
// The template has no description itself, which is why each class made from it has to list the
// field value in its own.
template <class Holder> class SetAnimValue : public AnimParameterCommand {
  protected:
    Holder value;

    void Apply(Animator& animator, const std::string& parameter) const override { animator.Set(parameter, float(value.Value())); }
};

class SetAnimBool : public SetAnimValue<BooleanData> {
    COMPONENT(SetAnimBool)
};

class SetAnimFloat : public SetAnimValue<FloatData> {
    COMPONENT(SetAnimFloat)
};

class SetAnimInteger : public SetAnimValue<IntegerData> {
    COMPONENT(SetAnimInteger)
};

class SetAnimTrigger : public AnimParameterCommand {
    COMPONENT(SetAnimTrigger)

    void Apply(Animator& animator, const std::string& parameter) const override { animator.Trigger(parameter); }
};

// Clears a trigger that was set but not yet used up, by writing 0 through the same call that sets
// numbers.
class ResetAnimTrigger : public AnimParameterCommand {
    COMPONENT(ResetAnimTrigger)

    void Apply(Animator& animator, const std::string& parameter) const override { animator.Set(parameter, 0); }
};

DESCRIBE(AnimParameterCommand, Command, FIELD(_animator), FIELD(_parameterName));
DESCRIBE(SetAnimBool, AnimParameterCommand, FIELD(value));
DESCRIBE(SetAnimFloat, AnimParameterCommand, FIELD(value));
DESCRIBE(SetAnimInteger, AnimParameterCommand, FIELD(value));
DESCRIBE(SetAnimTrigger, AnimParameterCommand);
DESCRIBE(ResetAnimTrigger, AnimParameterCommand);

} // namespace

} // namespace game::Narvo
