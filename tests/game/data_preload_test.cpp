// All tables, read as the game reads them before it begins. The content is the game's own, made before the tests run.
#include "engine/text/texts.h"
#include "game/common/errors/common_client_exception.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/hash_tag_data_manager.h"
#include "game/data/tables/internal_data_manager.h"
#include "game/sdk/session/configuration.h"
#include "tests/game/data_table_bytes.h"
#include "tests/temp_folder.h"
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <thread>

namespace game {
namespace {

namespace fs = std::filesystem;

// Loads the built tables from a temporary copy, frame by frame, and checks what the managers then
// give out. A test asks for a load in a coroutine owned by a Host, steps the stage until a flag or
// count says that it has ended, and then asks the managers. These are reached statically, so a
// second load within a test meets what the first one left. Tests of missing or broken tables
// change the copied folder only, and the hashtag test at the end sets its table from memory.
struct Preload : testing::Test, TempFolder {
    Preload() {
        fs::create_directories(tables);
        // The path is relative, so the tests must start in the directory that holds build, or the
        // iterator throws. Tables lose their ending here: hashtag.bytes becomes hashtag.
        for (const auto& file : fs::directory_iterator("build/content/cdn/gd"))
            if (file.path().extension() == ".bytes") fs::copy_file(file.path(), tables / file.path().stem());
    }

    // Sets the choice alone. The texts follow once a load has run.
    void Speak(CorvaneS::Language language) { CorvaneS::Configuration::SetLanguage(language); }

    void Write(const char* table, const std::string& bytes) { std::ofstream(tables / table) << bytes; }

    // An empty result means success. Only a CommonClientException becomes a text; after any other
    // one, ended would stay false.
    std::string Run() { // what went wrong

        struct Patch : Host {
            bool ended = false;
            std::string error;

            Async<> Load() {
                try {
                    co_await CDataManager::RxPrealoadByThread();
                } catch (const CommonClientException& failure) {
                    error = failure.what();
                }
                // Stands behind the catch, so that a failed load ends the waiting as well.
                ended = true;
            }
        } patch;

        patch.RunWhileAlive(patch.Load());
        StepUntil([&patch] { return patch.ended; });
        return patch.ended ? patch.error : "it never ends";
    }

    // Gives up silently after 10,000 frames, so callers must check their condition again. While
    // background work runs, the stage steps by no time, and a slow disk uses up none of these
    // frames.
    template <class F> void StepUntil(F holds) {
        for (int frame = 0; frame < 10'000 && !holds(); ++frame) {
            while (Stage::IsBusy()) {
                stage.Step(0);
                std::this_thread::yield();
            }
            stage.Step();
        }
    }

