// Small mission tables over the card fixture. Group chapters: 1 (missions 11 to 13; 11 is a story) and 2 (mission 21, level 10).
// Tovik's chapter 4 has the missions 41 and 42, and Pelun's chapter 5 asks for intimacy level 3. Concept 7 has slots for Tovik and Pelun.
#pragma once
#include "game/mainpage/main_page_data_manager.h"
#include "game/player/state/player.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "tests/game/cards_fixture.h"

namespace game {

// Fills the mission, chapter and concept tables anew for each test and loads them through
// MissionDataManager, so the tests run on the real parsing. The helpers then act on the one play
// held by the MissionManager singleton.
struct MissionsFixture : CardsFixture {
    MissionsFixture() {
        // The next-mission column forms the chain 11, 12, 13, 21 across both chapters, and 0 ends
        // it. Mission 11 costs nothing and has no concept, which makes it the story.
        SetTable("Mainstream_Mission",
                 {"Index", "Mission_ChapterNo", "Mission_Branch", "Mission_NextMission", "Mission_Att", "Mission_Diss", "Mission_Feather",
                  "Mission_Concept"},
                 {{"11", "1", "1", "12", "0", "0", "0", "0"},
                  {"12", "1", "2", "13", "2", "10", "10", "7"},
                  {"13", "1", "3", "21", "2", "10", "10", "7"},
                  {"21", "2", "1", "0", "2", "10", "10", "7"}});
        SetTable("Scenario_Mission",
                 {"Index", "Scenario_ChapterNo", "Scenario_Branch", "Scenario_NextScenario", "Scenario_Att", "Scenario_Diss",
                  "Scenario_Feather", "Scenario_Limit"},
                 {{"41", "4", "1", "42", "2", "10", "10", "5"}, {"42", "4", "2", "0", "0", "0", "0", "0"}});
        SetTable("Mainstream_Chapter", {"Index", "Chapter_No", "Chapter_Open"}, {{"1", "1", "0"}, {"2", "2", "10"}});
        SetTable("Scenario_Chapter", {"Index", "ScenarioC_QUELT", "ScenarioC_No", "ScenarioC_Intimacy"},
                 {{"4", "4", "1", "0"}, {"5", "2", "1", "3"}});
        // Weights are in ten-thousandths, so 15000 multiplies the first ability by 1.5 and 10000
        // leaves the others as they are.
        SetTable("Mainstream_Concept",
                 {"Index", "Concept_Para1", "Concept_Para2", "Concept_Para3", "Concept_Para4", "Concept_Card1", "Concept_Card2",
                  "Mission_Score1", "Mission_Score3"},
                 {{"7", "15000", "10000", "10000", "10000", "4", "2", "300", "1000"}});
        using Tables = MissionDataManager;
        // The loaders read the tables set above, so they come last. A test that replaces a table
        // must call its loader again.
        for (auto load : {Tables::LoadMissionData, Tables::LoadMissionMemberSCenarioData, Tables::LoadChapterData,
                          Tables::LoadChapterMemberScenarioData, Tables::LoadConceptData})
            load();
        CMainPageDataManager::Instance().MainTopDB.emplace();
        TutorialManager::Instance().CurrentStep = TutorialSteps::Gacha;
    }

    static MissionPlayData& Current() { return MissionManager::Instance().Current; }

    // Sets concept 7 whatever the mission's own row says, so even the story 11 can be scored.
    static void Enter(long mission) {
        Current().SetData(MissionDataManager::GetMissionData(mission));
        Current().SetConcept(7);
    }

    static Ref<CMemberCardItem> OwnWith(long id, Abilities abilities) {
        Ref<CMemberCardItem> card = Own(id, R"("lv": 1, "status": 1)");
        // Overwrites the abilities on the owned card itself, so expected scores follow from the
        // numbers in the test and not from the card's level.
        card->CurAbility = abilities;
        return card;
    }

    template <class T> static Async<> Discard(Async<T> work) { co_await work; }

    // Gives the work half a second of played time and does not check that it has ended. Slower
    // work needs a further Play before its effects are tested.
    template <class T> void Finish(Async<T> work) {
        MissionManager::Instance().RunWhileAlive(Discard(std::move(work)));
        Play(0.5);
    }
};

} // namespace game
