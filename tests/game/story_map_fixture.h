// The real story map over small tables and a scripted server.
// The group has chapters 11 (20 missions), 12 (16, from level 3) and 13 (none); Tovik has 21 (5) and 22 (1, from friendship 4).
// A mission's id is its chapter's times 100 plus its number. Even numbers are card missions.
#pragma once
#include "engine/data/packages.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/player/state/player.h"
#include "game/story/main_stream_manager.h"
#include "game/story/map/main_stream_map_canvas_manager.h"
#include "game/story/map/wheel/new_map_object_control.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/packets.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/find_object.h"
#include "tests/game/scripted_server.h"
#include "tests/temp_folder.h"

namespace game {

// Builds a small world for tests of the story map: tables on disk, scripted answers and a player
// at level 3 with the tutorial finished. A test calls `Reach` to put in the player's progress and
// then `Arrive` to build the screen from it. `At`, `Shows` and `Marker` read that screen, so they
// need `screen`, which is empty until `Arrive` or the test sets it. `missions` is the manager that
// the game code uses too, so a test can set and read its state directly.
struct StoryMapFixture : TempFolder, ScriptedServer {
    using Rows = std::vector<std::vector<std::string>>;

    // `TempFolder` must stay the first base: bases are built in the order of their declaration,
    // and `ScriptedServer` is handed the folder. The tables are written before the loaders below
    // run.
    StoryMapFixture() : ScriptedServer(folder) {
        // Making the link fails unless its parent folder exists. The target is absolute because a
        // relative one would be resolved from the link's own folder, not from the working
        // directory.
        std::filesystem::create_directories(std::filesystem::path(Packages::Folder()).parent_path());
        std::filesystem::create_directory_symlink(std::filesystem::absolute("build/content/cdn/resources/android"), Packages::Folder());
        SetTable(
            "Mainstream_Chapter",
            {"Index", "Chapter_No", "Chapter_Open", "1st_Score", "2nd_Score", "3rd_Score", "1st_Product_Type_1", "1st_Product_Count_1"},
            {{"11", "1", "1", "3", "6", "30", "5", "100"},
             {"12", "2", "3", "3", "6", "9", "5", "100"},
             {"13", "3", "9", "3", "6", "9", "5", "1"}});
        SetTable("Scenario_Chapter", {"Index", "ScenarioC_QUELT", "ScenarioC_No", "ScenarioC_Intimacy", "1st_Score"},
                 {{"21", "4", "1", "0", "3"}, {"22", "4", "2", "4", "3"}});
        SetMissions("Mainstream_Mission", "Mission_", "NextMission", {{11, 20}, {12, 16}});
        SetMissions("Scenario_Mission", "Scenario_", "NextScenario", {{21, 5}, {22, 1}});
        // The bar's tests count on these numbers: at step 1000 the rows for 1000 and 800 are
        // reached, while 1500 and 1700 are still to come.
        SetTable(
            "Tutorial", {"Index", "OpenContents", "TutorialNumber", "ContentsTitle"},
            {{"1", "102", "1000", "cards"}, {"2", "170", "800", "phone"}, {"3", "104", "1500", "shop"}, {"4", "111", "1700", "agency"}});
        for (auto load :
             {MissionDataManager::LoadChapterData, MissionDataManager::LoadChapterMemberScenarioData, MissionDataManager::LoadMissionData,
              MissionDataManager::LoadMissionMemberSCenarioData, TutorialManager::LoadTutorialData})
            load();
        CPlayer::Instance().Level = 3;
        SetStep(TutorialSteps::Finished);
        canvas->Fade->ResetFadeColor();
        manager = Object::Create("MainStreamManager")->Add<CMainStreamManager>();
    }

    // The first mission of a chapter asks for slot -1 and the second for slot 7.
    static void SetMissions(const char* table, std::string prefix, std::string next, std::vector<std::pair<int, int>> chapters) {
        Rows rows;
        for (auto [chapter, count] : chapters)
            for (int number = 1; number <= count; ++number) {
                std::string id = std::to_string(chapter * 100 + number);
                // Each row is linked from the one before it, across chapters too: 1120 leads to
                // 1201. The last row of the table keeps its 0.
                if (!rows.empty()) rows.back()[3] = id;
                rows.push_back(
                    {id, std::to_string(chapter), std::to_string(number), "0", number % 2 ? "0" : "2", number == 1 ? "-1" : "7", "3"});
            }
        SetTable(table,
                 {"Index", prefix + "ChapterNo", prefix + "Branch", prefix + next, prefix + "Att", prefix + "CoorX", "Scenario_Limit"},
                 rows);
    }

    static void SetStep(int step) {
        CPlayer::Instance().TutorialStep = step;
        TutorialManager::SetCurrentStep();
    }

    // Loads the chapter of the story's next mission, with two stars and one play for each mission before it.
    // `more` is further members of the answer, each with a leading comma.
    static void Reach(long next, std::string more = "") {
        std::string logs;
        // For 1104 this lists 1101 to 1103. For 1101 the list stays empty, and 1121 fills chapter
        // 11 up to its twentieth mission.
        for (long id = next / 100 * 100 + 1; id < next; ++id)
            logs += (logs.empty() ? "{" : ", {") + Format(R"("gdid": {0}, "stars": 2, "stars_max": 2, "cnt": 1)", id) + "}";
        // `emplace` throws away the earlier progress, so a test that changes a `gdid` by hand must
        // do so after `Reach`.
        MainPageDB& top = CMainPageDataManager::Instance().MainTopDB.emplace();
        if (next < 2100) top.mainstream.emplace().norm.emplace().gdid = next;
        else top.scenario.emplace().member4.emplace().gdid = next;
        MissionManager::ApplyChapterPlayData(next / 100, Json::Parse(R"({"list": [)" + logs + "]" + more + "}").As<SC_CHAPTER_PLAYDATA>());
    }

    // A second call enters the same screen again, which is how the tests rebuild the map. A test
    // that counts frames has to enter by itself.
    void Arrive() {
        if (!screen) screen = Template::Load("MainStream_MapUI")->Copy()->Get<CMainStreamMapCanvasManager>();
        screen->EnterContent();
        Play(0.3);
    }

    Ref<Object> At(std::string path) const { return FindObject(screen->GetObject(), path); }

    // A path that leads nowhere counts as hidden, so a false result does not prove that the object
    // exists.
    bool Shows(std::string path) const { return At(path) && At(path)->IsActive(); }

    Ref<NewMapObjectControl> Marker(int number) const {
        return At("Wheel/Content")->Child(number - 1)->InChildren<NewMapObjectControl>(true);
    }

    bool MarkerHas(int number, std::string path) const {
        Ref<Object> part = Marker(number)->GetObject().Find(path);
        return part && part->IsActiveSelf();
    }

    // A disabled button swallows the tap without an error. The object must have a `Button`, and
    // time passes whether or not it was clicked.
    void Tap(Ref<Object> object) {
        if (Ref<Button> button = object->Get<Button>(); button->IsEnabled()) button->Click();
        Play(0.2);
    }

    void TearDown() override { EXPECT_EQ(Stage::Failures(), 0); }

    MissionManager& missions = MissionManager::Instance();
    Ref<CMainStreamManager> manager;
    Ref<CMainStreamMapCanvasManager> screen;
};

} // namespace game
