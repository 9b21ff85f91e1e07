// Tweens of an object that can be stopped by their name.
#include "game/scenario/narvo/commands/transform_tweens.h"
#include "game/scenario/narvo/commands/tween_numbers.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/variable.h"

namespace game::Narvo {

namespace {

enum class Space { World, Self };
enum class TweenAxis { None, X, Y, Z };
NAMES(Space, World, Self);
NAMES(TweenAxis, None, X, Y, Z);

using Options = TransformTweens::Options;

} // namespace

// Every tween made by these commands carries this mark; FinishAll and StopAll are given it to pick
// them out.
constexpr auto Named = TransformTweens::Library::Named;

// Keeps the part of a change that lies along the axis, or all of it without one.
static Vec3 Along(TweenAxis axis, Vec3 change) {
    if (axis == TweenAxis::None) return change;
    return {axis == TweenAxis::X ? change.x : 0, axis == TweenAxis::Y ? change.y : 0, axis == TweenAxis::Z ? change.z : 0};
}

namespace {

// The frame of the tween commands: a derived class only starts its tween in DoTween, while target,
// name, easing, repetition and waiting are dealt with here.
class NamedTweenCommand : public Command {
    COMPONENT(NamedTweenCommand)
    GameObjectData _targetObject;
    StringData _tweenName;
    FloatData _duration = 1;
    int easeType = NamedInOutQuad, loopType = NoLoop;
    bool stopPreviousTweens = false, waitUntilFinished = true;
    // The OLD fields stay described so that stored data can still fill them; OnEnable hands them
    // to MigrateOld along with their successors.
    Ref<Object> targetObjectOLD;
    float durationOLD = 0;

    virtual Tween DoTween(TransformTweens& tweens, const Options& options) = 0;

    void OnEnable() override {
        MigrateOld(_targetObject, targetObjectOLD);
        MigrateOld(_duration, durationOLD);
    }

    // A tween that loops has no end, so the command waits for its first pass.
    Step OnEnter() override {
        // Without a target there is nothing to move, and the block goes on at once. The check also
        // guards the dereference in the next line.
        if (!_targetObject.Value()) co_return Continue();
        TransformTweens& tweens = TransformTweens::Of(*_targetObject.Value());
        // This has to come before DoTween: the new tween then starts from the state the earlier
        // ones leave behind, and is not finished along with them.
        if (stopPreviousTweens) tweens.FinishAll(Named);
        Tween tween = DoTween(tweens, {Named, _duration, EaseOfNamedTween(easeType), _tweenName});
        // A count of -1 repeats without end. Any loop type other than NoLoop and NamedPingPong
        // starts over from the beginning.
        if (loopType != NoLoop) tween.Repeat(-1, loopType == NamedPingPong ? Loop::ToAndFro : Loop::Restart);
        // Awaiting an endless tween would hold the block forever. With a duration of 2 and a
        // ping-pong loop, the block goes on after 2 seconds while the object is on its way back.
        if (waitUntilFinished && loopType != NoLoop) co_await Delay(_duration);
        else if (waitUntilFinished) co_await tween;
        co_return Continue();
    }

    std::string GetSummary() const override {
        if (!_targetObject.Value()) return "Error: No target object selected";
        return Format("{0} over {1} seconds", _targetObject.Value()->GetName(), _duration.Value());
    }
};

DESCRIBE(NamedTweenCommand, Command, FIELD(_targetObject), FIELD(_tweenName), FIELD(_duration), FIELD(easeType), FIELD(loopType),
         FIELD(stopPreviousTweens), FIELD(waitUntilFinished), FIELD(targetObjectOLD), FIELD(durationOLD));

} // namespace

// A transform that is set takes the place of the vector.
static Vec3 ValueOf(Ref<Object> transform, Channel channel, Vec3 vector) { return transform ? ReadChannel(*transform, channel) : vector; }

static Channel PositionChannel(bool isLocal) { return isLocal ? Channel::LocalPosition : Channel::WorldPosition; }

static Channel AnglesChannel(bool isLocal) { return isLocal ? Channel::LocalAngles : Channel::WorldAngles; }

// Used with the world position, so an offset in the object's own space has to be turned first. On
// an object turned by 90 degrees about z, (1, 0, 0) leads along the world's y axis.
static Vec3 InSpace(Space space, const TransformTweens& tweens, Vec3 offset) {
    return space == Space::Self ? TurnedWith(tweens.GetObject(), offset) : offset;
}

// In the plane an object can only turn about z to face a place: the other axes leave it as it is.
static Vec3 Facing(const TransformTweens& tweens, Vec3 place, TweenAxis axis) {
    Vec3 now = ReadChannel(tweens.GetObject(), Channel::WorldAngles);
    return now + Along(axis, AnglesFacing(tweens.GetObject(), place) - now);
}

namespace {

// The goal is a place, not a distance: it comes from the transform if there is one, otherwise from
// the vector. isLocal selects which position of the object is tweened.
class MoveTo : public NamedTweenCommand {
    COMPONENT(MoveTo)
    TransformData _toTransform;
    Vector3Data _toPosition;
    bool isLocal = false;

