// Small tables of the second season over the mission fixture. Chapter 1 has the story 11 and the card missions 12 and 13; chapter 2 has
// the card mission 21 and asks for intimacy level 3 with Pelun. Bexo's card 101 is in the hashtag group 1.
#pragma once
#include "engine/data/json.h"
#include "game/common/records/another_two_mission_db.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/tables/hash_tag_data_manager.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/story/season/another_two_data_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/story/season/another_two_records.h"
#include "game/story/season/packets.h"
#include "tests/game/story_missions_fixture.h"

namespace game {

// The base constructor has already built the mission fixture when the season's tables are added.
// The season becomes the played story last, once its tables are loaded.
struct SeasonFixture : MissionsFixture {
    using Season = AnotherTwoMissionManager;
    using Tables = AnotherTwoDataManager;

    SeasonFixture() {
        std::vector<std::vector<std::string>> missions = {
            {"11", "1", "1", "0", "12"}, {"12", "1", "2", "2", "13"}, {"13", "1", "3", "2", "21"}, {"21", "2", "1", "2", "0"}};
        // Fourteen values shared by all four missions, in the order of the columns from Feather
        // on. A new column needs its value at the same place here.
        for (auto& row : missions)
            row.insert(row.end(), {"8", "5", "10", "15000", "10000", "0", "20000", "8", "8", "5000", "10000", "1000", "1", "5000"});
        SetTable("anotherstory_mission",
                 {"Index", "ChapterNo", "StageSeq", "StageType", "Mission_NextMission", "Feather", "MissionPlayLimit", "MissionAutoLimit",
                  "Para1", "Para2", "Para3", "Para4", "Card1", "Card2", "ClearScoreGoal", "ClearScoreMAX", "ClearScoreRange_1",
                  "HashTagGroupID2", "HashTagAddPoint2"},
                 missions);
        SetTable("anotherstory_chapter", {"Index", "Chapter_No", "Chapter_Intimacy_Member", "Chapter_IntimacyLV"},
                 {{"1", "1", "1", "0"}, {"2", "2", "2", "3"}});
        SetTable("Hashtag", {"Index", "GroupID", "TypeInfoID"}, {{"1", "1", "101"}});
        // The loaders read the tables set above, so they must run after them.
        for (auto load : {Tables::LoadAnotherTwoMissionrData, Tables::LoadAnotherTwoChapterData, HashTagDataManager::LoadHashtagData})
            load();
        PlayStory(MAIN_STREAM_TYPE::Another_Two);
    }

    static AnotherTwoMissionDB& Frontier() { return CMainPageDataManager::Instance().MainTopDB->GetAnotherTwoMissionDB(); }

    // Moves the frontier directly, without playing a mission.
    static void Reach(long mission) { Frontier().SetMissionData(Tables::GetMissionData(mission)); }

    // Returns the manager's own record, so later changes through the reference act on the mission
    // in play. Play log and action points must be set before the call, because the number of
    // sweeps is worked out in it.
    static AnotherTwoMissionPlayData& PutInPlay(long mission) {
        AnotherTwoMissionPlayData& play = Season::Instance().Current;
        play.SetData(Tables::GetMissionData(mission));
        play.SetConcept(mission);
        return play;
    }

    // Hands the answer straight to the manager, without a request, and always for chapter 1.
    static void LoadChapter(const std::string& answer) {
        Season::ApplyChapterPlayData(1, Json::Parse(answer).As<SC_ANOTHERTWO_CHAPTER_PLAYDATA>());
    }
};

} // namespace game
