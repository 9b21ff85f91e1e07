/*
 * Reads, replaces, lists and deletes files with POSIX calls and std::filesystem. WriteFile fills a
 * temporary file beside the target, syncs it and renames it over the target, so that a reader
 * finds either the old content or the new. A lock on the temporary file makes writers of the same
 * path take turns. ReadFile answers a failure with null, whereas writing and deleting throw
 * FileError. GrowingFile appends in place instead, and leaves it to its caller when to sync.
 */
#include "engine/data/files.h"
#include <algorithm>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

namespace fs = std::filesystem;

FileError::FileError(std::string_view path, int reason)
    : std::runtime_error(std::string(path) + ": " + std::strerror(reason)), reason(reason) {}

bool FileError::IsForSpace() const { return reason == ENOSPC || reason == EDQUOT; }

namespace {

// A file descriptor that closes itself. Its number is negative if the file could not be opened.
struct FileDescriptor {
    FileDescriptor(const std::string& path, int flags) : number(::open(path.c_str(), flags | O_CLOEXEC, 0644)) {}

    FileDescriptor(const FileDescriptor&) = delete;

    ~FileDescriptor() {
        if (number >= 0) ::close(number);
    }

    const int number;
};

} // namespace

// A name without a folder is a file in the current one.
static fs::path FolderOf(const std::string& path) { return fs::absolute(path).parent_path(); }

// Takes an error code, so that callers meet a FileError rather than a filesystem exception.
static void MakeFolderOf(const std::string& path) {
    std::error_code error;
    fs::create_directories(FolderOf(path), error);
    if (error) throw FileError(path, error.value());
}

static void WriteAll(int descriptor, std::string_view content, const std::string& path) {
    // One write may take only part of the content, so the loop goes on with the rest. A call
    // interrupted by a signal is repeated.
    while (!content.empty()) {
        ssize_t written = ::write(descriptor, content.data(), content.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) throw FileError(path, errno);
        content.remove_prefix(written);
    }
}

// Compares the open file's inode with the one that the path names now. A path that no longer
// exists counts as different.
static bool IsStillAt(int descriptor, const std::string& path) {
    struct stat opened, named;
    return !::fstat(descriptor, &opened) && !::stat(path.c_str(), &named) && opened.st_ino == named.st_ino;
}

// Returns false if another writer has renamed the temporary file while this one waited for its lock.
static bool TryToReplace(const std::string& path, const std::string& content) {
    // Stays in the target's folder, since rename cannot cross file systems.
    std::string temporary = path + "~";
    // There is no O_TRUNC here: the lock is not held yet, and truncating would empty a file that
    // another writer is filling.
    FileDescriptor file(temporary, O_WRONLY | O_CREAT);
    if (file.number < 0 || ::flock(file.number, LOCK_EX)) throw FileError(path, errno);
    // The locked file may by now be the finished target, which must not be overwritten in place.
    // WriteFile then tries again with a new temporary file.
    if (!IsStillAt(file.number, temporary)) return false;
    try {
        // An interrupted write may have left a longer temporary file, whose tail would otherwise
        // survive.
        if (::ftruncate(file.number, 0)) throw FileError(path, errno);
        WriteAll(file.number, content, path);
        // The content must reach the disk before the rename, or a crash could leave the path with
        // an incomplete file.
        if (::fsync(file.number) || ::rename(temporary.c_str(), path.c_str())) throw FileError(path, errno);
    } catch (const FileError&) {
        ::unlink(temporary.c_str());
        throw;
    }
    return true;
}

// O_NONBLOCK keeps open from waiting if the path is a named pipe.
OpenFile::OpenFile(const std::string& path) : descriptor(::open(path.c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC)) {
    struct stat status;
    // If open failed, fstat fails too, so the descriptor needs no check of its own. Folders and
    // pipes get no length here.
    if (!::fstat(descriptor, &status) && S_ISREG(status.st_mode)) length = status.st_size;
}

OpenFile::~OpenFile() {
    if (descriptor >= 0) ::close(descriptor);
}

