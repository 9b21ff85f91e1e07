// Arithmetic on variables. Each command writes its output holder and continues.
#include "engine/anim/clip.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/variable.h"

namespace game::Narvo {

// Wraps a value into [0, length).
static float Wrapped(float value, float length) { return length == 0 ? 0 : value - std::floor(value / length) * length; }

namespace {

// The base of the commands whose result is one float.
class FloatResultCommand : public Command {
    COMPONENT(FloatResultCommand)
    FloatData outValue;

    // Computes the result without storing it. OnEnter writes the holder only afterwards, so a
    // command may use the same variable for input and output.
    virtual float Result() const = 0;

    Step OnEnter() override {
        outValue.SetValue(Result());
        return Continue();
    }

    std::string GetSummary() const override { return "out: " + outValue.GetDescription(); }
};

// Reduces a command with one input to a function of a float. Derived classes supply Of, and
// reading and writing the holders stays in the bases.
class BaseUnaryMathCommand : public FloatResultCommand {
    COMPONENT(BaseUnaryMathCommand)
    FloatData inValue;

    virtual float Of(float value) const = 0;

    float Result() const override { return Of(inValue); }
};

DESCRIBE(FloatResultCommand, Command, FIELD(outValue));
DESCRIBE(BaseUnaryMathCommand, FloatResultCommand, FIELD(inValue));

class Abs : public BaseUnaryMathCommand {
    COMPONENT(Abs)

    float Of(float value) const override { return std::abs(value); }
};

class Exp : public BaseUnaryMathCommand {
    COMPONENT(Exp)

    float Of(float value) const override { return std::exp(value); }
};

// An input of 0 gives an infinity of the same sign and raises no error.
class Inv : public BaseUnaryMathCommand {
    COMPONENT(Inv)

    float Of(float value) const override { return 1 / value; }
};

class Neg : public BaseUnaryMathCommand {
    COMPONENT(Neg)

    float Of(float value) const override { return -value; }
};

class Sign : public BaseUnaryMathCommand {
    // Zero counts as positive, so the result is 1 or -1 and never 0.
    COMPONENT(Sign)

    float Of(float value) const override { return value >= 0 ? 1 : -1; }
};

// A negative input gives NaN, which then spreads through later arithmetic.
class Sqrt : public BaseUnaryMathCommand {
    COMPONENT(Sqrt)

    float Of(float value) const override { return std::sqrt(value); }
};

DESCRIBE(Abs, BaseUnaryMathCommand);
DESCRIBE(Exp, BaseUnaryMathCommand);
DESCRIBE(Inv, BaseUnaryMathCommand);
DESCRIBE(Neg, BaseUnaryMathCommand);
DESCRIBE(Sign, BaseUnaryMathCommand);
DESCRIBE(Sqrt, BaseUnaryMathCommand);

enum class LogMode { Base10, Natural };
NAMES(LogMode, Base10, Natural);

class Log : public BaseUnaryMathCommand {
    COMPONENT(Log)
    LogMode mode = LogMode::Natural;

    // In both modes 0 gives negative infinity and a negative input gives NaN.
    float Of(float value) const override { return mode == LogMode::Base10 ? std::log10(value) : std::log(value); }
};

DESCRIBE(Log, BaseUnaryMathCommand, FIELD(mode));

enum class RoundMode { Round, Floor, Ceil };
// Has to keep the order of RoundMode, because ToInt casts one to the other by number: FloorToInt
// and Floor are both 1.
enum class ToIntMode { RoundToInt, FloorToInt, CeilToInt };
NAMES(RoundMode, Round, Floor, Ceil);
NAMES(ToIntMode, RoundToInt, FloorToInt, CeilToInt);

} // namespace

// An exact half goes to the even neighbour.
static float Rounded(RoundMode mode, float value) {
    switch (mode) {
        case RoundMode::Floor: return std::floor(value);
        case RoundMode::Ceil: return std::ceil(value);
        // Under the default rounding mode 2.5 gives 2 and 3.5 gives 4.
        default: return std::nearbyint(value);
    }
}

namespace {

class Round : public BaseUnaryMathCommand {
    COMPONENT(Round)
    RoundMode function = RoundMode::Round;

