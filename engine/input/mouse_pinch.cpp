#include "engine/input/mouse_pinch.h"
#include "engine/input/input.h"

namespace engine {

// No real finger has these numbers.
constexpr int PointerFinger = 1000;
constexpr int MirrorFinger = 1001;
// The fingers begin close together, so that both land on a small object.
constexpr Vec2 CentreFromPress{-60, 0};

void MousePinch::Begin(Vec2 place) {
    if (centre) return;
    centre = place + CentreFromPress;
    Input::Down(PointerFinger, place);
    Input::Down(MirrorFinger, *centre * 2 - place);
}

void MousePinch::Move(Vec2 place) {
    if (!centre) return;
    Input::Move(PointerFinger, place);
    Input::Move(MirrorFinger, *centre * 2 - place);
}

void MousePinch::End() {
    if (!centre) return;
    centre.reset();
    Input::Cancel(PointerFinger);
    Input::Cancel(MirrorFinger);
}

} // namespace engine
