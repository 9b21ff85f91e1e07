// What the markers and panels of all story maps have in common.
#pragma once
#include "game/app/core/callback.h"
#include "game/common/types/main_stream_type.h"
#include <string>
#include <vector>

namespace game {

// Returns the fill of a marker's gauge of stars or plays. Only the counts 1 to 3 fill it.
float GaugeFill(int count);

// Keeps a marker upright while its wheel turns.
void KeepUpright(Object& marker);

// Turns the decorations with a wheel that has moved by `delta` degrees, each more slowly than the one before.
void TurnDecorations(const std::vector<Ref<Object>>& decorations, float delta);

// Shows the effect for a finished chapter on the popup layer, and returns it. A tap destroys it and runs the callback.
Ref<Object> ShowChapterEndEffect(long chapterNumber, Callback onDismissed);

// Returns the download tags of a story: its chapter's, and the scene's name unless that is blank or "0".
std::vector<std::string> SceneTags(std::string chapterTag, const std::string& scene);

// Returns the title of the last row of the download table that has one of the tags, or an empty text.
std::string GetDownloadTitle(const std::vector<std::string>& tags);

// Returns true at once if the device has the tags' files. Otherwise it offers their download and returns false: the player taps again.
Async<bool> HasFilesOrDownload(std::vector<std::string> tags);

// Hides the header and the map, and lowers the music, behind a story's title card.
void MakeRoomForTitleCard(MAIN_STREAM_TYPE story);

} // namespace game
