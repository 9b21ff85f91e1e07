// The game's own small files, and the room that larger ones need.
#pragma once
#include "engine/data/files.h"
#include "engine/data/json.h"

namespace game {
using namespace engine;

class FileMissing : public FileError { // says so in the words of whoever looked for it
  public:
    explicit FileMissing(std::string text) : FileError("", ENOENT), text(std::move(text)) {}

    const char* what() const noexcept override { return text.c_str(); }

  private:
    std::string text;
};

struct FileHelpers {
    static std::string ReadFile(std::string path) { return engine::ReadFile(path).value_or(""); } // none: ""

    static void WriteFile(std::string strData, std::string folder, std::string name) { engine::WriteFile(folder + "/" + name, strData); }

    static std::vector<long> ReadFileList(std::string path); // none: empty; throws what is no list
    static void WriteFileList(std::vector<long> list, std::string folder, std::string name);

    template <class T> static void StoreDataToFile(const T& data, std::string path) { engine::WriteFile(path, ToJson(data)); }

    template <class T> static std::optional<T> LoadDataFromFile(std::string path) { // none: there is no such file
        std::optional<std::string> text = engine::ReadFile(path);
        if (!text) return {};
        return ParseFile(path, *text).As<T>();
    }

    static void CreatePathIfNotExist(std::string folder);

    static std::string CreatePathIfEmpty(std::string folder) {
        CreatePathIfNotExist(folder);
        return folder;
    }

    static void IOSSetNoBackupFlag(std::string) {} // this system copies no game's files to anywhere

    static void FileCopy(std::string source, std::string destination, bool isOverwrite = true); // these throw FileError
    static void DirectoryCopy(std::string source, std::string destination, bool copySubDirs); // replaces no file

    static bool HasEnoughFreeSpace(double needMB);
    static Async<> HasEnoughFreeSpaceAsObservable(double needMB); // throws NotEnoughFreeSpaceException

  private:
    static Json ParseFile(const std::string& path, std::string_view text); // throws what is no JSON
};

} // namespace game