// Succeeds only if the whole buffer is filled. Reading 10 bytes from position 95 of a 100-byte
// file gets 5, then 0, and returns false.
bool OpenFile::Read(long start, std::string& bytes) const {
    size_t total = 0;
    while (total < bytes.size()) {
        ssize_t count = ::pread(descriptor, bytes.data() + total, bytes.size() - total, start + long(total));
        if (count == 0 || (count < 0 && errno != EINTR)) return false;
        if (count > 0) total += count;
    }
    return true;
}

std::optional<std::string> ReadFile(std::string path) {
    OpenFile file(path);
    if (!file) return {};
    // The length dates from the opening: a file that has shrunk since then gives null.
    std::string content(file.Length(), 0);
    if (!file.Read(0, content)) return {};
    return content;
}

void WriteFile(std::string path, std::string content) {
    MakeFolderOf(path);
    while (!TryToReplace(path, content)) {}
    FileDescriptor folder(FolderOf(path), O_RDONLY | O_DIRECTORY);
    ::fsync(folder.number); // The file's new name belongs to its folder, which has to reach the disk as well.
}

long FileLength(std::string path) {
    std::error_code error;
    auto length = fs::file_size(path, error);
    // A missing file gives -1, which keeps it apart from an empty one with 0.
    return error ? -1 : long(length);
}

std::vector<std::string> FilesBelow(std::string folder) {
    std::vector<std::string> files, folders;
    std::error_code error;
    for (fs::directory_iterator entry(folder, error), end; entry != end; entry.increment(error)) {
        // Does not follow symbolic links, so they are neither listed nor entered, and a link to a
        // parent folder cannot cause an endless descent.
        fs::file_type type = entry->symlink_status(error).type();
        if (type == fs::file_type::regular) files.push_back(entry->path());
        if (type == fs::file_type::directory) folders.push_back(entry->path());
    }
    // Directories are read in no particular order. Sorting makes the result repeatable: a folder's
    // own files first, then those of each inner folder, so "b" precedes "a/c".
    std::sort(files.begin(), files.end());
    std::sort(folders.begin(), folders.end());
    for (const std::string& inner : folders)
        for (std::string& file : FilesBelow(inner)) files.push_back(std::move(file));
    return files;
}

// A path that does not exist is no error, so deleting twice does no harm.
void DeleteAll(std::string path) {
    std::error_code error;
    fs::remove_all(path, error);
    if (error) throw FileError(path, error.value());
}

long FreeSpace(std::string folder) {
    std::error_code error;
    // Made absolute so that the climb to an existing parent can go up to the root, where it ends.
    fs::path existing = fs::absolute(folder);
    // The folder is created when it is first written to.
    while (!fs::exists(existing, error) && existing.has_relative_path()) existing = existing.parent_path();
    auto space = fs::space(existing, error);
    if (error) throw FileError(folder, error.value());
    return long(space.available);
}

std::optional<std::string> JoinSafely(std::string_view folder, std::string_view name) {
    // The explicit length keeps the zero, at which a plain literal would end.
    constexpr std::string_view BackslashAndZero("\\\0", 2);
    if (name.find_first_of(BackslashAndZero) != name.npos) return {};
    size_t start = 0;
    // With <=, an empty last part is examined too: "a/" reaches start 2, finds nothing there and
    // is refused, as are "", "/a" and "a//b".
    while (start <= name.size()) {
        size_t end = std::min(name.find('/', start), name.size());
        std::string_view part = name.substr(start, end - start);
        if (part.empty() || part == "." || part == "..") return {};
        start = end + 1;
    }
    return std::string(folder) + "/" + std::string(name);
}

GrowingFile::GrowingFile(std::string newPath) : path(std::move(newPath)) {
    MakeFolderOf(path);
    descriptor = ::open(path.c_str(), O_WRONLY | O_APPEND | O_CREAT | O_CLOEXEC, 0644);
    if (descriptor < 0) throw FileError(path, errno);
    // The file may already hold data from earlier, which counts towards the length.
    length = ::lseek(descriptor, 0, SEEK_END);
}

GrowingFile::~GrowingFile() { ::close(descriptor); }

void GrowingFile::Add(std::string_view piece) {
    WriteAll(descriptor, piece, path);
    length += long(piece.size());
}

// Add only hands its bytes to the system; this waits until they are on the disk.
void GrowingFile::Sync() {
    if (::fsync(descriptor)) throw FileError(path, errno);
}

} // namespace engine
