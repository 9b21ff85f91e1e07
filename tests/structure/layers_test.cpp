// Includes inside game/ go down the layers; docs/architecture.md has the diagram.
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <regex>

namespace {

// From the bottom up. A feature's source files may include any feature; its headers only those listed before it.
const std::vector<std::string> Layers = {"common", "sdk",       "data",     "app",         "media",     "ui",       "net",
                                         "player", "publisher", "settings", "tutorial",    "shared_ui", "patch",    "cards",
                                         "story",  "scenario",  "phone",    "agency",      "launcher",  "mainpage", "events",
                                         "quests", "gacha",     "shop",     "collections", "social",    "wiring"};

int RankOf(const std::string& folder) {
    auto found = std::ranges::find(Layers, folder);
    return found == Layers.end() ? -1 : int(found - Layers.begin());
}

bool IsFeature(int rank) { return rank >= RankOf("cards") && rank < RankOf("wiring"); }

void ExpectIncludesGoDown(const std::filesystem::path& file, int rank) {
    static const std::regex gameInclude(R"(#include "game/(\w+)/.*)");
    bool mayIncludeAnyFeature = IsFeature(rank) && file.extension() == ".cpp";
    std::ifstream lines(file);
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        std::smatch include;
        if (!line.starts_with('#') || !std::regex_match(line, include, gameInclude)) continue;
        int included = RankOf(include[1]);
        if (included <= rank || (mayIncludeAnyFeature && IsFeature(included))) continue;
        ADD_FAILURE_AT(file.c_str(), number) << Layers[rank] << "/ must not include " << Layers[included] << "/: " << line;
    }
}

TEST(Layers, IncludesGoDown) {
    for (const auto& folder : std::filesystem::directory_iterator("game")) {
        if (!folder.is_directory()) continue;
        int rank = RankOf(folder.path().filename());
        EXPECT_GE(rank, 0) << folder.path() << " is in no layer";
        if (rank < 0) continue;
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
            if (file.is_regular_file()) ExpectIncludesGoDown(file.path(), rank);
    }
}

} // namespace
