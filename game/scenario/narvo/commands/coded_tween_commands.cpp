// Tweens of an object that can be relative, reversed and repeated, and tweens of widgets.
#include "game/scenario/narvo/commands/transform_tweens.h"
#include "game/scenario/narvo/commands/tween_numbers.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/core/variable.h"

namespace game::Narvo {

namespace {

enum class ToFrom { To, From };
enum class AbsAdd { Absolute, Additive };
enum class RotateMode { PureRotate, LookAt2D, LookAt3D };
enum class FadeMode { Alpha, Color };
NAMES(ToFrom, To, From);
NAMES(AbsAdd, Absolute, Additive);
NAMES(RotateMode, PureRotate, LookAt2D, LookAt3D);
NAMES(FadeMode, Alpha, Color);

// Marks the tweens begun here. StopAll gets the same mark, so it is aimed at these and not at the
// tweens of another library on the same object.
constexpr auto Coded = TransformTweens::Library::Coded;
constexpr const char* NoTarget = "Error: No target object selected";

class BaseCodedTweenCommand : public Command {
    COMPONENT(BaseCodedTweenCommand)
  protected:
    // Starts the tween and returns it. OnEnter then sets the repeats and does the waiting, so
    // implementations should do neither.
    virtual Tween ExecuteTween(Object& target) = 0;

    // The value is the transform's, if that is set, else the vector.
    Vec3 Destination(const Object& target, Channel channel, Ref<Object> transform, Vec3 vector) const {
        Vec3 value = transform ? ReadChannel(*transform, channel) : vector;
        // With Additive, a target at x 100 and a vector of x 30 give 130. The target's value is
        // read at the moment of entry, so each run of the command adds to where the last one left
        // it.
        return _absAdd == AbsAdd::Additive ? value + ReadChannel(target, channel) : value;
    }

    Tween Begin(Object& target, Channel channel, Vec3 value) const {
        TransformTweens::Options options{Coded, _duration, EaseOfCodedTween(easeType)};
        TransformTweens& tweens = TransformTweens::Of(target);
        // From runs from the given value to the one the target has now, To the other way round.
        return _toFrom == ToFrom::From ? tweens.From(channel, value, options) : tweens.To(channel, value, options);
    }

  private:
    GameObjectData _targetObject;
    FloatData _duration = 1;
    ToFrom _toFrom = ToFrom::To;
    AbsAdd _absAdd = AbsAdd::Absolute;
    int easeType = CodedInOutQuad, loopType = Once;
    int repeats = 0; // How often it plays; there and back count as once. Below 0 it is endless, and the command waits for one pass.
    bool stopPreviousTweens = false, waitUntilFinished = true;

    Step OnEnter() override {
        Ref<Object> target = _targetObject;
        if (!target) co_return Continue();
        // Has to come before ExecuteTween, or it would also stop the tween that this command
        // starts.
        if (stopPreviousTweens) TransformTweens::Of(*target).StopAll(Coded);
        Tween tween = ExecuteTween(*target);
        constexpr int Endless = -1;
        bool isEndless = loopType != Once && repeats < 0;
        // Once ignores repeats altogether. For the other types a count of 0 still plays one time.
        int times = loopType == Once ? 1 : std::max(repeats, 1);
        // There and back are two passes, so 3 repeats become 6. The number is always even, which
        // brings the target back to where the tween began.
        if (loopType == CodedPingPong) tween.Repeat(isEndless ? Endless : 2 * times, Loop::ToAndFro);
        else tween.Repeat(isEndless ? Endless : times);
        // Awaiting an endless tween would never return, so one duration is waited instead while
        // the tween goes on.
        if (waitUntilFinished && isEndless) co_await Delay(_duration);
        else if (waitUntilFinished) co_await tween;
        co_return Continue();
    }

    std::string GetSummary() const override {
        return _targetObject.Value() ? Format("{0} over {1} seconds", _targetObject.Value()->GetName(), _duration.Value()) : NoTarget;
    }
};

DESCRIBE(BaseCodedTweenCommand, Command, FIELD(_targetObject), FIELD(_duration), FIELD(_toFrom), FIELD(_absAdd), FIELD(easeType),
         FIELD(loopType), FIELD(repeats), FIELD(stopPreviousTweens), FIELD(waitUntilFinished));

class MoveCoded : public BaseCodedTweenCommand {
    COMPONENT(MoveCoded)
    TransformData _toTransform;
    Vector3Data _toPosition;
    bool isLocal = false;

    // The same channel is used to read and to write. With isLocal the other transform's position
    // is taken relative to its own parent and isn't converted to the parent of the target.
    Tween ExecuteTween(Object& target) override {
        Channel channel = isLocal ? Channel::LocalPosition : Channel::WorldPosition;
        return Begin(target, channel, Destination(target, channel, _toTransform, _toPosition));
    }
};

class RotateCoded : public BaseCodedTweenCommand {
    COMPONENT(RotateCoded)
    TransformData _toTransform;
    Vector3Data _toRotation;
    bool isLocal = false;
    RotateMode rotateMode = RotateMode::PureRotate;

