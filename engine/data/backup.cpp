#include "engine/data/backup.h"
#include "engine/data/files.h"
#include "engine/data/hash.h"
#include <cstdio>

namespace engine {

std::string BackupPath(const std::string& path) { return path + ".backup"; }

std::string BackupOf(const std::string& content) { return Crc32(content) + "\n" + content; }

// Returns null for a missing or damaged copy.
static std::optional<std::string> ReadBackup(const std::string& path) {
    std::string copy = ReadFile(BackupPath(path)).value_or("");
    std::string content = copy.substr(copy.find('\n') + 1);
    if (copy != BackupOf(content)) return {};
    return content;
}

void WriteWithBackup(std::string path, std::string content) {
    WriteFile(BackupPath(path), BackupOf(content));
    WriteFile(path, content);
}

bool ExistsWithBackup(const std::string& path) { return FileLength(path) >= 0 || FileLength(BackupPath(path)) >= 0; }

void DeleteWithBackup(const std::string& path) {
    DeleteAll(BackupPath(path)); // Alone, it would bring the file back.
    DeleteAll(path);
}

std::optional<std::string> ReadWithBackup(std::string path) {
    std::optional<std::string> content = ReadFile(path);
    std::optional<std::string> backup = ReadBackup(path);
    if (!backup || backup == content) return content;
    // The server, which has no stage and so no Log, reads such files too.
    std::fprintf(stderr, "warning: %s is missing or damaged, and is read from its backup\n", path.c_str());
    return backup;
}

} // namespace engine
