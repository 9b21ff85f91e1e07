/*
 * Checks draws, their refusals, the board with its slots, and tickets that go to the mailbox. Draw
 * and OnBoard turn plain numbers into packets and let a refusal fly as Refused. In set-up calls
 * such an exception fails the test; elsewhere RefusalOf turns it into a code.
 */
#include "tests/server/account_fixture.h"
#include <map>

namespace server {

struct GachaRules : AccountFixture {
    Json Draw(long product, int free = 0, long chosen = 0) {
        return Send(PacketId::GACHA_BUY, Json::Object({{"gdid", product}, {"for_free", free}, {"gacha_gdid", chosen}}));
    }

    Json OnBoard(PacketId packet, long slot = 0) {
        return Send(packet, Json::Object({{"evt_idx", 1}, {"board_id", 2}, {"pick_no", slot}}));
    }
};

TEST_F(GachaRules, DrawsByTheStatedRates) {
    // The expected numbers are 80 and 320. Chance spreads them by about 9 and 16, so the margins
    // of 30 and 60 leave more than three such spreads.
    constexpr int Draws = 2000;
    Give(call, {{GoodsType::GEM, 0, 30 * Draws}});
    std::map<long, int> byGrade;
    for (int i = 0; i < Draws; ++i) {
        Draw(1);
        // Send empties call.common before each packet, so the first card in it belongs to this
        // draw.
        ++byGrade[call.Table("MemberCard").At(Json(call.common)["rw"]["mcards"][0]["gdid"].Int()).Int("MemberCard_Grade")];
    }
    EXPECT_NEAR(byGrade[5], Draws * 0.04, 30);
    EXPECT_NEAR(byGrade[4], Draws * 0.16, 60);
    EXPECT_EQ(byGrade[3] + byGrade[4] + byGrade[5], Draws);
}

TEST_F(GachaRules, RefusesWhatThePlayerHasNoRightTo) {
    // Both draws are made up front, so that their repetitions below are the ones refused.
    Draw(1, 1);
    Draw(10);
    Give(call, {{GoodsType::GACHA_MILEAGE, 0, 400}});
    EXPECT_EQ(RefusalOf([&] { Draw(1, 1); }), INVALID_ACTION) << "a second free draw";
    EXPECT_EQ(RefusalOf([&] { Draw(10); }), INVALID_ACTION) << "a resting VIP product";
    EXPECT_EQ(RefusalOf([&] { Draw(8); }), LEAKAGE_AD) << "an advert's draw without the advert";
    EXPECT_EQ(RefusalOf([&] { Draw(13, 0, 301100501); }), INVALID_ARGUMENT) << "a card of another box";
}

TEST_F(GachaRules, TheTutorialDrawIsGivenOnceAndAdvancesTheStep) {
    Send(PacketId::GACHA_TUTORIAL);
    EXPECT_EQ(call.Info()["tutorial"].Int(), 1600);
    EXPECT_EQ(RefusalOf([&] { Send(PacketId::GACHA_TUTORIAL); }), INVALID_ACTION);
}

TEST_F(GachaRules, ABoardSellsEachSlotOnceAndExpires) {
    OnBoard(PacketId::GACHA_BOARD_START);
    ASSERT_EQ(OnBoard(PacketId::GACHA_BOARD_PICK, 3)["gachaboard"]["result"]["started"].Int(), 1);
    EXPECT_EQ(RefusalOf([&] { OnBoard(PacketId::GACHA_BOARD_PICK, 3); }), INVALID_ARGUMENT);
    // Slot 4 was never sold, so only the time can be the reason for this refusal.
    call.now += 86400;
    EXPECT_EQ(RefusalOf([&] { OnBoard(PacketId::GACHA_BOARD_PICK, 4); }), GACHA_BOARD_TIME_OVER);
}

TEST_F(GachaRules, ABoardLastsAsLongAsItsClockSays) {
    // Starts the board one hour before the week ends, so the event's end cuts its time short.
    call.now += call.SecondsToNextWeek() - 3600;
    long seconds = OnBoard(PacketId::GACHA_BOARD_START)["gachaboard"]["result"]["leave_secs"].Int();
    EXPECT_EQ(seconds, 3600) << "the event ends then";
}

TEST_F(GachaRules, ATicketGoesToTheMailboxWhoeverGivesIt) {
    constexpr long Ticket = 101610002;
    Json reward = Give(call, {{GoodsType::ITEM, Ticket, 2}});
    // The answer names the tickets as received, although they are in the mail and not among the
    // items.
    EXPECT_EQ(reward["items"][0]["cnt"].Int(), 2);
    EXPECT_EQ(Owned(call, GoodsType::ITEM, Ticket), 0);
    EXPECT_TRUE(call.player["mail"].Find("att_id", Ticket));
}

} // namespace server
