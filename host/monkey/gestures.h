// What the random player's fingers do. They never confirm the question that quits the game.
#pragma once
#include "engine/core/stage.h"

namespace host::Gestures {

bool CanTapButton();
// Taps a button that a finger can reach, up to three times, or taps anywhere if there is none.
engine::Async<> TapButton();
engine::Async<> TapAnywhere();
engine::Async<> Drag();
engine::Async<> UseSeveralFingers();
engine::Async<> PressBack();
// Types awkward texts and editing keys, into an input field if there is one.
engine::Async<> Type();

} // namespace host::Gestures
