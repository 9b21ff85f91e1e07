// Deletes downloaded files. Both functions are made for a worker thread, never leave the folder, and throw FileError.
#pragma once
#include <string>
#include <vector>

namespace game {

// Deletes the version file and these files, so that the next patch compares everything again and fetches them.
// Paths that lead out of the folder, or through a link, are skipped: they come from lists that anybody may have edited.
void DeleteDownloadedFiles(std::string folder, std::vector<std::string> paths);

// Deletes the folder with everything in it. Of a link, only the link is deleted.
void DeleteDownloadFolder(std::string folder);

} // namespace game
