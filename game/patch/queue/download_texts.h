// The texts with which download bars and popups show their progress.
#pragma once
#include <string>

namespace game {

// Returns a line like "Downloading 3/10 (5.00MB/123MB)".
std::string DownloadStatusLine(const std::string& state, int files, int totalFiles, double bytes, double totalBytes);
// Returns "75.0MB/150MB" as rich text, with the first size in colour.
std::string DownloadedSizeText(double bytes, double totalBytes);
// Returns "50 %" for 0.5.
std::string DownloadPercentText(float fraction);

} // namespace game
