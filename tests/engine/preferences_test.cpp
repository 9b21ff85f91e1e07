// What a device remembers between two games.
#include "engine/data/preferences.h"
#include "engine/data/backup.h"
#include "engine/data/files.h"
#include "tests/temp_folder.h"
#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;

namespace {

// Runs one short game after another on the same folder, where a game lasts as long as its stage,
// and compares the values and the files that each leaves behind. The inner blocks matter, because
// the end of a stage is the end of a game.
struct Remembered : testing::Test, TempFolder {
    std::string file = folder + "/preferences";
};

TEST_F(Remembered, LastsFromOneGameToTheNext) {
    for (int game = 0; game < 2; ++game) {
        Stage stage({.data = folder});
        // The first round finds nothing and gets the fallbacks; the second finds what the first
        // has set. Nobody calls Save here, so the end of the stage must do it.
        EXPECT_EQ(Preferences::Int("volume", 50), game ? 7 : 50);
        EXPECT_EQ(Preferences::Float("rate", 1.5f), game ? 0.1f : 1.5f);
        EXPECT_EQ(Preferences::Text("P_1_MEMBER", "False"), game ? "True" : "False");
        EXPECT_FALSE(Preferences::Has("p_1_member"));
        EXPECT_FALSE(Preferences::Has("gone"));
        Preferences::Set("volume", 7);
        Preferences::Set("rate", 0.1f);
        Preferences::Set("P_1_MEMBER", "True");
        Preferences::Set("gone", 1);
        Preferences::Delete("gone");
    }
}

TEST_F(Remembered, IsDeletedFromTheFileToo) {
    WriteFile(file, R"({"a":1})");
    Stage stage({.data = folder});
    Preferences::DeleteAll();
    Preferences::Save();
    // The file stays, with an empty object in it.
    EXPECT_EQ(ReadFile(file), "{}");
}

TEST_F(Remembered, SavedAtOnceOnDemandAndNeverWithoutAFolder) {
    {
        Stage stage({.data = folder});
        Preferences::Set("a", 1);
        EXPECT_FALSE(ReadFile(file));
        Preferences::Save();
        EXPECT_EQ(ReadFile(file), R"({"a":1})");
        Preferences::Set("a", 2);
        Stage::Pause(true);
        EXPECT_EQ(ReadFile(file), R"({"a":2})") << "a pause saves, because the game may never come back";
    }
    {
        Stage stage({.data = folder});
        std::string damaged = *ReadFile(file);
        // The file is still valid JSON afterwards, so reading it alone would not reveal the
        // change; the 2 has to come from elsewhere.
        damaged.at(damaged.find('2')) = '3';
        WriteFile(file, damaged);
    }
    {
        Stage stage({.data = folder});
        EXPECT_EQ(Preferences::Int("a"), 2) << "one wrong byte loses nothing";
    }
    DeleteAll(file);
    {
        Stage stage({.data = folder});
        EXPECT_EQ(Preferences::Int("a"), 2) << "nor does a missing file";
    }
    // The closing brace is missing, and the backup is useless too, so nothing is left to restore
    // from.
    WriteFile(file, R"({"a":1)");
    WriteFile(BackupPath(file), "also damaged");
    {
        Stage stage({.data = folder});
        EXPECT_EQ(Preferences::Int("a", 3), 3) << "a damaged file counts as none";
        // The mark is in the file while the game still runs, before anything is set or saved.
        EXPECT_EQ(ReadFile(file), R"({"preferences_lost":1})") << "a kill does not hide the loss from the next game";
        Preferences::Set("b", 1);
    }
    EXPECT_EQ(ReadFile(file + ".damaged"), R"({"a":1)") << "it stays for repair";
    // Without a folder the values live only as long as the stage, and saving must do no harm.
    Stage stage;
    Preferences::Set("a", 1);
    Preferences::Save();
    EXPECT_EQ(Preferences::Int("a"), 1);
}

} // namespace
