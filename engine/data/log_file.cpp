#include "engine/data/log_file.h"
#include "engine/data/files.h"
#include <filesystem>

namespace engine {

void AppendToLogFile(const std::string& path, const std::string& line) {
    constexpr long MaxLength = 4 << 20;
    std::error_code error; // If the old file cannot be replaced, the log goes on.
    if (FileLength(path) >= MaxLength) std::filesystem::rename(path, path + ".old", error);
    GrowingFile(path).Add(line + "\n");
}

} // namespace engine
