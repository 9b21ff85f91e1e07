#include "game/app/helpers/file_helpers.h"
#include "engine/device/device.h"
#include "game/common/errors/download_exceptions.h"
#include <cerrno>
#include <filesystem>

namespace game {

Json FileHelpers::ParseFile(const std::string& path, std::string_view text) {
    std::string error;
    Json json = Json::Parse(text, &error);
    if (json.GetKind() == Json::Kind::None) throw std::runtime_error(path + ": " + error);
    return json;
}

std::vector<long> FileHelpers::ReadFileList(std::string path) {
    std::vector<long> list;
    if (std::optional<std::string> text = engine::ReadFile(path)) {
        Json json = ParseFile(path, *text);
        for (int i = 0; i < json.Size(); ++i) list.push_back(json[i].Int());
    }
    return list;
}

void FileHelpers::WriteFileList(std::vector<long> list, std::string folder, std::string name) {
    WriteFile(Json::List({list.begin(), list.end()}).Print(), folder, name);
}

void FileHelpers::CreatePathIfNotExist(std::string folder) { std::filesystem::create_directories(folder); }

void FileHelpers::FileCopy(std::string source, std::string destination, bool isOverwrite) {
    std::optional<std::string> content = engine::ReadFile(source);
    if (!content) throw FileMissing(source + " not found!");
    if (!isOverwrite && FileLength(destination) >= 0) throw FileError(destination, EEXIST);
    engine::WriteFile(destination, *content);
}

void FileHelpers::DirectoryCopy(std::string source, std::string destination, bool copySubDirs) {
    if (!std::filesystem::is_directory(source)) throw FileMissing("Source directory does not exist or could not be found: " + source);
    CreatePathIfNotExist(destination);
    for (const std::string& file : FilesBelow(source)) {
        std::string name = file.substr(source.size() + 1);
        if (copySubDirs || name.find('/') == name.npos) FileCopy(file, destination + "/" + name, false);
    }
}

bool FileHelpers::HasEnoughFreeSpace(double needMB) { return Device::Instance().FreeStorage() > needMB; }

Async<> FileHelpers::HasEnoughFreeSpaceAsObservable(double needMB) {
    if (!HasEnoughFreeSpace(needMB)) throw NotEnoughFreeSpaceException(needMB, Device::Instance().FreeStorage());
    co_return;
}

} // namespace game
