// The message that comes before a restart which the game cannot do without.
#pragma once
#include "engine/core/async.h"
#include <string>

namespace game {
using namespace engine;

class Popup;

// Restarts the game once this message has closed, whatever closes it: nothing else leads on.
Async<> RestartAfter(Ref<Popup> message);
// Shows the message first.
Async<> AlertAndRestart(std::string message);

} // namespace game
