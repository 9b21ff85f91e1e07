/*
 * Reads and writes whole small files, copies files and folders, and compares free storage with a
 * need. Failures are thrown, except that a missing list file reads as an empty list. DirectoryCopy
 * calls itself for subfolders and leaves each file to FileCopy, so an error ends the whole copy at
 * that point.
 */
#include "game/app/helpers/file_helpers.h"
#include "engine/device/device.h"
#include "game/common/errors/download_exceptions.h"
#include <cerrno>
#include <filesystem>

namespace game {

Json FileHelpers::ParseFile(const std::string& path, std::string_view text) {
    std::string error;
    Json json = Json::Parse(text, &error);
    // Kind None marks a failed parse. The path goes into the message because the parser sees only
    // the text.
    if (json.GetKind() == Json::Kind::None) throw std::runtime_error(path + ": " + error);
    return json;
}

std::vector<long> FileHelpers::ReadFileList(std::string path) {
    std::optional<std::string> text = engine::ReadFile(path);
    if (!text) return {};
    Json json = ParseFile(path, *text);
    if (json.GetKind() != Json::Kind::List) throw std::runtime_error(path + ": no list");
    std::vector<long> list;
    for (int i = 0; i < json.Size(); ++i) {
        // One wrong element rejects the whole file: [1, 2.5] throws and does not return the 1.
        if (json[i].GetKind() != Json::Kind::Int) throw std::runtime_error(path + ": " + json[i].Print() + " is no integer");
        list.push_back(json[i].Int());
    }
    return list;
}

void FileHelpers::WriteFileList(std::vector<long> list, std::string folder, std::string name) {
    WriteFile(Json::List({list.begin(), list.end()}).Print(), folder, name);
}

void FileHelpers::CreatePathIfNotExist(std::string folder) {
    std::error_code error;
    // Missing parents are made too, and a folder that exists already is no error.
    std::filesystem::create_directories(folder, error);
    if (error) throw FileError(folder, error.value());
}

void FileHelpers::FileCopy(std::string source, std::string destination, bool isOverwrite) {
    std::optional<std::string> content = engine::ReadFile(source);
    if (!content) throw FileMissing(source + " not found!");
    // A negative length means that there is no such file. An empty file has length 0 and so counts
    // as existing.
    if (!isOverwrite && FileLength(destination) >= 0) throw FileError(destination, EEXIST);
    engine::WriteFile(destination, *content);
}

void FileHelpers::DirectoryCopy(std::string source, std::string destination, bool copySubDirs) {
    if (!std::filesystem::is_directory(source)) throw FileMissing("Source directory does not exist or could not be found: " + source);
    // The list is taken first, because the destination may lie inside the source.
    std::vector<std::filesystem::directory_entry> entries(std::filesystem::directory_iterator(source), {});
    CreatePathIfNotExist(destination);
    for (const auto& entry : entries) {
        std::string copy = destination / entry.path().filename();
        // Links to files and to folders are both skipped.
        if (entry.is_symlink()) continue;
        // Overwriting is off, so an existing file throws here, and what was copied before it stays
        // in the destination.
        if (!entry.is_directory()) FileCopy(entry.path(), copy, false);
        else if (copySubDirs) DirectoryCopy(entry.path(), copy, true);
    }
}

bool FileHelpers::HasEnoughFreeSpace(double needMB, int* freeMB) {
    int free = Device::Instance().FreeStorage();
    // Stored before the comparison, so the caller can report the amount when the space is too
    // small. Exactly needMB free is not enough.
    if (freeMB) *freeMB = free;
    return free > needMB;
}

Async<> FileHelpers::HasEnoughFreeSpaceAsObservable(double needMB) {
    int freeMB = 0;
    // The co_return makes this a coroutine, so the exception travels through the Async and is not
    // thrown straight from the call.
    if (!HasEnoughFreeSpace(needMB, &freeMB)) throw NotEnoughFreeSpaceException(needMB, freeMB);
    co_return;
}

} // namespace game
