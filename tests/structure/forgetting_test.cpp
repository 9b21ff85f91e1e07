// A restart must not hand one player's state to the next, so every manager of the game says what it forgets then.
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

namespace {

bool IsManager(const std::string& line) {
    bool isClass = line.find("class ") != line.npos || line.find("struct ") != line.npos;
    return isClass && (line.find(" Singleton<") != line.npos || line.find("::Singleton<") != line.npos);
}

TEST(Managers, SayWhatTheyForget) {
    for (const auto& file : std::filesystem::recursive_directory_iterator("game")) {
        std::string path = file.path();
        // The publisher's SDK ends its own sessions.
        if (!file.is_regular_file() || path.starts_with("game/sdk/") || path == "game/common/singleton.h") continue;
        std::ifstream lines(file.path());
        std::string line;
        for (int number = 1; std::getline(lines, line); ++number)
            if (IsManager(line) && line.find("Forgets::") == line.npos)
                ADD_FAILURE_AT(path.c_str(), number) << "say what this manager forgets (game/common/singleton.h): " << line;
    }
}

} // namespace
