// A copy of the game's layouts, to be spoilt by a test.
#pragma once
#include <filesystem>
#include <string>
#include <unistd.h>

struct ContentCopy {
    ContentCopy() {
        for (auto& file : std::filesystem::recursive_directory_iterator("content")) {
            std::filesystem::path copy = folder / std::filesystem::relative(file, "content");
            if (file.path().extension() != ".xml") continue;
            std::filesystem::create_directories(copy.parent_path());
            std::filesystem::copy(file, copy);
        }
    }
    ContentCopy(const ContentCopy&) = delete;
    ~ContentCopy() { std::filesystem::remove_all(folder); }
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / ("content_copy_" + std::to_string(getpid()));
};