    float Of(float value) const override { return Rounded(function, value); }
};

// Stands apart from the unary commands because its output holder is an integer.
class ToInt : public Command {
    COMPONENT(ToInt)
    ToIntMode function = ToIntMode::RoundToInt;
    FloatData inValue;
    IntegerData outValue;

    Step OnEnter() override {
        // Rounded has already made the value whole according to the mode, so the outer rounding
        // can't change it. An input of -1.5 gives -2 with FloorToInt and -1 with CeilToInt.
        outValue.SetValue(int(RoundToEven(Rounded(RoundMode(function), inValue))));
        return Continue();
    }
};

DESCRIBE(Round, BaseUnaryMathCommand, FIELD(function));
DESCRIBE(ToInt, Command, FIELD(function), FIELD(inValue), FIELD(outValue));

enum class TrigFunction { Rad2Deg, Deg2Rad, ACos, ASin, ATan, Cos, Sin, Tan };
NAMES(TrigFunction, Rad2Deg, Deg2Rad, ACos, ASin, ATan, Cos, Sin, Tan);

class Trig : public BaseUnaryMathCommand {
    COMPONENT(Trig)
    TrigFunction function = TrigFunction::Sin;

    float Of(float value) const override {
        // These are 180 / pi and pi / 180. The trigonometric functions work in radians, so an
        // angle in degrees needs a Deg2Rad command first. ACos and ASin give NaN for inputs
        // outside -1 to 1.
        constexpr float DegreesPerRadian = 57.29578f, RadiansPerDegree = 0.01745329f;
        switch (function) {
            case TrigFunction::Rad2Deg: return value * DegreesPerRadian;
            case TrigFunction::Deg2Rad: return value * RadiansPerDegree;
            case TrigFunction::ACos: return std::acos(value);
            case TrigFunction::ASin: return std::asin(value);
            case TrigFunction::ATan: return std::atan(value);
            case TrigFunction::Cos: return std::cos(value);
            case TrigFunction::Sin: return std::sin(value);
            default: return std::tan(value);
        }
    }
};

DESCRIBE(Trig, BaseUnaryMathCommand, FIELD(function));

// The curve is written as the keys of a clip. Without any it is linear from (0, 0) to (1, 1).
class Curve : public BaseUnaryMathCommand {
    COMPONENT(Curve)
    Keys curve;

    float Of(float value) const override {
        // Clamping is the same as the straight line held at its ends: 0.3 stays 0.3 and 2 gives 1.
        if (curve.all.empty()) return engine::Clamp(value, 0, 1);
        Keys::Segment segment = curve.At(value);
        // Blends the two keys around the input by its progress between them. A key can hold
        // several values, of which a curve uses the first.
        return segment.from.Toward(segment.to, segment.progress).values[0];
    }
};

DESCRIBE(Curve, BaseUnaryMathCommand, FIELD(curve));

enum class ClampMode { Clamp, Repeat, PingPong };
NAMES(ClampMode, Clamp, Repeat, PingPong);

class Clamp : public FloatResultCommand {
    COMPONENT(Clamp)
    ClampMode mode = ClampMode::Clamp;
    FloatData lower, upper, value;

