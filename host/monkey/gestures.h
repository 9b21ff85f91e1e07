// What the random player's fingers do. They never confirm the question that quits the game.
#pragma once
#include "host/monkey/targets.h"

namespace host::Gestures {

// Taps, holds, drags or types into the target, as it asks.
engine::Async<> Use(Target target);
// Taps any target several times in quick succession, or taps anywhere if there is none.
engine::Async<> TapRepeatedly();
engine::Async<> TapAnywhere();
engine::Async<> Drag();
engine::Async<> UseSeveralFingers();
engine::Async<> PressBack();
// Types awkward texts and editing keys, into an input field if there is one.
engine::Async<> Type();

} // namespace host::Gestures
