// Files. A reader never finds half a file, because a new one replaces the old one only when it is complete.
// The functions take values, so that OnWorker can run them.
#pragma once
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The message reads like "Option/Option_Config: No space left on device".
struct FileError : std::runtime_error {
    FileError(std::string_view path, int reason);

    // Returns whether the disk is full, or the user's share of it.
    bool IsForSpace() const;

    // The errno value.
    const int reason;
};

// Returns the file's bytes, or null if it is missing or cannot be read.
std::optional<std::string> ReadFile(std::string path);
// Writes the file atomically, creating its folder: after a full disk or a kill, it is the old file or the new one.
void WriteFile(std::string path, std::string content);
// Returns the file's length, or -1 if there is none.
long FileLength(std::string path);
// Returns the full paths of the folder's own files, then those of each subfolder. Symbolic links are left out.
std::vector<std::string> FilesBelow(std::string folder);
// Deletes a file, or a folder with everything in it. Of a symbolic link, only the link is deleted.
void DeleteAll(std::string path);
// Returns the free space in bytes on the folder's disk. The folder need not exist yet.
long FreeSpace(std::string folder);

// Returns the path of a file below this folder whose name comes from a table, a list or a server.
// Returns null if the name would lead anywhere else.
std::optional<std::string> JoinSafely(std::string_view folder, std::string_view name);

// A file that is open for reading at any offset, from any thread.
class OpenFile {
  public:
    explicit OpenFile(const std::string& path);
    OpenFile(const OpenFile&) = delete;
    ~OpenFile();

    // Returns whether the path exists and is a regular file.
    explicit operator bool() const { return length >= 0; }

    long Length() const { return length; }

    // Fills all of `bytes` from this offset. Returns false if the file is too short.
    bool Read(long start, std::string& bytes) const;

  private:
    int descriptor;
    long length = -1;
};

// Appends to a file piece by piece. If the program is killed, every piece that Add has written stays.
class GrowingFile {
  public:
    explicit GrowingFile(std::string path);
    GrowingFile(const GrowingFile&) = delete;
    ~GrowingFile();
    void Add(std::string_view piece);
    // Waits until the disk has every piece, so that they also survive a power failure.
    void Sync();

    long Length() const { return length; }

  private:
    std::string path;
    int descriptor;
    long length;
};

} // namespace engine
