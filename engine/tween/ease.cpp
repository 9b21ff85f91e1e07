/*
 * Computes easing curves as plain functions of a progress, without any state. Eased handles the
 * ends and the special curves itself, then finds the base curve and its form from the position of
 * the Ease value. ApplyForm mirrors the base curve for Out and joins two half-size copies for
 * InOut.
 */
#include "engine/tween/tween.h"
#include <cmath>

namespace engine {

namespace {
// Each curve is written once, in its In form. ApplyForm derives the other two.
enum class Form { In, Out, InOut };
} // namespace

static float Quad(float t) { return t * t; }

static float Cubic(float t) { return t * t * t; }

static float Quart(float t) { return t * t * t * t; }

static float Quint(float t) { return t * t * t * t * t; }

static float Sine(float t) { return 1 - std::cos(t * Pi / 2); }

// Without the test, the curve would start at 2 to the power of -10 instead of 0.
static float Expo(float t) { return t <= 0 ? 0 : std::exp2(10 * t - 10); }

static float Circ(float t) { return 1 - std::sqrt(1 - t * t); }

static float Back(float t) { return t * t * (2.70158f * t - 1.70158f); }

static float Elastic(float t) { return t <= 0 || t >= 1 ? t : -std::exp2(10 * t - 10) * std::sin((t * 10 - 10.75f) * 2 * Pi / 3); }

static float Bounce(float t) {
    float left = 1 - t, peak = 0; // The time from the middle of the current bounce, and that bounce's height.
    if (left < 1 / 2.75f) return 1 - 7.5625f * left * left;
    if (left < 2 / 2.75f) {
        left -= 1.5f / 2.75f;
        peak = 0.75f;
    } else if (left < 2.5f / 2.75f) {
        left -= 2.25f / 2.75f;
        peak = 0.9375f;
    } else {
        left -= 2.625f / 2.75f;
        peak = 0.984375f;
    }
    return 1 - (7.5625f * left * left + peak);
}

static float Spring(float t) { return 1 - Cubic(1 - t) * std::cos(2.5f * Pi * t); }

static float ApplyForm(float (*in)(float), Form form, float t) {
    if (form == Form::In) return in(t);
    if (form == Form::Out) return 1 - in(1 - t);
    // With Quad, 0.25 gives 0.25 / 2 = 0.125, and 0.75 gives 1 - 0.125 = 0.875.
    return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

NAMES(Ease, Linear, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint,
      InSine, OutSine, InOutSine, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack, InBounce, OutBounce,
      InOutBounce, InElastic, OutElastic, InOutElastic, Spring, Punch);

float Punched(float progress, int vibrations, float elasticity) {
    if (progress <= 0 || progress >= 1 || vibrations <= 0) return 0;
    // The added term makes the first peak exactly 1. With 10 vibrations it lies at 0.05, where the
    // factor is 0.95 + 0.05; the next swing, at 0.15, reaches -0.9 before the elasticity.
    float swing = std::sin(progress * float(vibrations) * Pi) * (1 - progress + 0.5f / float(vibrations));
    return swing < 0 ? swing * elasticity : swing;
}

float Eased(Ease ease, float progress) {
    // A punch ends at 0, so it must be handled before the line that returns 1 for a finished
    // progress.
    if (ease == Ease::Punch) return Punched(progress);
    if (progress <= 0) return 0;
    if (progress >= 1) return 1;
    static constexpr float (*Curves[])(float) = {Quad, Cubic, Quart, Quint, Sine, Expo, Circ, Back, Bounce, Elastic};
    if (ease == Ease::Linear) return progress;
    if (ease == Ease::Spring) return Spring(progress);
    // The Ease values from InQuad on must stay in threes, in the order of Curves and Form. OutBack
    // is 22 behind InQuad: 22 / 3 = 7 picks Back, and 22 % 3 = 1 picks Out.
    int index = int(ease) - int(Ease::InQuad);
    return ApplyForm(Curves[index / 3], Form(index % 3), progress);
}

} // namespace engine
