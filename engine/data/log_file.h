// Logs on the device, which must not grow without end.
#pragma once
#include <string>

namespace engine {

// Appends a line. At a few megabytes the log begins anew, and its old file, which ends in ".old", replaces the one before.
// Throws FileError.
void AppendToLogFile(const std::string& path, const std::string& line);

} // namespace engine