    Tween ExecuteTween(Object& target) override {
        Ref<Object> other = _toTransform;
        // Both ways of looking at something take this path. It works in world angles and bypasses
        // Destination, so isLocal and Additive have no effect here. Without a transform, x and y
        // of the vector are the point to face, not angles.
        if (rotateMode != RotateMode::PureRotate)
            return Begin(target, Channel::WorldAngles, AnglesFacing(target, other ? other->GetWorldPosition() : Vec2(_toRotation.Value())));
        Channel channel = isLocal ? Channel::LocalAngles : Channel::WorldAngles;
        return Begin(target, channel, Destination(target, channel, other, _toRotation));
    }
};

class ScaleCoded : public BaseCodedTweenCommand {
    COMPONENT(ScaleCoded)
    TransformData _toTransform;
    // With Additive this default adds 1 to each axis, so a scale of 2 becomes 3. Leaving the scale
    // alone takes a vector of zeros.
    Vector3Data _toScale = Vec3(1, 1, 1);

    Tween ExecuteTween(Object& target) override {
        return Begin(target, Channel::Scale, Destination(target, Channel::Scale, _toTransform, _toScale));
    }
};

DESCRIBE(MoveCoded, BaseCodedTweenCommand, FIELD(_toTransform), FIELD(_toPosition), FIELD(isLocal));
DESCRIBE(RotateCoded, BaseCodedTweenCommand, FIELD(_toTransform), FIELD(_toRotation), FIELD(isLocal), FIELD(rotateMode));
DESCRIBE(ScaleCoded, BaseCodedTweenCommand, FIELD(_toTransform), FIELD(_toScale));

class StopTweensCoded : public Command {
    COMPONENT(StopTweensCoded)
    GameObjectData _targetObject;

    Step OnEnter() override {
        if (Ref<Object> target = _targetObject) TransformTweens::Of(*target).StopAll(Coded);
        return Continue();
    }

    std::string GetSummary() const override { return NameOr(_targetObject.Value(), NoTarget); }
};

DESCRIBE(StopTweensCoded, Command, FIELD(_targetObject));

class TweenUI : public Command {
    COMPONENT(TweenUI)
  protected:
    // Called for each target that is set. It starts the tweens without returning them, which is
    // why OnEnter waits by time.
    virtual void ApplyTween(Object& target, float seconds, Ease ease) = 0;
    virtual std::string GetSummaryValue() const = 0;

  private:
    std::vector<Ref<Object>> targetObjects;
    int tweenType = CodedOutQuad;
    BooleanData waitUntilFinished = true;
    FloatData duration = 1;

    Step OnEnter() override {
        if (targetObjects.empty()) co_return Continue();
        for (Ref<Object> target : targetObjects)
            if (target) ApplyTween(*target, duration, EaseOfCodedTween(tweenType));
        // A tween with an empty callback serves as the clock. One wait is enough for all targets,
        // since their tweens start together and last equally long.
        if (waitUntilFinished) co_await Tween::Of(this, 0, 1, duration.Value(), [] {});
        co_return Continue();
    }

    std::string GetSummary() const override {
        // Only the first target is named, however many the list has.
        return targetObjects.empty() ? NoTarget : NameOr(targetObjects.front(), NoTarget) + " = " + GetSummaryValue();
    }

    bool IsReorderableArray(std::string_view property) const override { return property == "targetObjects"; }
};

DESCRIBE(TweenUI, Command, FIELD(targetObjects), FIELD(tweenType), FIELD(waitUntilFinished), FIELD(duration));

class FadeUI : public TweenUI {
    COMPONENT(FadeUI)
    FadeMode fadeMode = FadeMode::Alpha;
    ColorData targetColor;
    FloatData targetAlpha = 1;

    // Reaches every graphic that AllInChildren finds, not just one. All of them end at the same
    // alpha or colour, so differences in transparency between them are lost.
    void ApplyTween(Object& target, float seconds, Ease ease) override {
        for (Ref<Graphic> graphic : target.AllInChildren<Graphic>()) {
            if (fadeMode == FadeMode::Alpha) graphic->FadeTo(targetAlpha, seconds, ease);
            else graphic->ColorTo(targetColor, seconds, ease);
        }
    }

    std::string GetSummaryValue() const override {
        return fadeMode == FadeMode::Alpha ? targetAlpha.GetDescription() + " alpha" : targetColor.GetDescription() + " color";
    }

    // Hides the one field that the current mode doesn't read. All others stay visible.
    bool IsPropertyVisible(std::string_view property) const override {
        return property != (fadeMode == FadeMode::Alpha ? "targetColor" : "targetAlpha");
    }
};

DESCRIBE(FadeUI, TweenUI, FIELD(fadeMode), FIELD(targetColor), FIELD(targetAlpha));

} // namespace

} // namespace game::Narvo