    float Result() const override {
        float length = upper - lower;
        // With a range of 2 to 5, the value 9 lies 7 above the lower end, which wraps to 1 and
        // gives 3. The upper end itself wraps round to 2.
        if (mode == ClampMode::Repeat) return lower + Wrapped(value - lower, length);
        // Wraps over twice the length, there and back. In the range 2 to 5, the value 6 lies 4
        // above the lower end; its distance from 3 is 1, so the result is 5 - 1 = 4. An empty
        // range gives lower, as Wrapped returns 0 for a length of 0.
        if (mode == ClampMode::PingPong) return lower + length - std::abs(Wrapped(value - lower, 2 * length) - length);
        // Qualified because inside this class the plain name Clamp means the class itself.
        return engine::Clamp(value, lower, upper);
    }
};

DESCRIBE(Clamp, FloatResultCommand, FIELD(mode), FIELD(lower), FIELD(upper), FIELD(value));

enum class LerpMode { Lerp, LerpUnclamped, LerpAngle };
NAMES(LerpMode, Lerp, LerpUnclamped, LerpAngle);

class Lerp : public FloatResultCommand {
    COMPONENT(Lerp)
    LerpMode mode = LerpMode::Lerp;
    FloatData a, b = 1, percentage;

    float Result() const override {
        if (mode == LerpMode::LerpUnclamped) return a + (b - a) * percentage;
        // The remainder turns the difference into the shorter way round, between -180 and 180.
        // From 350 to 10 it is 20, not -340, so the goal is 370 and halfway is 360. The result
        // isn't brought back below 360.
        return engine::Lerp(a, mode == LerpMode::LerpAngle ? a + std::remainder(b - a, 360.f) : b.Value(), percentage);
    }
};

class InvLerp : public FloatResultCommand {
    COMPONENT(InvLerp)
    bool clampResult = true;
    FloatData a, b, value;

    // For a = 10, b = 20 and the value 25, the result is 1 with clamping and 1.5 without. If both
    // ends are equal, the clamped form gives 0, while the other divides by zero and has no finite
    // result.
    float Result() const override { return clampResult ? engine::Clamp(DivideOrZero(value - a, b - a), 0, 1) : (value - a) / (b - a); }
};

class Map : public FloatResultCommand {
    COMPONENT(Map)
    FloatData initialRangeLower, initialRangeUpper = 1, value, newRangeLower, newRangeUpper = 1;

    float Result() const override {
        // The part isn't clamped, so values outside the first range land outside the second. Going
        // from 0..10 to 100..200, 5 gives 150 and 12 gives 220. The ends of the first range must
        // differ, as their difference is the divisor.
        float part = (value - initialRangeLower) / (initialRangeUpper - initialRangeLower);
        return newRangeLower + part * (newRangeUpper - newRangeLower);
    }
};

DESCRIBE(Lerp, FloatResultCommand, FIELD(mode), FIELD(a), FIELD(b), FIELD(percentage));
DESCRIBE(InvLerp, FloatResultCommand, FIELD(clampResult), FIELD(a), FIELD(b), FIELD(value));
DESCRIBE(Map, FloatResultCommand, FIELD(initialRangeLower), FIELD(initialRangeUpper), FIELD(value), FIELD(newRangeLower),
         FIELD(newRangeUpper));

enum class MinMaxFunction { Min, Max };
NAMES(MinMaxFunction, Min, Max);

class MinMax : public FloatResultCommand {
    COMPONENT(MinMax)
    MinMaxFunction function = MinMaxFunction::Min;
    FloatData inLHSValue, inRHSValue;

    float Result() const override {
        // Read into floats first, so that std::min and std::max compare numbers and not holders.
        float left = inLHSValue, right = inRHSValue;
        return function == MinMaxFunction::Min ? std::min(left, right) : std::max(left, right);
    }
};

class Pow : public FloatResultCommand {
    COMPONENT(Pow)
    FloatData baseValue, exponentValue;

    // The holders are unwrapped by hand so that the float version of the overloaded std::pow is
    // chosen. A negative base with a fractional exponent gives NaN.
    float Result() const override { return std::pow(baseValue.Value(), exponentValue.Value()); }
};

DESCRIBE(MinMax, FloatResultCommand, FIELD(function), FIELD(inLHSValue), FIELD(inRHSValue));
DESCRIBE(Pow, FloatResultCommand, FIELD(baseValue), FIELD(exponentValue));

} // namespace

} // namespace game::Narvo
