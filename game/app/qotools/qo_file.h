// Paths and small files. The program calls few of its functions.
#pragma once
#include "engine/data/files.h"

namespace game::QoTools {
using namespace engine;

struct QoFile {
    static std::string DataPath();
    static std::string ProjectPath(std::string_view subPath = "");
    // These four return an empty text if the path has no such part.
    static std::string GetFilePath(std::string filePathName);
    static std::string GetFileName(std::string filePathName);
    static std::string GetFileExt(std::string_view filePathName);
    static std::string GetPureFileName(std::string filePathName);

    static bool IsFileExist(std::string filePathName) { return FileLength(filePathName) >= 0; }

    // Writes UTF-8 with a byte-order mark.
    static void SaveStringToTextFile(std::string filePath, std::string_view textData);
    static std::optional<std::string> LoadStringFromTextFile(std::string filePath);
    static std::vector<std::string> LoadStringListFromTextFile(std::string filePath);
    // Writes the length as a variable-length integer, and then the text.
    static void SaveStringToBinFile(std::string filePath, std::string_view textData);
    // Returns nothing for a missing or damaged file.
    static std::optional<std::string> LoadStringFromBinFile(std::string filePath);

    static void SaveBytesToBinFile(std::string filePath, std::string bytesData) { WriteFile(filePath, bytesData); }
};

} // namespace game::QoTools
