#include "engine/input/mouse_pinch.h"
#include "engine/input/input.h"

namespace engine {

// No real finger has these ids.
constexpr int PointerFinger = 1000;
constexpr int MirrorFinger = 1001;
// The point about which the second finger mirrors the pointer. It is near the press, so that both fingers land on a small object.
constexpr Vec2 CentreFromPress{-60, 0};

void MousePinch::Begin(Vec2 position) {
    if (centre) return;
    centre = position + CentreFromPress;
    Input::Down(PointerFinger, position);
    Input::Down(MirrorFinger, *centre * 2 - position);
}

void MousePinch::Move(Vec2 position) {
    if (!centre) return;
    Input::Move(PointerFinger, position);
    Input::Move(MirrorFinger, *centre * 2 - position);
}

void MousePinch::End() {
    if (!centre) return;
    centre.reset();
    Input::Cancel(PointerFinger);
    Input::Cancel(MirrorFinger);
}

} // namespace engine
