// A foreground download that the player may cancel, or resume after a failure.
#pragma once
#include "engine/core/async.h"
#include "game/patch/lists/download_data.h"

namespace game {

// Returns when the job has completed or the player has cancelled it. Throws UserCancelException when a retry is declined.
Async<> DownloadWithRetries(std::string title, std::string tag, DownloadList list);

} // namespace game
