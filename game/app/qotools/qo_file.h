// Paths and small files.
#pragma once
#include "engine/data/files.h"

namespace game::QoTools {
using namespace engine;

struct QoFile {
    static std::string DataPath();
    static std::string ProjectPath(std::string_view subPath = "");
    static std::string GetFilePath(std::string filePathName); // none, here and below: ""
    static std::string GetFileName(std::string filePathName);
    static std::string GetFileExt(std::string_view filePathName);
    static std::string GetPureFileName(std::string filePathName);

    static bool IsFileExist(std::string filePathName) { return FileLength(filePathName) >= 0; }

    static void SaveStringToTextFile(std::string filePath, std::string_view textData); // with the mark of UTF-8
    static std::optional<std::string> LoadStringFromTextFile(std::string filePath);
    static std::vector<std::string> LoadStringListFromTextFile(std::string filePath);
    static void SaveStringToBinFile(std::string filePath, std::string_view textData); // its length, seven bits a byte, then the text
    static std::optional<std::string> LoadStringFromBinFile(std::string filePath); // a damaged one: none

    static void SaveBytesToBinFile(std::string filePath, std::string bytesData) { WriteFile(filePath, bytesData); }
};

} // namespace game::QoTools
