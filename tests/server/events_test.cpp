/*
 * Checks what the passing of days does to attendance boards, hot times, the bingo and the event
 * stage. Time stands still at the fixture's noon until PassDays moves it and runs the hook for a
 * new day. Most checks then read the state through packets, each with a fresh number.
 */
#include "server/events.h"
#include "tests/server/account_fixture.h"

namespace server {
namespace {

struct EventRules : AccountFixture {
    EventRules() { call.Info()["tutorial"] = 2100; }

    // The hook runs once, however many days pass: PassDays(24) is an absence of 24 days, not 24
    // daily visits.
    void PassDays(long days) {
        call.now += days * 86400;
        RunHook(&Feature::onNewDay, call);
    }

    // Each request has a number of its own, so that none counts as a repeat.
    Json Ask(PacketId id, const char* member, long value) { return Send(id, Json::Object({{member, value}, {"n", ++requests}})); }

    // Goes through Ask, so a second identical call is judged by the rules and not answered as a
    // repeat.
    ErrorCode Refusal(PacketId id, const char* member, long value) {
        return RefusalOf([&] { Ask(id, member, value); });
    }

    int requests = 0;
};

TEST_F(EventRules, ABoardTakesOneCheckInADayAndTheLongOneBeginsAnewWhenFull) {
    for (int day = 0; day < 28; ++day) {
        EXPECT_EQ(Refusal(PacketId::GET_ATTENDANCE, "att_id", 2), SUCCESS);
        EXPECT_EQ(Refusal(PacketId::GET_ATTENDANCE, "att_id", 2), INVALID_ACTION);
        PassDays(1);
    }
    Json board = Send(PacketId::TOP)["main"]["attendance"][1];
    EXPECT_EQ(board["cnt"].Int(), 0);
    EXPECT_EQ(board["receive"].Int(), 0);
}

TEST_F(EventRules, TheSevenDaysOfGiftsBeginWithTheFirst) {
    auto board = [this] { return Send(PacketId::TOP)["main"]["attendance"][0]; };
    PassDays(3); // The lobby opens some days after the sign-up.
    for (int day = 1; day <= 7; ++day) {
        // The value is in seconds, and the division drops the part of a day. Although three days
        // have passed since the sign-up, the first round still finds 6 whole days left.
        EXPECT_EQ(board()["remain_day"].Int() / 86400, 7 - day);
        EXPECT_EQ(Refusal(PacketId::GET_ATTENDANCE, "att_id", 1), SUCCESS);
        EXPECT_EQ(board()["cnt"].Int(), day);
        PassDays(1);
    }
    // The eighth gift opens a new round, so the count is 1 and not 8.
    EXPECT_EQ(Refusal(PacketId::GET_ATTENDANCE, "att_id", 1), SUCCESS);
    EXPECT_EQ(board()["cnt"].Int(), 1);
    PassDays(7);
    EXPECT_EQ(board()["cnt"].Int(), 0) << "its week has passed";
}

TEST_F(EventRules, ABoardOfAnEarlierVersionEndsSevenDaysAfterItsFirstGift) {
    // This entry does not say when its first gift was taken. Three gifts up to today put it two
    // days back, so today is the third of seven days and 4 remain.
    call.player["attendance"].Append(Json::Object({{"id", 1}, {"cnt", 3}, {"week", 0}, {"day", call.Day()}}));
    for (int daysLeft : {4, 3}) {
        EXPECT_EQ(Send(PacketId::TOP)["main"]["attendance"][0]["remain_day"].Int() / 86400, daysLeft);
        PassDays(1);
    }
    // With the two days of the loop this makes five, and the first gift is now seven days old.
    PassDays(3);
    EXPECT_EQ(Send(PacketId::TOP)["main"]["attendance"][0]["cnt"].Int(), 0);
}

TEST_F(EventRules, HotTimesRaiseOnlyTheirOwnGoodsOnTheirOwnDays) {
    auto gold = [this] { return RaisedByHotTimes(call, {{GoodsType::GOLD, 0, 100}}).front().count; };
    EXPECT_EQ(gold(), 200);
    PassDays(2);
    EXPECT_EQ(gold(), 100);
}

TEST_F(EventRules, TheBingoStaysOpenUntilItsLastLineRewardIsTaken) {
    Give(call, {{GoodsType::GEM, 0, 1000}});
    Ask(PacketId::BINGO_MEMBER_SELECT, "btid", 3);
    EXPECT_EQ(Refusal(PacketId::BINGO_COMPLETE_TO_GEM, "seq", 2), INVALID_ACTION) << "a later day";
    EXPECT_EQ(Refusal(PacketId::BINGO_BINGO_LINE_REWARD, "number", 1), INVALID_ACTION);
    // Moves from day 1 to day 25, so all 25 fields are due and can be bought with gems.
    PassDays(24);
    EXPECT_EQ(Refusal(PacketId::BINGO_DAILY_MISSION_REWARD, "seq", 3), INVALID_ACTION) << "a missed day";
    for (long day = 1; day <= 25; ++day) Ask(PacketId::BINGO_COMPLETE_TO_GEM, "seq", day);
    // The count stays at 5 until the sixth reward is taken; only then does it become 6.
    for (long line = 1; line <= 6; ++line)
        EXPECT_EQ(Ask(PacketId::BINGO_BINGO_LINE_REWARD, "number", line)["challenge"]["complete"]["cnt"].Int(), line < 6 ? 5 : 6);
    PassDays(6);
    EXPECT_EQ(Ask(PacketId::BINGO_CHOISE, "tab", 0)["challenge"]["list"].Size(), 0) << "a new challenge";
}

TEST_F(EventRules, TheEventStageKeepsItsOrderAndEndsWithItsRound) {
    long chapter = Send(PacketId::EVENT_STAGE)["ems"]["chapter"].Int();
    Json second = Json::Object({{"chapter", chapter}, {"mission", 670102}});
    // The second mission is refused because the first has not been cleared.
    EXPECT_EQ(RefusalOf([&] { Send(PacketId::EVENT_STAGE_START, second); }), INVALID_ACTION);
    EXPECT_EQ(Refusal(PacketId::EVENT_STAGE_ACHIEVE_REWARD, "gdid", 1), INVALID_ACTION);
    PassDays(14);
    EXPECT_EQ(Refusal(PacketId::EVENT_STAGE_LIST, "chapter", chapter), EVENT_MISSION_TIME_OVER);
    EXPECT_EQ(Refusal(PacketId::EVENT_STAGE_ACHIEVE_REWARD, "gdid", 1), EVENT_MISSION_TIME_OVER) << "it names no chapter";
    // The chapter is asked for again, because the new round has another one than the variable
    // holds.
    EXPECT_EQ(Refusal(PacketId::EVENT_STAGE_LIST, "chapter", Send(PacketId::EVENT_STAGE)["ems"]["chapter"].Int()), SUCCESS);
}

} // namespace
} // namespace server
