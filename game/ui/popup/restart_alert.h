// The message that comes before a restart which the game cannot do without.
#pragma once
#include "engine/core/async.h"
#include <string>

namespace game {

// Shows the message, and restarts the game whatever closes it.
engine::Async<> AlertAndRestart(std::string message);

} // namespace game
