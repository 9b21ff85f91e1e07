// An empty folder of a test's own, which is deleted with all its files: struct Options : testing::Test, TempFolder
#pragma once
#include <cstdlib>
#include <filesystem>
#include <string>

struct TempFolder {
    TempFolder() = default;
    TempFolder(const TempFolder&) = delete;

    ~TempFolder() { std::filesystem::remove_all(folder); }

    const std::string folder = Create();

  private:
    static std::string Create() {
        std::string path = std::filesystem::temp_directory_path() / "test_XXXXXX";
        if (!mkdtemp(path.data())) throw std::runtime_error("no temporary folder can be made");
        return path;
    }
};
