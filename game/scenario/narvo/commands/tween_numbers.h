// Stories store easing curves as numbers, in two numberings: that of the named tweens and that of the coded ones.
#pragma once
#include "engine/tween/tween.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

// 0 to 2 quadratic in, out, in-out; then cubic, quartic, quintic, sine, exponential, circular; 21 linear, 22 spring; then bounce, back,
// elastic; 32 punch. Any other number is linear.
Ease EaseOfNamedTween(int number);

// 1 linear; 2 to 4 quadratic out, in, in-out; then in, out, in-out of cubic, quartic, quintic, sine, exponential, circular, bounce, back,
// elastic; 32 spring, 33 shake, 34 punch. Any other number is linear.
Ease EaseOfCodedTween(int number);

enum NamedLoopType { NoLoop, NamedLoop, NamedPingPong };

enum CodedLoopType { Once = 35, CodedLoop, CodedPingPong };

constexpr int NamedInOutQuad = 2, CodedOutQuad = 2, CodedInOutQuad = 4;

} // namespace game::Narvo
