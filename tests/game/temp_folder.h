// A folder of a test's own, which goes with it: struct Options : testing::Test, TempFolder
#pragma once
#include <filesystem>
#include <string>
#include <unistd.h>

namespace game {

struct TempFolder {
    TempFolder() { std::filesystem::create_directories(folder); }

    TempFolder(const TempFolder&) = delete;

    ~TempFolder() { std::filesystem::remove_all(folder); }

    const std::string folder = std::filesystem::temp_directory_path() / ("game_test_" + std::to_string(getpid()));
};

} // namespace game
