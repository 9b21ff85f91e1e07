// Files that nothing else can bring back, such as the player's own settings. Each has a copy beside it, with a checksum. It is read in the
// place of a file that is missing, or of which even one byte has changed. Whoever edits or deletes such a file by hand deletes its copy.
#pragma once
#include <optional>
#include <string>

namespace engine {

// Writes the copy, and then the file. Throws FileError.
void WriteWithBackup(std::string path, std::string content);
// Returns the content as it was last written, or null if there is neither a file nor a whole copy. If the copy is damaged too, the content
// is that of the file as it is.
std::optional<std::string> ReadWithBackup(std::string path);
// Returns whether there is a file or a copy. Neither is read.
bool ExistsWithBackup(const std::string& path);
// Deletes the file and its copy. Throws FileError.
void DeleteWithBackup(const std::string& path);

// The copy's path and content, for a writer that replaces several files together. The copy goes first.
std::string BackupPath(const std::string& path);
std::string BackupOf(const std::string& content);

} // namespace engine
