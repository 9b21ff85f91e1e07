// Files. Whoever reads finds a whole file or none: what is written takes its place only when it is complete.
// All take values, so that a worker can run them.
#pragma once
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct FileError : std::runtime_error { // "Option/Option_Config: No space left on device"
    FileError(std::string_view path, int reason);
    const int Reason; // an errno
};

std::optional<std::string> ReadFile(std::string path); // text or bytes; what cannot be read counts as missing
void WriteFile(std::string path, std::string content); // makes its folder. Survives a full disk and a kill: the old file, or the new one
long FileLength(std::string path); // none: -1
std::vector<std::string> FilesBelow(std::string folder); // whole paths; its own files first, then those of each folder in it. No links
void DeleteAll(std::string path); // a file, or a folder with all that is in it; of a link, the link alone
long FreeSpace(std::string folder); // in bytes

// A name from a table, a list or a server as a path below this folder. None, if it leads anywhere else.
std::optional<std::string> JoinSafely(std::string_view folder, std::string_view name);

class OpenFile { // to read from at any place, and from any thread
  public:
    explicit OpenFile(const std::string& path);
    OpenFile(const OpenFile&) = delete;
    ~OpenFile();

    explicit operator bool() const { return length >= 0; } // there, and a file

    long Length() const { return length; }

    bool Read(long start, std::string& bytes) const; // as many as this has; false: they are not all there

  private:
    int file;
    long length = -1;
};

class GrowingFile { // appends piece by piece; a kill loses none that was added
  public:
    explicit GrowingFile(std::string path);
    GrowingFile(const GrowingFile&) = delete;
    ~GrowingFile();
    void Add(std::string_view piece);

    long Length() const { return length; }

  private:
    std::string path;
    int file;
    long length;
};

} // namespace engine
