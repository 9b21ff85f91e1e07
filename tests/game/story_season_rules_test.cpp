/*
 * Checks the rules of the second season on its manager and tables, without building a screen. A
 * test puts the frontier, the chapter record or the mission in play into a known state, prepares
 * the server's answer where a request follows, and then reads the state that the manager keeps.
 * Answers and refusals have to be set before the call that sends the request.
 */
#include "engine/anim/animator.h"
#include "engine/core/stage.h"
#include "engine/text/format.h"
#include "engine/tween/tween.h"
#include "game/data/tables/data_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/player/state/player.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/story_season_fixture.h"

namespace game {

namespace {

using SeasonRules = SeasonFixture;

TEST_F(SeasonRules, TheChainOfMissionsEndsInItself) {
    auto mission = Tables::GetMissionData;
    // Mission 11 has no predecessor and mission 21 has 0 as its next one. Both give themselves
    // instead, so a caller gets a mission in either case.
    EXPECT_EQ(mission(11)->PrevMission()->Index, 11);
    EXPECT_EQ(mission(21)->PrevMission()->Index, 13);
    EXPECT_EQ(mission(21)->Mission_NextMission, 21);
    EXPECT_FALSE(mission(12)->IsLastMissionOfChapter());
    EXPECT_TRUE(mission(13)->IsLastMissionOfChapter());
    EXPECT_EQ(mission(21)->GetMissionNumberTitle(), "2-1");
    // One list for each of the three hashtag groups. The rows fill only the second group, and that
    // group holds card 101.
    EXPECT_EQ(mission(12)->GetHashTagCards(), (std::vector<std::vector<long>>{{}, {101}, {}}));
}

TEST_F(SeasonRules, ARowKeepsTheColumnsThatNoScreenReads) {
    SetTable("anotherstory_mission", {"Index", "droptabl_rating_5", "StageGoalDesc"}, {{"11", "7", "Goal"}});
    Tables::LoadAnotherTwoMissionrData();
    const AnotherTwoMissionTable& row = Tables::GetMissionData(11)->missionData;
    EXPECT_EQ(row.droptabl_rating_5, 7);
    EXPECT_EQ(row.StageGoalDesc, "Goal");
    EXPECT_EQ(row.StageIcon, 0) << "the table has no such column";
}

TEST_F(SeasonRules, OnlyKnownCardMissionsCountForAChaptersStars) {
    LoadChapter(R"({"reset_time": 60, "cur": {"reward4": 1},
                    "list": [{"gdid": 11, "stars_max": 3}, {"gdid": 12, "stars_max": 2}, {"gdid": 99, "stars_max": 3}]})");
    // Chapter 1 has two card missions of three stars each, so 6 is the most. The story 11 and the
    // unknown 99 add nothing, which leaves the 2 stars of mission 12.
    EXPECT_EQ(Season::StarMax(), 6);
    EXPECT_EQ(Season::StarScore(), 2);
    EXPECT_EQ(Season::GetCurrentChapterPlayData().Chapter_Rewards, (std::vector{0, 0, 0, 1}));
    // A reset time of 0 must not overwrite the 60 that came before.
    LoadChapter(R"({"reset_time": 0})");
    EXPECT_EQ(Season::GetCurrentChapterPlayData().ReSetTime, 60);
}

TEST_F(SeasonRules, ASweepIsLimitedByTheDayAndTheActionPoints) {
    struct {
        int playsToday, actionPoints, plays;
    } cases[] = {{2, 20, 2}, {2, 100, 3}, {7, 100, 0}, {0, 7, 0}};

    for (const auto& one : cases) {
        Season::GetPlayLog(12).cnt = one.playsToday;
        CPlayer::Instance().AP = one.actionPoints;
        EXPECT_EQ(PutInPlay(12).Sotang_Numbers, one.plays);
    }
}

TEST_F(SeasonRules, OnlyAWinAtTheFrontierMovesIt) {
    LoadChapter(R"({"list": [{"gdid": 12, "stars_max": 2}]})");
    Reach(13);

    struct {
        long mission;
        int stars;
        long frontier;
        int chapterStars;
    } plays[] = {{12, 1, 13, 2}, {12, 3, 13, 3}, {13, 0, 13, 3}, {13, 2, 21, 5}};

    for (const auto& play : plays) {
        PutInPlay(play.mission);
        // The outer braces stay outside Format, which would read them as placeholders.
        Answer(MISSION_REWARD, R"({"ms": {"cur": {)" +
                                   Format(R"("gdid": {0}, "stars": {1}, "stars_max": {1}, "percent": 80)", play.mission, play.stars) +
                                   "}}}");
        Finish(Season::Mission_Reward());
        EXPECT_EQ(Season::GetNextMission(), play.frontier);
        EXPECT_EQ(Season::StarScore(), play.chapterStars);
        EXPECT_EQ(Season::GetCurrentPlayData().percent, 80);
    }
}

TEST_F(SeasonRules, AResultWithoutItsLogCountsAsRefused) {
    PutInPlay(12);
    Answer(MISSION_REWARD, R"({"ms": {}})");
    Finish(IsGranted(Season::Mission_Reward()));
    EXPECT_FALSE(Season::Instance().Current.Is_End);
    EXPECT_EQ(Stage::Failures(), 0);
}

TEST_F(SeasonRules, AChapterNeedsArrivalAndIntimacy) {
    auto second = Tables::GetChapterData(2);
    EXPECT_FALSE(second->CheckEnterableByArrive());
    Reach(21);
    EXPECT_TRUE(second->CheckEnterableByArrive());
    // The frontier is now far enough, but chapter 2 also asks for intimacy level 3. So a popup
    // opens and chapter 1 stays current.
    Finish(Season::SelectChapter(second));
    EXPECT_TRUE(CPopupManager::HasSomePopup());
    EXPECT_EQ(Season::GetCurrentChapter()->Index, 1);
}

TEST_F(SeasonRules, ALinkToAMissionLoadsTheChapterThatOnlyStandsInForALoadedOne) {
    // Chapter 1 is current although nothing has been loaded. The jump must therefore ask the
    // server even if the chapter seems to be the right one already.
    EXPECT_EQ(Season::GetCurrentChapter()->Index, 1);
    Answer(CHAPTER_PLAYDATA, R"({"ms": {"list": [{"gdid": 12, "stars_max": 2}]}})");
    Finish(Season::ChangeSceneToMission(12));
    EXPECT_EQ(Season::StarScore(), 2);
}

TEST_F(SeasonRules, ARefusedWayToTheMapLeavesTheShownStoryInForce) {
    // A reference, so the check below sees what the refused call has left in the manager.
    MAIN_STREAM_TYPE& story = MainStreamTYpe::Instance().CurrentMainStreamType;
    story = MAIN_STREAM_TYPE::Main_Stream;
    Refuse(CHAPTER_PLAYDATA, INVALID_ACTION);
    Finish(IsGranted(Season::ChangeSceneToMainStreamMission(12)));
    EXPECT_EQ(story, MAIN_STREAM_TYPE::Main_Stream);
    EXPECT_EQ(Season::Instance().Mission_Direct_Move, -1);
}

} // namespace

} // namespace game
