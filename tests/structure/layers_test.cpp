// Includes inside engine/ and game/ go down the layers; docs/architecture.md has both diagrams.
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <regex>

namespace {

// The folders of a module, from the bottom up.
struct Layers {
    // Serves both as the folder to search, from the project's root, and as the first part of the
    // include paths.
    std::string module;
    // The position is the rank, so moving a name changes what its files may include.
    std::vector<std::string> folders;
    // The source files of a feature may include any feature. Its headers may include only those listed before it.
    std::vector<std::string> features = {};

    int RankOf(const std::string& folder) const {
        // A folder that is not listed gets -1, which IncludesGoDown reports for each folder it
        // finds.
        auto found = std::ranges::find(folders, folder);
        return found == folders.end() ? -1 : int(found - folders.begin());
    }

    bool IsFeature(const std::string& folder) const { return std::ranges::count(features, folder) > 0; }

    // Includes may go down or stay in the folder. Features get one exception: cards stands before
    // story, so a .cpp file in cards may include story, but a header may not. The exception needs
    // a feature on both sides, so shared_ui cannot reach up to cards.
    bool MayInclude(const std::filesystem::path& file, const std::string& folder, const std::string& included) const {
        bool isBetweenFeatures = IsFeature(folder) && IsFeature(included);
        return RankOf(included) <= RankOf(folder) || (isBetweenFeatures && file.extension() == ".cpp");
    }
};

const Layers Engine = {.module = "engine",
                       .folders = {"core", "data", "net", "render", "text", "physics", "script", "tween", "input", "scene", "ui", "anim",
                                   "media", "device", "stage"}};

// The last folder, wiring, is no feature: it may include all the others, and none of them may
// include it.
const Layers Game = {.module = "game",
                     .folders = {"common",   "sdk",      "data",      "app",    "media", "ui",    "net",         "player", "publisher",
                                 "settings", "tutorial", "shared_ui", "patch",  "cards", "story", "scenario",    "phone",  "agency",
                                 "launcher", "mainpage", "events",    "quests", "gacha", "shop",  "collections", "social", "wiring"},
                     .features = {"cards", "story", "scenario", "phone", "agency", "launcher", "mainpage", "events", "quests", "gacha",
                                  "shop", "collections", "social"}};

void ExpectIncludesGoDown(const Layers& layers, const std::filesystem::path& file, const std::string& folder) {
    // Captures the folder after the module's name. Includes of another module do not match, so
    // what game/ takes from engine/ is not judged here.
    std::regex ownInclude("#include \"" + layers.module + R"(/(\w+)/.*)");
    std::ifstream lines(file);
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        std::smatch include;
        // Looking for the # first spares most lines the slower regular expression.
        if (!line.starts_with('#') || !std::regex_match(line, include, ownInclude)) continue;
        if (layers.MayInclude(file, folder, include[1])) continue;
        ADD_FAILURE_AT(file.c_str(), number) << folder << "/ must not include " << include[1] << "/: " << line;
    }
}

TEST(Layers, IncludesGoDown) {
    for (const Layers& layers : {Engine, Game})
        for (const auto& folder : std::filesystem::directory_iterator(layers.module)) {
            if (!folder.is_directory()) continue;
            std::string name = folder.path().filename();
            // A new folder fails here until it is given a place in the list.
            EXPECT_GE(layers.RankOf(name), 0) << folder.path() << " is in no layer";
            // Files in deeper folders count for the top one: game/ui/a/b.cpp has the rank of ui.
            for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
                if (file.is_regular_file()) ExpectIncludesGoDown(layers, file.path(), name);
        }
}

} // namespace
