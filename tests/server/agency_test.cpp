// The agency's rules on the demo's tables.
#include "tests/server/account_fixture.h"

using namespace server;
using enum PacketId;

namespace {

// Set-up writes straight into the account, while starting and finishing go through packets and so
// pass the handlers' checks.
struct AgencyRules : AccountFixture {
    // "Tea with Mrs Odile" takes two or three members, 400 gold and 45 minutes, and gives 120 experience.
    static constexpr long Tea = 101700102, UrgentParty = 101700109, TutorialSchedule = 101700100;

    // Puts the schedule into the line of kind 1 before AGENCY_TOP is sent, so the handler already
    // finds it there. Level and gold are overwritten to give later sums a known start.
    void Open(long schedule, long tutorialStep = 2100) {
        call.Info().Merge(Json::Parse(R"({"lv": 8, "gold": 1000})"));
        call.Info()["tutorial"] = tutorialStep;
        (*call.player["agency"]["lines"].Find("kind", 1))["gdid"] = schedule;
        Send(AGENCY_TOP);
    }

    Node Agent(PacketId id, std::string request = "{}") { return Send(id, Json::Parse(request))["agent"]; }

    Node FirstLine() { return *Agent(AGENCY_TOP)["info"].Find("kind", 1); }

    // Asks anew on each call, so a test can move call.now and see the recovery without sending
    // anything else.
    long Condition(long member) { return (*Agent(AGENCY_TOP)["member"].Find("member", member))["condition"].Int(); }

    Node& FirstStat() { return *call.Info()["agent"].Find("kind", 1); }

    ErrorCode Start(long schedule, std::string members) {
        return RefusalOf(
            [&] { Agent(AGENCY_FORCE, R"({"kind": 1, "gdid": )" + std::to_string(schedule) + R"(, "members": ")" + members + "\"}"); });
    }

    ErrorCode Finish(bool forGems) {
        return RefusalOf([&] { Agent(AGENCY_FINISH, forGems ? R"({"kind": 1, "cash_flag": 1})" : R"({"kind": 1})"); });
    }
};

TEST_F(AgencyRules, OnlyAFittingTeamStarts) {
    Open(Tea);
    for (const char* members : {"", "1", "1,1", "1,8", "1,2,3,4"}) EXPECT_EQ(Start(Tea, members), INVALID_ARGUMENT) << members;
    EXPECT_EQ(Start(Tea, "1,6"), SUCCESS);
    // This team has a fitting size, so the other code must come from the busy line. The gold
    // below, 1000 - 400 = 600, shows that the refusals cost nothing.
    EXPECT_EQ(Start(Tea, "2,3"), INVALID_ACTION);
    EXPECT_EQ(Owned(call, GoodsType::GOLD), 600);
}

TEST_F(AgencyRules, AScheduleIsCollectedOnceAfterItsTime) {
    Open(Tea);
    Start(Tea, "1,6");
    EXPECT_EQ(Finish(false), INVALID_ACTION);
    call.now += 2700;
    EXPECT_EQ(Finish(false), SUCCESS);
    EXPECT_EQ(Finish(false), INVALID_ACTION);
    EXPECT_EQ(FirstStat()["lv"].Int(), 2);
    // The two bonuses are added, not multiplied: 120 * 1.40 = 168, and 168 - 100 = 68.
    EXPECT_EQ(FirstStat()["exp"].Int(), 68) << "120 and a bonus of 15% and 25%, less the 100 of level 1";
    EXPECT_EQ(Condition(1), 55);
    call.now += 7200;
    EXPECT_EQ(Condition(1), 65);
}

TEST_F(AgencyRules, FinishingAtOnceCostsGemsAndAStatStopsAtThePlayersLevel) {
    Open(Tea);
    call.Info()["lv"] = 1;
    Give(call, {{GoodsType::GEM, 0, 10}});
    long gems = Owned(call, GoodsType::GEM);
    Start(Tea, "1,6");
    EXPECT_EQ(Finish(true), SUCCESS);
    EXPECT_EQ(Owned(call, GoodsType::GEM), gems - 4);
    // The 168 points would reach level 2, but the stat may not pass the player's level 1, and the
    // surplus is dropped.
    EXPECT_EQ(FirstStat()["exp"].Int(), 0);
}

TEST_F(AgencyRules, AnUrgentScheduleRunsOut) {
    Open(UrgentParty);
    call.now += 900;
    EXPECT_EQ(Start(UrgentParty, "1,2,3,4,5,6,7"), CHALLENGE_TIME_OUT);
}

TEST_F(AgencyRules, ASnackThatNamesNoMemberBecomesTheMembersOwn) {
    constexpr long Cake = 101630004, CakeForTovik = 101607403;
    Give(call, {{GoodsType::ITEM, Cake, 3}});
    RunHook(&Feature::onNewDay, call);
    EXPECT_EQ(Owned(call, GoodsType::ITEM, Cake), 0);
    EXPECT_EQ(Owned(call, GoodsType::ITEM, CakeForTovik), 3);
}

TEST_F(AgencyRules, TheTutorialsScheduleFollowsTheSavedStep) {
    Open(0, 1600);
    EXPECT_EQ(Start(TutorialSchedule, "5"), SUCCESS);
    // At step 1600 a login clears the line; at 1700, below, it sets the schedule going again,
    // though nobody restarted it.
    RunHook(&Feature::onLogin, call);
    EXPECT_EQ(FirstLine()["last"].Int(), 0) << "a login before the save frees it again";

    call.Info()["tutorial"] = 1700;
    RunHook(&Feature::onLogin, call);
    // A whole day leaves the 600 seconds untouched, so this schedule does not run down with the
    // clock, and finishing it at once is free.
    call.now += 86400;
    EXPECT_EQ(FirstLine()["last"].Int(), 600);
    long gems = Owned(call, GoodsType::GEM);
    EXPECT_EQ(Finish(true), SUCCESS);
    EXPECT_EQ(Owned(call, GoodsType::GEM), gems);
    EXPECT_EQ(Condition(5), 45);
}

} // namespace