    // Initialized after the TempFolder base and before the constructor's body, which copies files
    // into it.
    const fs::path tables = folder + "/Download/gd";
    Stage stage{{.content = "build/content/builtin", .data = folder}};
};

TEST_F(Preload, BringsTheTextsOfThePlayersLanguage) {
    CResourceManager::Prepare();

    struct Case {
        CorvaneS::Language language;
        const char *close, *card, *fans;
    };

    for (const Case& c : {Case{CorvaneS::Language::Korean, "닫기", "벡소의 하루", "1,234,567"},
                          {CorvaneS::Language::English, "Close", "Bexo's day", "1,234,567"},
                          {CorvaneS::Language::Japanese, "閉じる", "ベグゾの一日", "1,234,567"}}) {
        Speak(c.language);
        CInternalDataManager::RxPreload(); // The launcher shows its texts first.
        EXPECT_EQ(GetString("common_close"), c.close);
        // An unknown key comes back as it is. From the second language on, this also shows that
        // the launcher's texts replace those of the full load before.
        EXPECT_EQ(GetString("Card_Bexo_Day"), "Card_Bexo_Day");
        ASSERT_EQ(Run(), "");
        EXPECT_TRUE(CDataManager::IsLoadedStringTable());
        EXPECT_EQ(GetString(" CARD_Bexo_Day "), c.card);
        EXPECT_EQ(GetString("Common_Close"), c.close);
        EXPECT_EQ(Stage::Get<Texts>().Find("Card_Bexo_Day"), c.card);
        // The format is no key and serves as it stands. The first value is a key and turns into
        // its text, the number gets its commas: "Bexo's day: 1,234,567".
        EXPECT_EQ(GetStringFormat("{0}: {1}", "Card_Bexo_Day", 1234567), std::string(c.card) + ": " + c.fans);
    }
    EXPECT_EQ(CResourceManager::GetStringByLang("card_bexo_day", STRING_LANG::JP), "ベグゾの一日");
    // Japanese was loaded last, and another language's column reads as empty, not as the key.
    EXPECT_EQ(CResourceManager::GetStringByLang("card_bexo_day", STRING_LANG::EN), "");
    Speak(CorvaneS::Language::English); // The language is chosen, but not loaded yet.
    CResourceManager::SetCurrentLang();
    EXPECT_EQ(GetString("Common_Close"), "Common_Close");
}

TEST_F(Preload, ReadsEveryTableAndKeepsItUnderItsName) {
    ASSERT_EQ(Run(), "");
    // Table names are case-sensitive, unlike text keys: ResourceData is found, resourcedata is
    // not.
    EXPECT_TRUE(CDataManager::GetTable("ResourceData"));
    EXPECT_TRUE(CDataManager::GetTable("archive_channel"));
    EXPECT_FALSE(CDataManager::GetTable("resourcedata"));
    EXPECT_FALSE(CDataManager::GetTable("Hidden_Event"));
    // This number comes from the built content and changes with group 4 of the hashtag table.
    EXPECT_EQ(HashTagDataManager::GetSetID_ListByGroupID(4).size(), 7u);

    EXPECT_EQ(CResourceManager::GetRourceData(110000034)->ResourceFullPathWithExtension(), "rewards/heart_bexo.png");
    EXPECT_EQ(CResourceManager::GetRourceData(310001001)->ResourceFullPath(), "cards/bexo/normal/bexo_day/bexo_day");
    EXPECT_EQ(CResourceManager::GetRourceData("rewards/heart_bexo.png")->Index, 110000034);
    EXPECT_FALSE(CResourceManager::GetRourceData(1));
    // Must be fetched before the second load, to hold a row of the earlier one.
    auto before = CResourceManager::GetRourceData(110000034);
    ASSERT_EQ(Run(), "") << "the tables can be loaded once more";
    EXPECT_EQ(before->ResFileName, "heart_bexo") << "a row that somebody still holds lives on";
}

TEST_F(Preload, EndsAtTheFirstTableThatCannotBeRead) {
    struct Case {
        const char* table;
        // Without bytes, the table is missing.
        std::optional<std::string> bytes;
    };

    // The cut table has 22 bytes: 8 for the two counts, 9 for "Index" with its length, 5 for "1"
    // with its length. The first 18 end inside the length of the cell.
    for (const Case& c : {Case{"hashtag", {}}, {"hashtag", "no table"}, {"hashtag", TableBytes({"Index"}, {{"1"}}).substr(0, 18)}}) {
        if (c.bytes) Write(c.table, *c.bytes);
        else fs::remove(tables / c.table);
        EXPECT_EQ(Run(), "[Error] GAME_DATA_LOAD_ERROR");
        // Tables read before the failing one stay, while that one and the later ones are absent.
        EXPECT_TRUE(CDataManager::GetTable("GachaBoard"));
        EXPECT_FALSE(CDataManager::GetTable("Hashtag"));
        EXPECT_FALSE(CDataManager::GetTable("TodayCondition"));
    }
    // Two zero counts make a valid table. The load succeeds, so the failures before it block
    // nothing.
    Write("hashtag", TableBytes({}));
    EXPECT_EQ(Run(), "");
}

TEST_F(Preload, TakesItsTablesFromAnywhere) {
    // With the folder gone, rows can come from the source alone.
    fs::remove_all(tables);
    auto source = [](std::string table) -> std::optional<std::string> {
        if (table == "Hashtag") return TableBytes({"Index", "GroupID", "TypeInfoID"}, {{"1", "7", "70"}});
        if (table == "ResourceData") return TableBytes({});
        return {}; // The other tables are left out.
    };

    struct Tool : Host {
        bool ended = false;

        // The preload is taken by value, so it lives in the coroutine's frame while that waits.
        Async<> Load(Async<> preload) {
            co_await preload;
            ended = true;
        }
    };

    auto run = [this](Async<> preload) {
        Tool tool;
        tool.RunWhileAlive(tool.Load(std::move(preload)));
        StepUntil([&tool] { return tool.ended; });
        return tool.ended;
    };
    // Form 0 is done when the call returns; forms 1 and 2 need frames.
    for (int form = 0; form < 3; ++form) {
        // The source has no such table, so its absence afterwards shows that a full preload
        // forgets earlier tables.
        SetTable("Mobile", {});
        if (form == 0) CDataManager::PreloadOnEditor(source);
        else EXPECT_TRUE(run(form == 1 ? CDataManager::RxPreload(source) : CDataManager::RxPrealoadByThread(source)));
        EXPECT_TRUE(CDataManager::GetTable("ResourceData"));
        EXPECT_FALSE(CDataManager::GetTable("Mobile"));
        EXPECT_EQ(HashTagDataManager::GetSetID_ListByGroupID(7), std::vector<long>{70});
    }
    SetTable("Mobile", {});
    CDataManager::PreloadOnEditor(source, true);
    EXPECT_TRUE(CDataManager::GetTable("Mobile")) << "an editor tool neither forgets it nor reads it again";
    CDataManager::PreloadOnEditor([](std::string) { return std::nullopt; }, true);
    EXPECT_TRUE(CDataManager::GetTable("Hashtag")) << "a table without a new file stays";
    // Without a source and without the folder, the error reaches the caller as a DataTableError,
    // not as the client exception that Run catches.
    EXPECT_THROW(CDataManager::PreloadOnEditor(), DataTableError);
}

TEST_F(Preload, RunsOneAtATime) {
    struct Patch : Host {
        int ended = 0;

        Async<> Load() {
            co_await CDataManager::RxPrealoadByThread();
            ++ended;
        }
    } patch;

    patch.RunWhileAlive(patch.Load());
    {
        // No frame is stepped before this owner dies, so its load is still under way and never
        // counts.
        Patch gone; // The loading goes on without this one, who asked for it.
        gone.RunWhileAlive(gone.Load());
    }
    patch.RunWhileAlive(patch.Load());
    // Both requests of patch must end, though the second came while the first was running.
    StepUntil([&patch] { return patch.ended == 2; });
    EXPECT_EQ(patch.ended, 2);
    EXPECT_TRUE(CDataManager::GetTable("archive_channel"));
    EXPECT_EQ(Stage::Failures(), 0);
}

TEST(Hashtags, AreFoundByGroupAndSet) {
    Stage stage;
    auto load = [](std::vector<std::vector<std::string>> rows) {
        // The manager builds its lists from the table, so the table has to be set first.
        SetTable("Hashtag", {"Index", "GroupID", "HashTagTitle", "HashTagTitle_OnOff", "TypeInfoID"}, rows);
        HashTagDataManager::LoadHashtagData();
    };
    using H = HashTagDataManager;
    using Texts = std::vector<std::string>;
    // Row 2 is switched off, so B is missing from the lists of titles. A stands in two groups but
    // is listed once. The second row with index 4 is dropped, and group 99 with it.
    load({{"1", "10", "A", "1", "100"},
          {"2", "10", "B", "0", "100"},
          {"3", "20", "A", "1", "200"},
          {"4", "10", "C", "1", "300"},
          {"4", "99", "D", "1", "1"}});
    EXPECT_EQ(H::GetSetID_ListByGroupID(10), (std::vector<long>{100, 300}));
    EXPECT_EQ(H::GetHastagDataList(), (Texts{"A", "C"}));
    EXPECT_EQ(H::GetHashTitleListBySetIndex(100), Texts{"A"});
    EXPECT_EQ(H::GetHashtagDataByGroupID(20)->ID, 3);
    EXPECT_EQ(H::GetHashtagDataByGroupID(99), nullptr);
    load({{"2", "10", "B", "0", "100"}, {"1", "10", "A", "1", "100"}});
    // Here group 10 gives A, the title that is switched on, but the call below gives B, whose row
    // comes first.
    EXPECT_EQ(*H::GetHashDataList_Pair().Find(10), "A");
    EXPECT_EQ(H::GetHashTitleListByGroupID(10), "B");
}

} // namespace
} // namespace game