    Tween DoTween(TransformTweens& tweens, const Options& options) override {
        return tweens.To(PositionChannel(isLocal), ValueOf(_toTransform, Channel::WorldPosition, _toPosition), options);
    }
};

// Takes the same inputs as MoveTo, but the place given is where the tween begins.
class MoveFrom : public NamedTweenCommand {
    COMPONENT(MoveFrom)
    TransformData _fromTransform;
    Vector3Data _fromPosition;
    bool isLocal = false;

    Tween DoTween(TransformTweens& tweens, const Options& options) override {
        return tweens.From(PositionChannel(isLocal), ValueOf(_fromTransform, Channel::WorldPosition, _fromPosition), options);
    }
};

class MoveAdd : public NamedTweenCommand {
    COMPONENT(MoveAdd)
    Vector3Data _offset;
    Space space = Space::Self;

    Tween DoTween(TransformTweens& tweens, const Options& options) override {
        // The offset is turned once at the start. If the object rotates during the move, the path
        // does not bend with it.
        return tweens.By(Channel::WorldPosition, InSpace(space, tweens, _offset), options);
    }
};

DESCRIBE(MoveTo, NamedTweenCommand, FIELD(_toTransform), FIELD(_toPosition), FIELD(isLocal));
DESCRIBE(MoveFrom, NamedTweenCommand, FIELD(_fromTransform), FIELD(_fromPosition), FIELD(isLocal));
DESCRIBE(MoveAdd, NamedTweenCommand, FIELD(_offset), FIELD(space));

// Works on angles as MoveTo does on positions, with the angles of the transform taking the place
// of the vector.
class RotateTo : public NamedTweenCommand {
    COMPONENT(RotateTo)
    TransformData _toTransform;
    Vector3Data _toRotation;
    bool isLocal = false;

    Tween DoTween(TransformTweens& tweens, const Options& options) override {
        return tweens.To(AnglesChannel(isLocal), ValueOf(_toTransform, Channel::WorldAngles, _toRotation), options);
    }
};

class RotateFrom : public NamedTweenCommand {
    COMPONENT(RotateFrom)
    TransformData _fromTransform;
    Vector3Data _fromRotation;
    bool isLocal = false;

    Tween DoTween(TransformTweens& tweens, const Options& options) override {
        return tweens.From(AnglesChannel(isLocal), ValueOf(_fromTransform, Channel::WorldAngles, _fromRotation), options);
    }
};

// Unlike MoveAdd it does not turn the offset: the space selects the channel, local angles for Self
// and world angles for World.
class RotateAdd : public NamedTweenCommand {
    COMPONENT(RotateAdd)
    Vector3Data _offset;
    Space space = Space::Self;

    Tween DoTween(TransformTweens& tweens, const Options& options) override {
        return tweens.By(AnglesChannel(space == Space::Self), _offset, options);
    }
};

DESCRIBE(RotateTo, NamedTweenCommand, FIELD(_toTransform), FIELD(_toRotation), FIELD(isLocal));
DESCRIBE(RotateFrom, NamedTweenCommand, FIELD(_fromTransform), FIELD(_fromRotation), FIELD(isLocal));
DESCRIBE(RotateAdd, NamedTweenCommand, FIELD(_offset), FIELD(space));

class ScaleTo : public NamedTweenCommand {
    COMPONENT(ScaleTo)
    TransformData _toTransform;
    // The default is the normal size. A zero vector would shrink the object to nothing when no
    // scale is given.
    Vector3Data _toScale = Vec3(1, 1, 1);

    Tween DoTween(TransformTweens& tweens, const Options& options) override {
        return tweens.To(Channel::Scale, ValueOf(_toTransform, Channel::Scale, _toScale), options);
    }
};

class ScaleFrom : public NamedTweenCommand {
    COMPONENT(ScaleFrom)
    TransformData _fromTransform;
    Vector3Data _fromScale = Vec3(1, 1, 1);

    Tween DoTween(TransformTweens& tweens, const Options& options) override {
        return tweens.From(Channel::Scale, ValueOf(_fromTransform, Channel::Scale, _fromScale), options);
    }
};

// The offset goes through the same By as that of a move, so it is an amount to add and not a
// factor.
class ScaleAdd : public NamedTweenCommand {
    COMPONENT(ScaleAdd)
    Vector3Data _offset;

    Tween DoTween(TransformTweens& tweens, const Options& options) override { return tweens.By(Channel::Scale, _offset, options); }
};

DESCRIBE(ScaleTo, NamedTweenCommand, FIELD(_toTransform), FIELD(_toScale));
DESCRIBE(ScaleFrom, NamedTweenCommand, FIELD(_fromTransform), FIELD(_fromScale));
DESCRIBE(ScaleAdd, NamedTweenCommand, FIELD(_offset));

class LookTo : public NamedTweenCommand {
    COMPONENT(LookTo)
    TransformData _toTransform;
    Vector3Data _toPosition;
    TweenAxis axis = TweenAxis::None;

