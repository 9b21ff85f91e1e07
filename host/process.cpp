/*
 * Keeps the data folder private and in the hands of one running game, and lets a tour restart the
 * program within the same process.
 */
#include "host/process.h"
#include "engine/core/log.h"
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <unistd.h>

namespace host {

namespace fs = std::filesystem;

void MakePrivateFolder(const std::string& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    // An existing folder is narrowed to its owner too, but its parent folders are left as they
    // are.
    if (!error) fs::permissions(folder, fs::perms::owner_all, error);
    if (error) throw std::runtime_error("The game cannot use its folder " + folder + ": " + error.message());
}

DataFolderLock::DataFolderLock(const std::string& folder) {
    MakePrivateFolder(folder);
    // The file lies beside the folder, because --fresh deletes the folder.
    std::string path = fs::canonical(folder).string() + ".lock";
    // O_CLOEXEC closes the file when StartProgramAnew replaces the program, which frees the lock
    // for the new start.
    file = open(path.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, S_IRUSR | S_IWUSR);
    if (file >= 0 && flock(file, LOCK_EX | LOCK_NB) == 0) return;
    // Saves errno at once, before another call can change it.
    std::error_code error(errno, std::generic_category());
    if (error == std::errc::operation_would_block) {
        close(file);
        throw std::runtime_error("The game is already running.");
    }
    // Not every file system can lock. A game that starts without the lock is better than none.
    engine::Log(engine::LogLevel::Warning, "The data folder is not locked: " + error.message());
}

DataFolderLock::~DataFolderLock() { close(file); }

void StartProgramAnew(const Options& options, ResumePoint from) {
    std::vector<std::string> words = options.commandLine;
    // After a second restart the words hold --resume twice, and the later one wins.
    words.insert(words.end(), {"--resume", std::to_string(from.step) + "," + std::to_string(from.now)});
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    // Replacing the program would discard whatever the output streams still buffer.
    std::fflush(nullptr);
    execv("/proc/self/exe", arguments.data());
    throw std::runtime_error("the program cannot be started anew");
}

} // namespace host
