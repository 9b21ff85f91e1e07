// The title's two commands for the downloaded files. Each asks first, and restarts the game once it has deleted something.
#pragma once
#include "engine/core/async.h"

namespace game {

// Checks every downloaded file, and deletes the damaged ones for the next patch to fetch again.
engine::Async<> ValidateResources();

// Deletes all downloaded files.
engine::Async<> DeleteDownloadData();

} // namespace game
