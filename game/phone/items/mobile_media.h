// Downloads the pictures, voices and videos of a phone event, which all share one tag.
#pragma once
#include "engine/core/async.h"
#include <string>

namespace game {
using namespace engine;

// Returns the download tag of an event's media.
std::string MobileDownloadTag(long gdid);

// Asks the player and downloads in the foreground, in place of a queued job. Returns whether the files have come.
// The player is told if the transfer fails.
Async<bool> DownloadMobileMedia(long gdid);

} // namespace game
