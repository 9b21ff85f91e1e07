/*
 * Turns the curve numbers stored in stories into easing curves by looking them up in one table for
 * each numbering.
 */
#include "game/scenario/narvo/commands/tween_numbers.h"

namespace game::Narvo {

// clang-format off
Ease EaseOfNamedTween(int number) {
    using enum Ease;
    static constexpr Ease Curves[] = {
        InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint,
        InSine, OutSine, InOutSine, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, Linear, Spring,
        InBounce, OutBounce, InOutBounce, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, Punch};
    // The cast turns a negative number into a huge one, so a single comparison catches both ends
    // of the range.
    return size_t(number) < std::size(Curves) ? Curves[number] : Linear;
}

Ease EaseOfCodedTween(int number) {
    using enum Ease;
    // The position in the table is the stored number, so entries must not be moved. Slot 0 only
    // fills the gap before 1, and 33 and 34 share the punch curve.
    static constexpr Ease Curves[] = {
        Linear, Linear, OutQuad, InQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart,
        InQuint, OutQuint, InOutQuint, InSine, OutSine, InOutSine, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc,
        InBounce, OutBounce, InOutBounce, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, Spring, Punch, Punch};
    return size_t(number) < std::size(Curves) ? Curves[number] : Linear;
}

// clang-format on

} // namespace game::Narvo
