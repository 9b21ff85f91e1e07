// What the player is told when a film or a voice cannot be played. It is logged, too.
#pragma once
#include "engine/core/async.h"
#include "engine/media/media_error.h"
#include <string>

namespace game {
using namespace engine;

enum class MediaKind : bool { Voice, Film };
// Defined in wiring/media.cpp.
// Shows an error message, and waits until it has closed, whatever closes it.
Async<> ShowMediaError(MediaError error, std::string file, MediaKind kind);

} // namespace game
