// Finds what a finger can use on the screen now.
#pragma once
#include "engine/core/stage.h"

namespace host {

struct Target {
    // Reading is a run of taps that turns a story's lines.
    enum class Use { Tap, Hold, Drag, Type, Read };

    Use use = Use::Tap;
    // In canvas units. Nothing else covers the target there.
    engine::Vec2 position;
    // Tells targets apart by their use and their path. The rows of a list and numbered slots share one.
    std::string key;
};

// The button that confirms the question whether to quit the game is never among them.
std::vector<Target> ReachableTargets();
// Returns whether a tap at this position would quit the game.
bool QuitsGame(engine::Vec2 position);

} // namespace host
