/*
 * Checks how a story's strings, subtitles and localization files are found, and how the member
 * popups choose what to show. The string tests write small tables into a temporary folder and then
 * load them by scene name, after which lookups go to the table loaded last. The popup tests need
 * no files: they set rows in memory, load them through the data managers and then click through
 * the popup as a player would.
 */
#include "engine/data/files.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/common/base_path.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/scenario/member_history_manager.h"
#include "game/scenario/narvo/core/block.h"
#include "game/scenario/narvo/core/localizable.h"
#include "game/scenario/popup_story_desc.h"
#include "game/scenario/scenario_controller.h"
#include "game/scenario/scenario_string_manager.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/game_screen.h"
#include "tests/temp_folder.h"

namespace game {
namespace {

using Strings = CScenarioStringManager;

// The folder is the stage's data folder, so TempFolder has to come first among the bases to exist
// when GameScreen is constructed.
struct StoryStrings : TempFolder, GameScreen {
    StoryStrings() : GameScreen({.content = "content", .data = folder}) {}

    // The cells of a row are the file name, the key, the sequence, the start and end time joined
    // by a slash, and the English text.
    static void WriteTable(const std::string& name, const std::vector<std::vector<std::string>>& rows) {
        WriteFile(BasePath::TablesPath() + "/" + name, TableBytes({"file_name", "str_key", "sequence", "start_time/end_time", "en"}, rows));
    }
};

TEST_F(StoryStrings, TheSceneNameChoosesTheTable) {
    for (std::string prefix : {"main01", "event_5", "another_2", "event"})
        WriteTable("mtf_string_" + prefix + "_scenario_en", {{"0", "key", "0", "", prefix}});
    // Names starting with event or another keep two parts, as in event_5, and main01_03 keeps one.
    // The last scene has no table: getting the key back shows that no text of the scene before is
    // left.
    std::pair<const char*, const char*> cases[] = {
        {"main01_03", "main01"}, {"event_5_01", "event_5"}, {"another_2_1", "another_2"}, {"event", "event"}, {"unknown_01", "key"},
    };
    for (auto [scene, text] : cases) {
        Strings::LoadStringData(scene);
        EXPECT_EQ(Strings::GetString("key"), text) << scene;
    }
}

TEST_F(StoryStrings, LinesAndSubtitlesShareATable) {
    WriteTable("mtf_string_a_scenario_en", {{"", "hello", "0", "", "Hi\\nthere"},
                                            {"0", "hello", "0", "", "again"},
                                            {"0", "name", "0", "", "Player"},
                                            {"film", "", "2", "00:01:02,500/00:01:03,000", "first"},
                                            {"film", "", "1", "no times", "skipped"}});
    Strings::LoadStringData("a_b");
    // Of two rows with one key the first wins, and a backslash followed by n in the table becomes
    // a line break. Keys are case sensitive, and one that isn't found is returned as it is.
    EXPECT_EQ(Strings::GetString("hello"), "Hi\nthere");
    EXPECT_EQ(Strings::GetString("Hello"), "Hello");
    EXPECT_EQ(Strings::GetKeyByString("Hi\nthere", 0), "hello");
    EXPECT_EQ(Strings::GetKeyByString("Player", 0), "");
    // The row without readable times is left out, so only one subtitle remains. Its start is 1
    // minute and 2.5 seconds: 60000 + 2500 = 62500.
    ASSERT_EQ(Strings::GetSrtData("film")->size(), 1u);
    EXPECT_EQ(Strings::GetSrtData("film")->front().timeStartMs, 62500);
}

TEST_F(StoryStrings, AWriteCommandFindsTheKeyOfItsTextAndThenItsTranslation) {
    WriteTable("mtf_string_a_scenario_en", {{"0", "hello", "0", "", "Hi"}});
    WriteTable("mtf_string_b_scenario_en", {{"0", "hello", "0", "", "Ahoy"}});
    Ref<Object> object = Template::Read(R"(<Write name="Write" text=" Hi "/>)", "write")->Copy();
    Narvo::Command& write = *object->Get<Narvo::Command>();
    Strings::LoadStringData("a_1");
    // This looks up the key by the text, so the table with Hi must still be loaded. The blanks
    // around the text don't matter. Only the key hello links it to Ahoy in the next table.
    write.SetTextAsKey();
    Strings::LoadStringData("b_1");
    write.SetStringText();
    EXPECT_EQ(dynamic_cast<Narvo::ILocalizable&>(write).GetStandardText(), "Ahoy");
}

TEST_F(StoryStrings, TheRewardTableIsLoadedOnceAndADamagedTableIsEmpty) {
    WriteTable("mtf_string_reward_video_en", {{"film", "", "1", "00:00:00,000/00:00:01,000", "words"}});
    Strings::LoadRewardVideoData();
    EXPECT_TRUE(Strings::GetSrtData("film"));
    // Bytes that are no table. Loading them empties the strings, the reward subtitles included.
    WriteFile(BasePath::TablesPath() + "/mtf_string_a_scenario_en", std::string(12, '\x7f'));
    Strings::LoadStringData("a_b");
    // Does nothing, as the reward table already counts as loaded. Only InitLoadRewardVideo makes
    // the next call read it again.
    Strings::LoadRewardVideoData();
    EXPECT_FALSE(Strings::GetSrtData("film"));
    Strings::InitLoadRewardVideo();
    Strings::LoadRewardVideoData();
    EXPECT_TRUE(Strings::GetSrtData("film"));
}

TEST_F(StoryStrings, ALocalizationFileIsReadFromItsOwnFolderOnly) {
    WriteFile(BasePath::baseSavePath() + "/ScenarioLocalizations/a.csv", "inside");
    // This file exists, so the empty result for ../a comes from the key and not from a file that
    // can't be found.
    WriteFile(BasePath::baseSavePath() + "/a.csv", "outside");
    EXPECT_EQ(ScenarioController::LoadLocalizationFile("a"), "inside");
    EXPECT_EQ(ScenarioController::LoadLocalizationFile("../a"), "");
}

using MemberHistory = GameScreen;

TEST_F(MemberHistory, ATabShowsThatMembersChapterOfTheSameNumber) {
    // The second column is the member, 1 for bexo, 2 for pelun and 4 for tovik, and the third the
    // chapter's number. A tab looks for the same number under its own member, so from tovik 2 the
    // tab bexo leads to bexo 2.
    SetTable("Scenario_Chapter", {"Index", "ScenarioC_QUELT", "ScenarioC_No", "ScenarioC_STitle"},
             {{"11", "1", "1", "bexo 1"}, {"12", "1", "2", "bexo 2"}, {"21", "2", "1", "pelun 1"}, {"42", "4", "2", "tovik 2"}});
    MissionDataManager::LoadChapterMemberScenarioData();
    Ref<PopupStoryDesc> popup = CPopupManager::SetPopupUI<PopupStoryDesc>(POPUP_TYPE::STORY_DESC_POPUP_MEMBERSCENARIO);
    popup->SetData(MissionDataManager::GetChapterList(SCENE_MISSION_MEMBERSCENARIO, MEMBER_TYPE::MEMBER_TOVIK).front());
    Play(0.5);
    Ref<Object> page = popup->GetObject().Find("Box/Chapter");
    // Pelun has no second chapter, so that tab changes nothing.
    for (auto [tab, title] : {std::pair{"Tabs/pelun", "tovik 2"}, {"Tabs/bexo", "bexo 2"}, {"Tabs/tovik", "tovik 2"}}) {
        page->Find(tab)->Get<Button>()->Click();
        Play(0.5);
        EXPECT_EQ(page->Find("Name")->Get<Text>()->GetText(), title) << tab;
    }
}

TEST_F(MemberHistory, TheCurrentEpisodeOpensWithItsFirstStar) {
    SetTable("Scenario_HistoryList", {"Member_Type", "ID", "Scenario_id", "History_Title"},
             {{"4", "1", "10", "first"},
              {"4", "1", "11", "repeated"},
              {"4", "2", "20", "second"},
              {"4", "3", "30", "third"},
              {"9", "1", "1", ""}});
    CMemberHistoryManager::LoadHistoryTable();
    // The only row of member 9 has an empty title and is not taken into the list.
    EXPECT_TRUE(CMemberHistoryManager::GetHistoryList(MEMBER_TYPE(9)).empty());
    Ref<Object> map = Object::Create("Map");
    // The current mission 20 belongs to the episode second. Without a star only the episodes
    // before it are listed, with one star it is too, and third stays hidden. The row repeated has
    // the ID of first and never shows.
    for (auto [stars, expected] : {std::pair{0, "first"}, {1, "firstsecond"}}) {
        CMainPageDataManager::Instance().MainTopDB.emplace().scenario.emplace().member4 = MS_MissionDB{.gdid = 20, .stars_max = stars};
        Ref<PopupStoryDesc> popup = StoryPopups::ShowPopupMemeberHistory(MEMBER_TYPE::MEMBER_TOVIK, map);
        // The popup hides the object it was opened from and shows it again once the back key has
        // closed it, which the half second below allows for.
        EXPECT_FALSE(map->IsActive());
        popup->GetObject().Find("Box/Member/Tabs/History")->Get<Button>()->Click();
        std::string titles;
        for (Ref<Text> text : popup->GetObject().FindDeep("Episodes")->AllInChildren<Text>()) titles += text->GetText();
        EXPECT_EQ(titles, expected);
        popup->OnBackKeyPress();
        Play(0.5);
        EXPECT_TRUE(map->IsActive());
    }
}

} // namespace
} // namespace game
