// A copy of the game's layouts, to be spoilt by a test.
#pragma once
#include "tests/temp_folder.h"

namespace game {

struct ContentCopy : TempFolder {
    ContentCopy() {
        for (auto& file : std::filesystem::recursive_directory_iterator("content")) {
            std::filesystem::path copy = std::filesystem::path(folder) / std::filesystem::relative(file, "content");
            if (file.path().extension() != ".xml") continue;
            std::filesystem::create_directories(copy.parent_path());
            std::filesystem::copy(file, copy);
        }
    }
};

} // namespace game
