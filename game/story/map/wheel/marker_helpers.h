// The way from a marker into its story, on all maps: the story's files, and the room for its title card.
#pragma once
#include "engine/core/async.h"
#include "game/common/types/main_stream_type.h"
#include <string>
#include <vector>

namespace game {
using namespace engine;

// Returns the download tags of a story: its chapter's, and the scene's name unless that is blank or "0".
std::vector<std::string> SceneTags(std::string chapterTag, const std::string& scene);

// Returns the title of the last row of the download table that has one of the tags, or an empty text.
std::string GetDownloadTitle(const std::vector<std::string>& tags);

// Returns true at once if the device has the tags' files. Otherwise it offers their download and returns false: the player taps again.
Async<bool> HasFilesOrDownload(std::vector<std::string> tags);

// Hides the header and the map, and lowers the music, behind a story's title card.
void MakeRoomForTitleCard(MAIN_STREAM_TYPE story);

} // namespace game
