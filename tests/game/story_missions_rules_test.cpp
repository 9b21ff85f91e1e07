/*
 * Checks the rules of a mission play without its pages: scoring, sweep length, chapter access and
 * what a result changes. Most tests enter a mission, prepare a server answer, run a MissionManager
 * request through Finish and then read the play, the chapter data or the request body. Play and
 * story progress live in singletons, so within a test each step builds on the one before. The
 * order of cases in a loop can therefore matter.
 */
#include "game/agency/agency_manager.h"
#include "game/data/shared_parameter.h"
#include "game/story/current_play.h"
#include "game/story/missions/main_stream_mission_canvas_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/story_missions_fixture.h"

namespace game {
namespace {

using MissionRules = MissionsFixture;
using enum MEMBER_TYPE;

TEST_F(MissionRules, ScoresACardInSinglePrecision) {
    struct Case {
        PartWeights weights;
        Abilities abilities;
        long score;
    };

    // The sixth case adds 120, 200, 0 and 75 to 395. In the last one a negative weight counts as
    // zero: 7 is expected, not -43.
    Case cases[] = {{{15000}, {123}, 184},
                    {{12000}, {333}, 399},
                    {{3333}, {300}, 99},
                    {{3000}, {100}, 30},
                    {{13000}, {360}, 467},
                    {{12000, 10000, 0, 15000}, {100, 200, 300, 50}, 395},
                    {{10000, 10000, 10000, 10000}, {10, 20, 30, 40}, 100},
                    {{-10000, 10000}, {50, 7}, 7}};
    for (const Case& one : cases) {
        Current().Selected_Concept = std::make_shared<MissionConceptData>(MissionConceptData{.Concept_Params = one.weights});
        Current().SetSelectCard(OwnWith(101, one.abilities));
        EXPECT_EQ(Current().GetCardAddedSumValue(), one.score);
    }
}

TEST_F(MissionRules, TheAgencyCountsFromStep1700) {
    Enter(12);
    CAgencyManager::SetMyStatData({{.ability = 33}, {.ability = 1}, {.ability = 2}, {.ability = 3}});
    TutorialManager::Instance().CurrentStep = 1699;
    EXPECT_EQ(Current().NumberScore(), 0);
    TutorialManager::Instance().CurrentStep = 1700;
    // The agency's abilities are weighted like a card's: 33 times 1.5 is 49.5, which is cut to 49,
    // and the other three count once.
    EXPECT_EQ(Current().NumberScore(), 49 + 1 + 2 + 3);
}

// The condition raises the second ability by ten percent. From 155 that is 15.5, so 255 becomes
// 270.5 and is cut to 270. A bonus on the whole sum would give 280.
TEST_F(MissionRules, TodaysConditionCountsFromAStartUntilTheMissionIsLeft) {
    CSharedParameter::Instance().CurrentTodayConditionInfo =
        TodayConditionInfo{.gdid = 1, .state = {.effect_type = 2}, .effect = {.effect_type = 2, .effect_value = 10}};
    Enter(12);
    Current().AddSelectCard(OwnWith(101, {0, 155, 100, 0}));
    EXPECT_EQ(Current().GetCardAddedSumValue(), 255);
    Finish(MissionManager::Mission_Start());
    EXPECT_EQ(Current().GetCardAddedSumValue(), 270);
    // Destroying the canvas manager stands for leaving the mission. The short Play lets the
    // destruction take effect before the score is read again.
    Object::Create("Pages")->Add<CMainStreamMissionCanvasManager>()->GetObject().Destroy();
    Play(0.1);
    EXPECT_EQ(Current().GetCardAddedSumValue(), 255) << "the player has left the mission";
}

// The length is the smallest of points divided by cost, plays left and ten. Mission 41 allows five
// plays and two are used, so 100 points at 10 each still give 3. Mission 12 has no limit of its
// own, so 500 points stop at ten. The story 11 costs nothing and gives 0 instead of a division by
// zero.
TEST_F(MissionRules, ASweepIsAsLongAsPointsAndPlaysAllow) {
    MissionManager::GetPlayLog(41).cnt = 2;
    long cases[][3] = {{41, 25, 2}, {41, 100, 3}, {12, 35, 3}, {12, 500, 10}, {11, 500, 0}};
    for (auto [mission, points, plays] : cases) {
        // Sotang_Numbers is a field that is filled while the mission is entered, so the points
        // must be set first.
        CPlayer::Instance().AP = points;
        Enter(mission);
        EXPECT_EQ(Current().Sotang_Numbers, plays) << mission << " with " << points;
    }
}

// The ends of the chain point to themselves: 11 is its own predecessor, and the 0 in the row of 21
// is replaced by 21. Mission 13 is the last of its chapter because its successor belongs to
// chapter 2.
TEST_F(MissionRules, MissionsKnowTheirNeighbours) {
    auto mission = MissionDataManager::GetMissionData;
    EXPECT_EQ(mission(11)->PrevMission()->Index, 11);
    EXPECT_EQ(mission(21)->PrevMission()->Index, 13);
    EXPECT_EQ(mission(21)->Mission_NextMission, 21);
    EXPECT_TRUE(mission(13)->IsLastMissionOfChapter());
    EXPECT_FALSE(mission(13)->IsClearLastMission());
    EXPECT_FALSE(mission(12)->IsLastMissionOfChapter());
    // The title joins the chapter's number among the member's chapters, 1, with the branch, 2. The
    // chapter's index 4 does not appear.
    EXPECT_EQ(mission(42)->GetMissionNumberTitle(), "1-2");
    EXPECT_EQ(MissionManager::GetNextMission(MEMBER_TOVIK), 41);
}

TEST_F(MissionRules, AGroupChapterIsAskedForAsSuchAfterAMembersChapter) {
    Answer(CHAPTER_PLAYDATA,
           R"({"ms": {"list": [{"gdid": 11, "stars_max": 3}, {"gdid": 12, "stars_max": 2}, {"gdid": 99, "stars_max": 3}]}})");
    Finish(MissionManager::SelectChapter(4));
    EXPECT_EQ(bodies[CHAPTER_PLAYDATA]["mode"].Int(), 1);
    Finish(MissionManager::SelectChapter(1));
    EXPECT_EQ(bodies[CHAPTER_PLAYDATA]["mode"].Int(), 0);
    EXPECT_EQ(MissionManager::StarScore(), 2) << "stories and unknown missions bring no stars";
    // Missions 12 and 13 can bring three stars each, and the story 11 adds none to the maximum
    // either.
    EXPECT_EQ(MissionManager::StarMax(), 6);
}

TEST_F(MissionRules, AClosedChapterIsNotAskedFor) {
    SetTexts({{"QueltStory_UI_012", "Level {0}"}});
    Finish(MissionManager::SelectChapter(2));
    Finish(MissionManager::SelectChapter(5));
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 2u);
    // Moves the story to mission 21, so that chapter 2 is now held back by the player's level
    // alone and the level popup appears.
    CMainPageDataManager::Instance()
        .MainTopDB->GetMainstreamMissionDB(MainPageDB::Normal)
        .SetMissionData(MissionDataManager::GetMissionData(21));
    Finish(MissionManager::SelectChapter(2));
    Ref<Popup> popup = CPopupManager::FindShowPopup(POPUP_TYPE::LEVEL_NOT_ENOUGH);
    ASSERT_TRUE(popup);
    EXPECT_EQ(popup->Find<Text>("Box/Title")->GetText(), "Level 10") << "the level of the chapter that was asked for";
    EXPECT_EQ(std::ranges::count(sent, CHAPTER_PLAYDATA), 0);
}

TEST_F(MissionRules, ARefusedWayToAMissionIsForgotten) {
    Refuse(CHAPTER_PLAYDATA, INVALID_ACTION);
    Finish(IsGranted(MissionManager::ChangeSceneToMainStreamMission(12)));
    EXPECT_EQ(MissionManager::Instance().Mission_Direct_Move, -1) << "a member's map would open the group's mission";
}

// The cases share one story and run in order. Winning 12 with one star moves on to 13, a replay of
// 11 does not move back, and a later two-star win leaves the best result of three stars in place.
TEST_F(MissionRules, OnlyANewWinMovesTheStory) {
    MissionManager::GetCurrentChapter();
    long cases[][4] = {{11, 3, 12, 0}, {12, 0, 12, 0}, {12, 1, 13, 1}, {11, 3, 13, 1}, {12, 3, 13, 3}, {12, 2, 13, 3}};
    for (auto [mission, stars, next, chapterStars] : cases) {
        Enter(mission);
        // The outer JSON braces are added outside Format, whose own braces mark the arguments.
        Answer(MISSION_REWARD, R"({"ms": {"cur": {)" + Format(R"("gdid": {0}, "stars": {1}, "stars_max": {1})", mission, stars) + "}}}");
        Finish(MissionManager::Mission_Reward());
        EXPECT_EQ(MissionManager::GetNextMission(MEMBER_QUELT), next);
        EXPECT_EQ(MissionManager::StarScore(), chapterStars);
        EXPECT_EQ(Current().IsSuccess, stars > 0);
    }
}

TEST_F(MissionRules, AResultFillsThePlay) {
    Enter(12);
    // Card 101 is added twice but is sent once, so a repeated pick neither doubles the card nor
    // removes it.
    for (long id : {101, 201, 101}) Current().AddSelectCard(OwnWith(id, {}));
    Current().SetCostums({nullptr});
    Answer(MISSION_REWARD, R"({"ms": {"cur": {"gdid": 12, "stars": 2}, "timelock": {"gdid": 13, "remain_time": 60}, "is_last": 1,
        "rw": [{"gold": 5}, {"gold": 7, "items": [{"gdid": 51, "cnt": 2}, {"gdid": 999, "cnt": 1}]}]}})");
    Finish(MissionManager::Mission_Reward());
    EXPECT_EQ(bodies[MISSION_REWARD]["cards"].Text(), "101,201");
    ASSERT_EQ(Current().GetRewards().size(), 1u) << "a record without items is no entry";
    EXPECT_EQ(Current().GetRewards()[0].Items.size(), 1u) << "unknown items are left out";
    EXPECT_TRUE(Current().GetCostums().empty()) << "an event stage keeps its play state, but not the last result's costumes";
    EXPECT_TRUE(MissionManager::GetCurrentChapterPlayData().isLastMissionClear);
    Play(10);
    // The lock began at 60 seconds. Finish has played 0.5 and the line above 10, which leaves
    // about 49.5, within the tolerance.
    EXPECT_NEAR(MissionManager::GetCurrentChapterPlayData().TimeLockSecondsLeft(), 50, 1);
    PlayStory(MAIN_STREAM_TYPE::Event_Stage);
    EXPECT_FALSE(TakeSceneReward()) << "the event's map would show what the group's mission has given";
}

// Mission 99 is named as the successor but has no row. Progress must stay on 11, a mission that
// can be looked up.
TEST_F(MissionRules, TheStoryStaysWhereItsNextMissionHasNoRow) {
    SetTable("Mainstream_Mission", {"Index", "Mission_ChapterNo", "Mission_Branch", "Mission_NextMission"}, {{"11", "1", "1", "99"}});
    MissionDataManager::LoadMissionData();
    Enter(11);
    Answer(MISSION_REWARD, R"({"ms": {"cur": {"gdid": 11, "stars": 3}}})");
    Finish(MissionManager::Mission_Reward());
    EXPECT_EQ(MissionManager::GetNextMission(MEMBER_QUELT), 11);
}

} // namespace
} // namespace game
