// The game's own small files, and the check for free storage.
#pragma once
#include "engine/data/files.h"
#include "engine/data/json.h"

namespace game {
using namespace engine;

// Reports a missing file with a message that the caller words.
class FileMissing : public FileError {
  public:
    explicit FileMissing(std::string text) : FileError("", ENOENT), text(std::move(text)) {}

    const char* what() const noexcept override { return text.c_str(); }

  private:
    std::string text;
};

struct FileHelpers {
    // Returns an empty text for a missing file.
    static std::string ReadFile(std::string path) { return engine::ReadFile(path).value_or(""); }

    static void WriteFile(std::string strData, std::string folder, std::string name) { engine::WriteFile(folder + "/" + name, strData); }

    // Returns an empty list for a missing file. Throws if the file holds no list of integers.
    static std::vector<long> ReadFileList(std::string path);
    static void WriteFileList(std::vector<long> list, std::string folder, std::string name);

    template <class T> static void StoreDataToFile(const T& data, std::string path) { engine::WriteFile(path, ToJson(data)); }

    // Returns nothing for a missing file.
    template <class T> static std::optional<T> LoadDataFromFile(std::string path) {
        std::optional<std::string> text = engine::ReadFile(path);
        if (!text) return {};
        return ParseFile(path, *text).As<T>();
    }

    // Throws FileError.
    static void CreatePathIfNotExist(std::string folder);

    static std::string CreatePathIfEmpty(std::string folder) {
        CreatePathIfNotExist(folder);
        return folder;
    }

    // It does nothing, because this platform makes no backups of game files.
    static void IOSSetNoBackupFlag(std::string) {}

    // Both throw FileError.
    static void FileCopy(std::string source, std::string destination, bool isOverwrite = true);
    // An existing file makes the copy fail.
    static void DirectoryCopy(std::string source, std::string destination, bool copySubDirs);

    // Returns whether more than this is free. The free megabytes are stored in freeMB unless that is null.
    static bool HasEnoughFreeSpace(double needMB, int* freeMB = nullptr);
    // Throws NotEnoughFreeSpaceException.
    static Async<> HasEnoughFreeSpaceAsObservable(double needMB);

  private:
    // Throws if the text is no JSON.
    static Json ParseFile(const std::string& path, std::string_view text);
};

} // namespace game
