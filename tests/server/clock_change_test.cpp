// A device's date that was once too far ahead.
#include "server/clock_change.h"
#include "server/goals.h"
#include "tests/server/account_fixture.h"

namespace server {
namespace {

struct ClockChange : AccountFixture {
    bool HasFreeDraw() { return Send(PacketId::GACHA_LIST)["gacha"]["list"][0]["today_free"].Int() == 1; }
};

TEST_F(ClockChange, WhatWasDoneInTheFutureCountsAsDoneToday) {
    constexpr long Ahead = 400 * SecondsPerDay;
    call.now += Ahead;
    Send(PacketId::GACHA_BUY, Json::Object({{"gdid", 1}, {"for_free", 1}}));
    call.Did({"mission_cleared"});
    call.player["mission_locks"].FindOrAdd("gdid", 7)["until"] = call.now + 90;
    call.player["day"] = call.Day();
    call.player["last_access"] = call.now;

    call.now -= Ahead;
    FollowClockBack(call);
    EXPECT_EQ(call.player["day"].Int(), call.Day()) << "the next day begins tomorrow";
    EXPECT_EQ(DeedsToday(call, "mission_cleared"), 1);
    EXPECT_EQ((*call.player["mission_locks"].Find("gdid", 7))["until"].Int(), call.now + 90);
    EXPECT_EQ(call.player["joined"].Int(), Noon);
    EXPECT_FALSE(HasFreeDraw());
    call.now += SecondsPerDay;
    EXPECT_TRUE(HasFreeDraw());
}

// An older server left the day ahead while the player went on with the clock set right.
TEST_F(ClockChange, ADayThatIsStillAheadAfterLaterPlayFollowsTheClockToo) {
    call.player["day"] = call.Day() + 400;
    call.player["last_access"] = call.now;
    FollowClockBack(call);
    EXPECT_EQ(call.player["day"].Int(), call.Day());
}

} // namespace
} // namespace server
