#include "engine/data/backup.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/data/hash.h"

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

void DeleteWithBackup(const std::string& path) {
    DeleteAll(path);
    DeleteAll(BackupPath(path));
}

std::optional<std::string> ReadWithBackup(std::string path) {
    std::optional<std::string> content = ReadFile(path);
    if (!content) return {};
    std::optional<std::string> backup = ReadBackup(path);
    if (!backup || backup == content) return content;
    Log(LogLevel::Warning, path + " is damaged, and is read from its backup");
    return backup;
}

} // namespace engine
