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
    : std::runtime_error(std::string(path) + ": " + std::strerror(reason)), Reason(reason) {}

namespace {

// A file descriptor that closes itself.
struct Opened {
    Opened(const std::string& path, int how) : number(::open(path.c_str(), how | O_CLOEXEC, 0644)) {}

    Opened(const Opened&) = delete;

    ~Opened() {
        if (number >= 0) ::close(number);
    }

    const int number;
};

void MakeFolderOf(const std::string& path) {
    std::error_code error;
    fs::create_directories(fs::path(path).parent_path(), error);
    if (error) throw FileError(path, error.value());
}

void Put(int file, std::string_view content, const std::string& path) {
    while (!content.empty()) {
        ssize_t written = ::write(file, content.data(), content.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) throw FileError(path, errno);
        content.remove_prefix(written);
    }
}

// Whoever comes second waits here for the first, and finds that its file has got its real name meanwhile.
bool IsStillThere(int file, const std::string& path) {
    struct stat open, named;
    return !::fstat(file, &open) && !::stat(path.c_str(), &named) && open.st_ino == named.st_ino;
}

bool TryToReplace(const std::string& path, const std::string& content) {
    std::string beside = path + "~";
    Opened file(beside, O_WRONLY | O_CREAT);
    if (file.number < 0 || ::flock(file.number, LOCK_EX)) throw FileError(path, errno);
    if (!IsStillThere(file.number, beside)) return false;
    try {
        if (::ftruncate(file.number, 0)) throw FileError(path, errno);
        Put(file.number, content, path);
        if (::fsync(file.number) || ::rename(beside.c_str(), path.c_str())) throw FileError(path, errno);
    } catch (const FileError&) {
        ::unlink(beside.c_str());
        throw;
    }
    return true;
}

} // namespace

OpenFile::OpenFile(const std::string& path) : file(::open(path.c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC)) {
    struct stat status;
    if (!::fstat(file, &status) && S_ISREG(status.st_mode)) length = status.st_size;
}

OpenFile::~OpenFile() {
    if (file >= 0) ::close(file);
}

bool OpenFile::Read(long start, std::string& bytes) const {
    for (size_t got = 0; got < bytes.size();) {
        ssize_t more = ::pread(file, bytes.data() + got, bytes.size() - got, start + long(got));
        if (more == 0 || (more < 0 && errno != EINTR)) return false;
        if (more > 0) got += more;
    }
    return true;
}

std::optional<std::string> ReadFile(std::string path) {
    OpenFile file(path);
    if (!file) return {};
    std::string content(file.Length(), 0);
    if (!file.Read(0, content)) return {};
    return content;
}

void WriteFile(std::string path, std::string content) {
    MakeFolderOf(path);
    while (!TryToReplace(path, content)) {}
    Opened folder(fs::path(path).parent_path(), O_RDONLY | O_DIRECTORY);
    ::fsync(folder.number); // This writes the file's new name to the disk as well.
}

long FileLength(std::string path) {
    std::error_code error;
    auto length = fs::file_size(path, error);
    return error ? -1 : long(length);
}

std::vector<std::string> FilesBelow(std::string folder) {
    std::vector<std::string> files, folders;
    std::error_code error;
    for (fs::directory_iterator at(folder, error), end; at != end; at.increment(error)) {
        fs::file_type type = at->symlink_status(error).type();
        if (type == fs::file_type::regular) files.push_back(at->path());
        if (type == fs::file_type::directory) folders.push_back(at->path());
    }
    std::sort(files.begin(), files.end());
    std::sort(folders.begin(), folders.end());
    for (const std::string& inner : folders)
        for (std::string& file : FilesBelow(inner)) files.push_back(std::move(file));
    return files;
}

void DeleteAll(std::string path) {
    std::error_code error;
    fs::remove_all(path, error);
    if (error) throw FileError(path, error.value());
}

long FreeSpace(std::string folder) {
    std::error_code error;
    fs::path place = fs::absolute(folder);
    // The folder is created when it is first written to.
    while (!fs::exists(place, error) && place.has_relative_path()) place = place.parent_path();
    auto space = fs::space(place, error);
    if (error) throw FileError(folder, error.value());
    return long(space.available);
}

std::optional<std::string> JoinSafely(std::string_view folder, std::string_view name) {
    if (name.find_first_of(std::string_view("\\\0", 2)) != name.npos) return {};
    for (size_t start = 0, end; start <= name.size(); start = end + 1) {
        end = std::min(name.find('/', start), name.size());
        std::string_view part = name.substr(start, end - start);
        if (part.empty() || part == "." || part == "..") return {};
    }
    return std::string(folder) + "/" + std::string(name);
}

GrowingFile::GrowingFile(std::string p) : path(std::move(p)) {
    MakeFolderOf(path);
    file = ::open(path.c_str(), O_WRONLY | O_APPEND | O_CREAT | O_CLOEXEC, 0644);
    if (file < 0) throw FileError(path, errno);
    length = ::lseek(file, 0, SEEK_END);
}

GrowingFile::~GrowingFile() { ::close(file); }

void GrowingFile::Add(std::string_view piece) {
    Put(file, piece, path);
    length += long(piece.size());
}

} // namespace engine