    Tween DoTween(TransformTweens& tweens, const Options& options) override {
        // The place is turned into angles when the tween is made, so the object does not follow a
        // transform that moves on. An axis limits the turn to that angle and keeps the other two.
        return tweens.To(Channel::WorldAngles, Facing(tweens, ValueOf(_toTransform, Channel::WorldPosition, _toPosition), axis), options);
    }
};

class LookFrom : public NamedTweenCommand {
    COMPONENT(LookFrom)
    TransformData _fromTransform;
    Vector3Data _fromPosition;
    TweenAxis axis = TweenAxis::None;

    Tween DoTween(TransformTweens& tweens, const Options& options) override {
        // The place gives the angles at which the tween begins, worked out from where the object
        // stands when the command is entered.
        Vec3 place = ValueOf(_fromTransform, Channel::WorldPosition, _fromPosition);
        return tweens.From(Channel::WorldAngles, Facing(tweens, place, axis), options);
    }
};

DESCRIBE(LookTo, NamedTweenCommand, FIELD(_toTransform), FIELD(_toPosition), FIELD(axis));
DESCRIBE(LookFrom, NamedTweenCommand, FIELD(_fromTransform), FIELD(_fromPosition), FIELD(axis));

// As in MoveAdd, an amount in the object's own space is turned with the object before it is
// applied to the world position.
class PunchPosition : public NamedTweenCommand {
    COMPONENT(PunchPosition)
    Vector3Data _amount;
    Space space = Space::Self;

    Tween DoTween(TransformTweens& tweens, const Options& options) override {
        return tweens.Punch(Channel::WorldPosition, InSpace(space, tweens, _amount), options);
    }
};

class PunchRotation : public NamedTweenCommand {
    COMPONENT(PunchRotation)
    Vector3Data _amount;
    Space space = Space::Self;

    Tween DoTween(TransformTweens& tweens, const Options& options) override {
        // The amount is passed as it is, because the space is already expressed by the choice
        // between local and world angles.
        return tweens.Punch(AnglesChannel(space == Space::Self), _amount, options);
    }
};

class PunchScale : public NamedTweenCommand {
    COMPONENT(PunchScale)
    Vector3Data _amount;

    Tween DoTween(TransformTweens& tweens, const Options& options) override { return tweens.Punch(Channel::Scale, _amount, options); }
};

DESCRIBE(PunchPosition, NamedTweenCommand, FIELD(_amount), FIELD(space));
DESCRIBE(PunchRotation, NamedTweenCommand, FIELD(_amount), FIELD(space));
DESCRIBE(PunchScale, NamedTweenCommand, FIELD(_amount));

class ShakePosition : public NamedTweenCommand {
    COMPONENT(ShakePosition)
    Vector3Data _amount;
    bool isLocal = false;
    TweenAxis axis = TweenAxis::None;

    Tween DoTween(TransformTweens& tweens, const Options& options) override {
        // The axis cuts the amount down before the shake starts: with X, (3, 3, 3) becomes (3, 0,
        // 0). isLocal selects only the channel, and the amount is not turned with the object.
        return tweens.Shake(PositionChannel(isLocal), Along(axis, _amount), options);
    }
};

class ShakeRotation : public NamedTweenCommand {
    COMPONENT(ShakeRotation)
    Vector3Data _amount;
    Space space = Space::Self;

    // Has no axis to filter by. To shake about one axis only, the other parts of the amount have
    // to be 0.
    Tween DoTween(TransformTweens& tweens, const Options& options) override {
        return tweens.Shake(AnglesChannel(space == Space::Self), _amount, options);
    }
};

class ShakeScale : public NamedTweenCommand {
    COMPONENT(ShakeScale)
    Vector3Data _amount;

    Tween DoTween(TransformTweens& tweens, const Options& options) override { return tweens.Shake(Channel::Scale, _amount, options); }
};

DESCRIBE(ShakePosition, NamedTweenCommand, FIELD(_amount), FIELD(isLocal), FIELD(axis));
DESCRIBE(ShakeRotation, NamedTweenCommand, FIELD(_amount), FIELD(space));
DESCRIBE(ShakeScale, NamedTweenCommand, FIELD(_amount));

// It has no target: every TransformTweens found on the stage is asked, so a name used on two
// objects stops the tweens of both.
class StopTween : public Command {
    COMPONENT(StopTween)
    StringData _tweenName;

    Step OnEnter() override {
        for (Ref<TransformTweens> tweens : engine::Stage::FindAll<TransformTweens>(true)) tweens->StopNamed(_tweenName);
        return Continue();
    }
};

class StopTweens : public Command {
    COMPONENT(StopTweens)

    Step OnEnter() override {
        // Goes by the mark and not by a name, so tweens whose name was left empty are included.
        for (Ref<TransformTweens> tweens : engine::Stage::FindAll<TransformTweens>(true)) tweens->StopAll(Named);
        return Continue();
    }
};

DESCRIBE(StopTween, Command, FIELD(_tweenName));
DESCRIBE(StopTweens, Command);

} // namespace

} // namespace game::Narvo
